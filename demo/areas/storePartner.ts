/*
 * Builds the 合伙人 area by giving centreArea its levels, fixed settings and callbacks. Whether
 * hasBought holds for the goods of a level decides both the number from notYet and the applyList
 * in standing. The home sums and the store-list service both start from storesOf, so they speak of
 * the same stores.
 */
import { cardOf } from '../catalogue'
import { centreArea } from '../income/centres'
import { digitalStores, ofFirst, shownStore } from '../income/digitalStores'
import { hasBought } from '../orders/bought'
import { film } from '../pictures/film'
import { photo } from '../pictures/photo'
import { inBase, type MemberCall, paged } from '../service'

const base = 'apps/store-partner/api/partner/'
const mine = inBase(base)

/** What a store has to take in a day. */
const standard = 1500

/** Each level asks for one of these goods, by their place in the catalogue. */
const levels = [
  { id: 41, name: '区县合伙人', weight: 3, from: 5 },
  { id: 42, name: '市级合伙人', weight: 2, from: 14 },
  { id: 43, name: '省级合伙人', weight: 1, from: 23 },
]

/**
 * The end of a slice is exclusive: from 5 gives the goods at places 5 and 6. Moving goods in the
 * catalogue therefore changes what each level asks for.
 */
const goodsOf = ({ records }: MemberCall, { from }: (typeof levels)[number]) => records.goods.slice(from, from + 2)
const reached = (call: MemberCall) => levels.filter(level => hasBought(call, goodsOf(call, level)))
const place = { province: '浙江省', city: '杭州市', region: '西湖区' }
const storesOf = (call: MemberCall) =>
  ofFirst(
    call,
    digitalStores.filter(({ locationAddress }) => locationAddress.endsWith(place.region)),
  )

export const area = centreArea({
  code: 'store-partner',
  title: '合伙人',
  base,
  domain: 'STORE_PARTNER_DOMAIN',
  levels,
  held: { level_id: 41, ...place },
  awards: ['流水权重分红', '达标门店奖励'],
  kind: weight_name => ({ weight_name }),
  home(call) {
    // A store without a dayMean counts as 0 and is still a store. Means of 2000, none and 1500
    // give 3 stores, a sum of 3500 and 2 that reach the standard.
    const means = storesOf(call).map(({ dayMean = 0 }) => dayMean)
    return {
      store_number: means.length,
      store_day_mean: means.reduce((sum, one) => sum + one, 0),
      store_day_mean_number: means.filter(one => one >= standard).length,
    }
  },
  notYet: call => (reached(call).length ? -99 : -2),
  standing: call => ({
    applyList: reached(call).map(level => ({ level })),
    levelList: levels.map(level => ({ name: level.name, product: goodsOf(call, level).map(cardOf) })),
    setting: {
      agree: '《合伙人合作协议》',
      agree_url: JSON.stringify({ name: '合伙人合作协议', url: '/media/page/centre-contract.html' }),
      remark: '<p>合伙人服务所辖区域内的数字门店，按门店流水获得分红。</p><p>审核通过后请在 7 天内完成签约。</p>',
      video_url: film('hiking-boot'),
      video_thumb: photo('shop', 'lemon'),
    },
  }),
  services: [mine('store-list', call => paged(storesOf(call).map(shownStore), call))],
})
