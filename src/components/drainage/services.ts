import type { requestOptions } from '@/libs/http/types'

/** A call to the programme around the outside short-video platform. */
export const drainage = (name: string, options?: Partial<requestOptions>): requestOptions => ({
  domain: 'DOU_DRAINAGE_DOMAIN',
  url: `plugin/dou-drainage/api/${name}`,
  ...options,
})

export const goodsPage = '/plugins/dou-drainage/goodDetail/index'
export const roomPage = '/plugins/dou-drainage/liveDetail/index'
