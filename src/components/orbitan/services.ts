import { servicesAt } from '@/libs/http/services'
import { timeText } from '@/libs/utils/timeText'

export const bodyPageSize = 10
export const orbitan = servicesAt('ORBITAN_DOMAIN', 'plugin/orbitan/frontend/', { bodyPageSize })

/** "2024/3/5 08:05:09", as the programme writes times. */
export const orbitanTime = (seconds?: number | string) => timeText(seconds, 'yyyy/M/d HH:mm:ss')

/** The days that a dated ledger is narrowed to, as the services read them. */
export const timeRange = (start_at: string, end_at: string) => ({ time: start_at && { end_at, start_at } })
