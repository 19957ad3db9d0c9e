import type { requestOptions } from '@/libs/http/types'

export const orbitan = (service: string, data?: object): requestOptions => ({
  domain: 'ORBITAN_DOMAIN',
  url: `plugin/orbitan/frontend/${service}`,
  data,
})

/** How the programme's services page their lists. */
export const orbitanPaging = { mixinList_pagingIn: 'data', mixinList_pageData: { pageSize: 10 } } as const

/** "2024/3/5 08:05:09", as the programme writes times. */
export function orbitanTime(seconds?: number | string) {
  const time = new Date(Number(seconds || Number.NaN) * 1000)
  if (Number.isNaN(time.getTime())) return ''
  const clock = [time.getHours(), time.getMinutes(), time.getSeconds()]
  return `${time.getFullYear()}/${time.getMonth() + 1}/${time.getDate()} ${clock.map(part => String(part).padStart(2, '0')).join(':')}`
}

/** The days that a dated ledger is narrowed to, as the services read them. */
export const timeRange = (start_at: string, end_at: string) => ({ time: start_at && { end_at, start_at } })
