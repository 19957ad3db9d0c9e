import { servicesAt } from '@/libs/http/services'

/** A call to the programme around the outside short-video platform. */
export const drainage = servicesAt('DOU_DRAINAGE_DOMAIN', 'plugin/dou-drainage/api/')
/** The platform has some of them under an address with a slash in front. */
export const slashed = servicesAt('DOU_DRAINAGE_DOMAIN', '/plugin/dou-drainage/api/')

export const goodsPage = '/plugins/dou-drainage/goodDetail/index'
export const roomPage = '/plugins/dou-drainage/liveDetail/index'
