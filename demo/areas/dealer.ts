import type { CatalogueGoods } from '../catalogue'
import { shelf } from '../catalogue/shelves'
import { day, dayStart, dayText } from '../clock'
import { admitEarlier, commissionsOf, earnEarlier, isIn } from '../income/commissions'
import { type Area, anyone, inBase, inDomain, type MemberCall, paged, service } from '../service'
import { exact } from '../sums'
import { customersOf, levelAt } from './customers'

declare module '../records' {
  interface DemoRecords {
    dealerGoods: { id: number; product: CatalogueGoods }[]
  }
}

type Asked = { ids?: unknown[] }
const has = (ids: unknown[] | undefined, id: number) => ids?.map(String).includes(String(id))

const dealer = inBase('plugin/dealer/api/dealer/')

const awardTypes = ['直接奖', '间推奖', '间接助力奖', '管理奖', '进单奖', '感恩奖', '股东分红', '销售提成']
/** These are paid in points. */
const inPoints = [3, 5]

const awardsOf = (call: MemberCall, type: number) =>
  commissionsOf(call, 'dealer')
    .filter(({ kind }) => kind === Number(type))
    .map(({ award, state, createdTime }, index) => ({
      id: type * 100 + index,
      award_type: type,
      achievement: award,
      integral_name: '积分',
      status: state === 3 ? 2 : 1,
      send_time: createdTime,
    }))

const levels = [
  ['二级经销商', 0],
  ['一级经销商', 500],
] as const

/** Who buys most. */
const subordinates = (call: MemberCall) =>
  isIn(call, 'dealer')
    ? customersOf(call, 1)
        .toSorted((a, b) => b.totalAmount - a.totalAmount)
        .slice(0, 9)
    : []

/** What the team has sold, from the orders that the member is paid for. In Unix seconds. */
function soldBetween(call: MemberCall, from: number, to: number) {
  const paid = commissionsOf(call, 'dealer').filter(({ createdTime }) => createdTime >= from && createdTime <= to)
  // An order may bring several awards.
  const sold = new Map(paid.map(({ orderNo, base }) => [orderNo, base]))
  return exact([...sold.values()].reduce((sum, base) => sum + base, 0))
}

export const area: Area = {
  earns: 'dealer',
  seed(records) {
    admitEarlier(records, 'dealer')
    earnEarlier(records, 'dealer', { counts: [0, 6, 48], ratio: 12, kinds: [1, 2, 4, 6, 7, 8] })
    earnEarlier(records, 'dealer', { counts: [0, 2, 14], ratio: 8, kinds: inPoints, asset: 1 })
  },
  records: others => ({
    dealerGoods: shelf(others, 'dealer').map(product => ({ id: product.productId, product })),
  }),
  services: inDomain('DEALER_DOMAIN', [
    service('plugin/dealer/api/goods/get-list-by-ids', anyone, ({ records }, { ids }: Asked) => ({
      list: records.dealerGoods.filter(({ id }) => has(ids, id)),
    })),
    dealer('index', (call, { strTime, endTime }: { strTime: number; endTime: number }) => ({
      achievement: soldBetween(call, Number(strTime), Number(endTime) + day),
      achievementRecommend: soldBetween(call, dayStart(`${dayText().slice(0, 8)}1`) / 1000, Date.now() / 1000),
    })),
    dealer('award', call =>
      awardTypes.map((award_type_name, index) => ({
        award_type: index + 1,
        award_type_name,
        award_money: exact(awardsOf(call, index + 1).reduce((sum, { achievement }) => sum + achievement, 0)),
      })),
    ),
    dealer('manage', call =>
      isIn(call, 'dealer')
        ? { nowStar: 2, ratio: 5, diffAchievement: 8000, diffRecommendNum: 3 }
        : { nowStar: 0, ratio: 2, diffAchievement: 10000, diffRecommendNum: 5 },
    ),
    dealer('record', (call, { award_type }: { award_type: number }) => paged(awardsOf(call, Number(award_type)), call)),
    dealer('list', call =>
      subordinates(call).map(info => ({
        info,
        level: { name: levelAt(levels, info.totalAmount) },
        achievement: info.totalAmount,
      })),
    ),
  ]),
}
