import type { requestOptions } from '@/libs/http/types'
import { timeText } from '@/libs/utils/timeText'

export const orbitan = (service: string, data?: object): requestOptions => ({
  domain: 'ORBITAN_DOMAIN',
  url: `plugin/orbitan/frontend/${service}`,
  data,
})

/** How the programme's services page their lists. */
export const orbitanPaging = { mixinList_pagingIn: 'data', mixinList_pageData: { pageSize: 10 } } as const

/** "2024/3/5 08:05:09", as the programme writes times. */
export const orbitanTime = (seconds?: number | string) => timeText(seconds, 'yyyy/M/d HH:mm:ss')

/** The days that a dated ledger is narrowed to, as the services read them. */
export const timeRange = (start_at: string, end_at: string) => ({ time: start_at && { end_at, start_at } })
