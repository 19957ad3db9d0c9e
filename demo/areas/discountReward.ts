import type { discountRewardActivity } from '@/types/discountReward'
import type { goodsDetail } from '@/types/goods'
import { cardOf } from '../catalogue'
import { dayFrom } from '../clock'
import { scene } from '../pictures/scene'
import type { DemoRecords } from '../records'
import { rowAt } from '../rows'
import { type Area, anyone, type Call, inDomain, paged, refuse, service, signedIn } from '../service'
import { addPreOrder, linesOf, type Sale } from './checkout'
import { findGoods, shownGoods } from './goodsDetail'

interface Activity extends discountRewardActivity {
  /** Ids of the goods that everybody may buy, and of those that take a power. */
  appointed: number[]
  authorised: number[]
}

declare module '../records' {
  interface DemoRecords {
    rewardActivities: Activity[]
    /** How many purchases of an activity's goods members have been granted, by member code. */
    powers: Record<string, { activity: Activity; number: number }[]>
  }
}

const seeded = (): Activity[] => [
  {
    id: 1,
    name: '茶点早知道',
    desc: '零食糖果、茶点果礼提前囤，活动商品下单即享奖励。\n每人每天限参与一次，数量有限，先到先得。',
    thumb: scene('wide', 'peach', 'mooncake', 'tea', 'cookie'),
    start_time: dayFrom(-6),
    end_time: dayFrom(24),
    appointed: [1049, 1050, 1051, 1054, 1057, 1060],
    authorised: [1040, 1041, 1042, 1044],
  },
  {
    id: 2,
    name: '厨房焕新季',
    desc: '好锅好刀好碗筷，换新正当时。',
    thumb: scene('wide', 'mint', 'pot', 'knife', 'bowl'),
    start_time: dayFrom(-2),
    end_time: dayFrom(12),
    appointed: [1083, 1084, 1085, 1086],
    authorised: [1058, 1082, 1087, 1088],
  },
  {
    id: 3,
    name: '通勤好搭档',
    desc: '一只顺手的包，从早高峰陪到加班后。',
    thumb: scene('wide', 'sky', 'briefcase', 'backpack', 'watch'),
    start_time: dayFrom(-20),
    end_time: dayFrom(9),
    appointed: [1020, 1022, 1023, 1025],
    authorised: [1006, 1012, 1024],
  },
]

/** What is left of a power: orders take from it, and give it back when nothing comes of them. */
function usableOf({ records, visitor }: Call, { activity, number }: DemoRecords['powers'][string][number]) {
  const orders = records.orders[visitor?.member.memberCode ?? ''] ?? []
  const bought = orders
    .filter(({ programme, orderFlow }) => programme === 'discountReward' && orderFlow.stateDesc !== '已取消')
    .flatMap(({ orderItemLst = [] }) => orderItemLst)
    .filter(({ productId }) => activity.authorised.includes(Number(productId)))
  return Math.max(
    0,
    bought.reduce((rest, { buyNum }) => rest - buyNum, number),
  )
}

const powersOf = ({ records, visitor }: Call) => records.powers[visitor?.member.memberCode ?? ''] ?? []

const usableFor = (call: Call, productId: number) =>
  powersOf(call)
    .filter(({ activity }) => activity.authorised.includes(productId))
    .reduce((sum, power) => sum + usableOf(call, power), 0)

const shown = ({ appointed, authorised, ...activity }: Activity) => activity
const findActivity = ({ records }: Call, id: unknown) =>
  records.rewardActivities.find(one => String(one.id) === String(id)) ?? refuse('活动不存在或已结束')

/** What is bought of an activity in the mall itself counts among the programme's orders too. */
function follow({ orders, rewardActivities }: DemoRecords) {
  const appointed = rewardActivities.flatMap(activity => activity.appointed)
  for (const order of Object.values(orders).flat()) {
    const isNew = order.programme === 'shop' && order.changedAt && !order.alsoIn
    if (isNew && order.orderItemLst?.some(({ productId }) => appointed.includes(Number(productId))))
      order.alsoIn = 'discountReward'
  }
}

const base = 'plugin/discount-reward/api/'

export const area: Area = {
  ways: [
    {
      on: 'buy',
      title: '优惠活动',
      describe: '买就有奖',
      picture: 'star',
      path: '/packCustom/discount-reward/activity-list/index',
    },
    { on: 'mine', title: '我的权限', picture: 'key', path: '/packCustom/discount-reward/power-list/index' },
  ],
  records() {
    const rewardActivities = seeded()
    const numbers = [5, 2, 3]
    const M10001 = rewardActivities.map((activity, index) => ({ activity, number: rowAt(numbers, index) }))
    return { rewardActivities, powers: { M10001 } }
  },
  follow,
  services: inDomain('DISCOUNT_REWARD_DOMAIN', [
    service(`${base}activity/index`, signedIn, call => paged(call.records.rewardActivities.map(shown), call)),
    service(`${base}activity/detail`, signedIn, (call, { id }: { id: unknown }) => shown(findActivity(call, id))),
    service(`${base}activity/goods-list`, signedIn, (call, { id, type }: { id: unknown; type: number }) => {
      const { appointed, authorised } = findActivity(call, id)
      return (Number(type) === 2 ? authorised : appointed).map(one => ({ ...cardOf(findGoods(call, one)), id: one }))
    }),
    service(
      `${base}activity/goods-detail`,
      anyone,
      (call, { productId }: { productId: unknown }): goodsDetail & { usable: number } => {
        const goods = findGoods(call, productId)
        return { ...shownGoods(call, goods), usable: usableFor(call, goods.productId) }
      },
    ),
    service(`${base}mine/index`, signedIn, call =>
      paged(
        powersOf(call).map((power, index) => ({
          id: 100 + index,
          activity_id: power.activity.id,
          activity: shown(power.activity),
          number: power.number,
          usable: usableOf(call, power),
        })),
        call,
      ),
    ),
    service(`${base}order/initConfirmOrder`, signedIn, (call, { orderItemLst, extendInfo = '' }: Sale) => {
      const lines = linesOf(call, orderItemLst)
      if (lines.some(({ goods, buyNum }) => buyNum > usableFor(call, goods.productId))) refuse('可用权限不足')
      return { confirmOrderKey: addPreOrder(call, 'discountReward', lines, { extendInfo }) }
    }),
  ]),
}
