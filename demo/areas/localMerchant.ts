import type {
  cashierDeskManageInfo,
  localStoreManageInfo,
  localStoreOrder,
  savedStoreForm,
  storeApplyStatus,
} from '@/types/localStore'
import type { userInfo } from '@/types/member'
import { daysAgo, dayText } from '../clock'
import { apply, standingOf } from '../income/commissions'
import { paidAt } from '../orders/states'
import { card } from '../pictures/card'
import type { DemoRecords } from '../records'
import { type Area, inDomain, type MemberCall, paged, refuse, service, signedIn } from '../service'
import { exact } from '../sums'
import { type LocalStore, newShop, nextShop, shopOf } from './localStore'
import { addPastOrder, type DemoOrder, type DemoProgramme } from './order'
import { atDesk } from './payment'

declare module '../records' {
  interface DemoRecords {
    /** What owners of local stores have taken out, by the store's id, newest first. */
    shopWithdrawals: Record<number, ShopWithdrawal[]>
  }
}

interface ShopWithdrawal {
  amount: number
  type: number | string
  real_name: string
  bank_card: string
}

/** The member's store, which stands as soon as the platform has approved the application. */
function shopkeeper(call: MemberCall) {
  const { state, asked } = standingOf(call, 'own-store')
  const { name, address, category_id, logo_img, lat, lng, refusal } = (asked ?? {}) as Asked
  if (shopOf(call) || state !== 'approved' || refusal) return shopOf(call)

  const { localStores, shopkeepers, clerks } = call.records
  const id = nextShop(call.records)
  const place = { address, latitude: Number(lat), longitude: Number(lng) }
  const own = { category_id: Number(category_id), logo_img, score: 5, ...place }
  localStores.push(newShop(id, name, ['shop', 'sky'], [], own))
  shopkeepers[call.member.memberCode] = id
  clerks[call.member.memberCode] = id
  return shopOf(call)
}

type Asked = Omit<savedStoreForm, 'logo_img'> & { logo_img: string; refusal?: string }

const ownShop = (call: MemberCall) => shopkeeper(call) ?? refuse('您还没有门店')

function statusOf(call: MemberCall): Pick<storeApplyStatus, 'status' | 'store_status' | 'callback'> {
  if (shopkeeper(call)) return { status: 2, store_status: 1 }
  const { state, asked } = standingOf(call, 'own-store')
  if (state === 'none') return { status: 1 }
  if (state === 'review') return { status: 2, store_status: 0 }
  return { status: 2, store_status: -1, callback: (asked as Asked).refusal }
}

type Buyer = Pick<userInfo, 'icon' | 'nickName' | 'mobile'>

/** What was paid to a store, with who paid it, newest first. */
function salesOf({ orders, accounts, customers }: DemoRecords, store: LocalStore, programme: DemoProgramme) {
  const isPaid = (one: DemoOrder) =>
    one.programme === programme &&
    one.store_id === store.id &&
    one.paymentTimeStr &&
    one.orderFlow.stateDesc !== '已取消'
  return Object.entries(orders)
    .flatMap(([memberCode, own]) => {
      const known: Buyer | undefined = accounts.find(({ member }) => member.memberCode === memberCode)?.member
      const buyer = known ?? customers.M10001?.find(one => one.memberCode === memberCode)
      return own.filter(isPaid).map(order => ({
        order,
        buyer: { icon: buyer?.icon ?? '', nickName: buyer?.nickName, mobile: buyer?.mobile, memberCode },
        paidAt: paidAt(order),
      }))
    })
    .toSorted((a, b) => b.paidAt - a.paidAt)
}

type Sale = ReturnType<typeof salesOf>[number]

const sumOf = (sales: Sale[]) => exact(sales.reduce((sum, { order }) => sum + Number(order.payAmount), 0))

const rowOf = ({ order, buyer, paidAt }: Sale): localStoreOrder => ({
  id: Number(order.id),
  order_no: order.orderNo,
  pay_amount: order.payAmount,
  pay_time: paidAt,
  nickName: buyer.nickName,
  icon: buyer.icon,
})

/** What the store had sold before the demo began. */
const earlier = ({ goods_list }: LocalStore) =>
  exact(goods_list.reduce((sum, { orderSales, salePrice }) => sum + orderSales * salePrice, 0))

const fee = { ratio: 0.6, top: 25 }
const feeOf = (amount: number) => exact(Math.min(fee.top, (amount * fee.ratio) / 100))

function manage(call: MemberCall): localStoreManageInfo {
  const { records, member } = call
  const store = ownShop(call)
  const sales = salesOf(records, store, 'store')
  const taken = records.shopWithdrawals[store.id] ?? []
  const total = exact(earlier(store) + sumOf(sales))
  const predicted = sumOf(sales.filter(({ order }) => ['待发货', '待收货'].includes(order.orderFlow.stateDesc)))
  const settled = exact(total - predicted)
  return {
    id: store.id,
    icon: store.logo_img,
    name: store.name,
    nick_name: member.nickName,
    total_money: total,
    predict_amount: predicted,
    settle_amount: settled,
    usable_money: exact(taken.reduce((rest, { amount }) => rest - amount, settled)),
    last_order_list: sales.slice(0, 10).map(rowOf),
    fee_ratio: fee.ratio,
    fee_top: fee.top,
    withdraw_type: [
      { type_id: 1, desc: '微信' },
      { type_id: 2, desc: '支付宝' },
      { type_id: 3, desc: '银行卡' },
    ],
    last_withdraw_data: taken[0],
  }
}

/** The desk pays out what it took the day before. The clerk has the cash already. */
function manageDesk(call: MemberCall): cashierDeskManageInfo {
  const sales = salesOf(call.records, ownShop(call), 'cashierDesk')
  const isToday = ({ order }: Sale) => Boolean(order.paymentTimeStr?.startsWith(dayText()))
  const online = sales.filter(({ order }) => order.payTypeStr !== atDesk.payTypeDesc)
  return {
    today_amount: sumOf(sales.filter(isToday)),
    total_amount: sumOf(sales),
    predict_amount: sumOf(online.filter(isToday)),
    total_send_amount: sumOf(online.filter(sale => !isToday(sale))),
    last_order_list: sales.slice(0, 10).map(rowOf),
  }
}

function customersOf(call: MemberCall) {
  const store = ownShop(call)
  const sales = [...salesOf(call.records, store, 'store'), ...salesOf(call.records, store, 'cashierDesk')]
  const first = new Map(sales.toSorted((a, b) => b.paidAt - a.paidAt).map(sale => [sale.buyer.memberCode, sale]))
  return [...first.values()]
    .map(({ buyer, paidAt }) => ({ ...buyer, created_at: paidAt }))
    .toSorted((a, b) => b.created_at - a.created_at)
}

/** The neighbours buy there too. */
function seed(records: DemoRecords) {
  const [store] = records.localStores
  const neighbours = records.customers.M10001?.slice(0, 9) ?? []
  for (const [index, { memberCode }] of neighbours.entries()) {
    const call = { records, member: { memberCode } } as MemberCall
    const goods = store?.goods_list[index % store.goods_list.length]
    if (!goods) return
    const facts = { payTypeStr: '微信支付' }
    addPastOrder(
      call,
      index * 1.7 + 0.6,
      'store',
      [{ goods, sku: goods.skuStockLst[0], buyNum: 1 + (index % 3) }],
      facts,
    )
    const amount = [18, 46.5, 32, 88, 25.8][index % 5]
    const sums = { productAmount: amount, totalAmount: amount, payAmount: amount, orderItemLst: undefined }
    addPastOrder(call, index * 1.3 + 0.01, 'cashierDesk', [], { ...facts, ...sums })
  }
  if (store) {
    const amount = exact(earlier(store) - 8620.5)
    records.shopWithdrawals[store.id] = [{ amount, type: 3, real_name: '周明', bank_card: '6222021202018812345' }]
  }
}

const isTaken = ({ localStores }: DemoRecords, name: string) => localStores.some(one => one.name === name)

export const area: Area = {
  ways: [
    { on: 'mine', title: '商家入驻', picture: 'handshake', path: '/packStore/merchantApply/index' },
    { on: 'work', title: '商家管理', picture: 'mall', path: '/packStore/merchantManage/index' },
    { on: 'work', title: '门店股东', picture: 'chart', path: '/packStore/shareholder/index' },
  ],
  records: () => ({ shopWithdrawals: {} }),
  seed,
  services: [
    ...inDomain('STORE_MAIN_DOMAIN', [
      service(
        'api/store/status',
        signedIn,
        (call): storeApplyStatus => ({
          ...statusOf(call),
          store_operate_status: shopOf(call)?.operate_status,
          agreement_register: card('openShop'),
          agreement_enter:
            '<h3>入驻说明</h3><p>商家应保证所提交的资料真实有效，并依法经营。</p><p>订单完成后货款计入门店余额，可随时申请提现。</p>',
          enter_license: 1,
          enter_id_card: 1,
          merchant_status: 1,
        }),
      ),
      service('api/store/join', signedIn, (call, asked: Asked & { password?: string }) => {
        const { status, store_status } = statusOf(call)
        if (status === 2 && store_status !== -1) return { status: 0, msg: '您已提交过申请' }
        const { password: _, ...kept } = asked
        const refusal = isTaken(call.records, asked.name) ? '门店名称已被使用，请换一个名称后重新提交' : undefined
        apply(call, 'own-store', { ...kept, refusal })
        return { status: 1 }
      }),
      service('api/store/manage', signedIn, manage),
      service('api/store/fee', signedIn, (_, { amount }: { amount: string }) => {
        const sum = Number(amount)
        return { fee_amount: feeOf(sum), pay_amount: exact(sum - feeOf(sum)) }
      }),
      service('api/store/withdraw', signedIn, (call, asked: ShopWithdrawal) => {
        const amount = Number(asked.amount)
        if (!(amount > 0) || amount > Number(manage(call).usable_money)) refuse('可提现金额不足')
        const { id } = ownShop(call)
        call.records.shopWithdrawals[id] = [{ ...asked, amount }, ...(call.records.shopWithdrawals[id] ?? [])]
      }),
      service('api/mine/store-status', signedIn, call => {
        const store = ownShop(call)
        store.operate_status = 3 - store.operate_status
      }),
      service('api/mine/member-list', signedIn, (call, { member_code = '' }: { member_code?: string }) =>
        paged(
          customersOf(call).filter(({ memberCode }) => memberCode.includes(member_code)),
          call,
        ),
      ),
    ]),
    ...inDomain('CASHIER_DESK_DOMAIN', [service('plugin/cashier-desk/api/store/manage', signedIn, manageDesk)]),
    ...inDomain('store_shareholder_domain', [
      service('plugin/store-shareholder/api/index/index', signedIn, call => {
        const dividends = dividendsOf(call)
        if (!dividends.length) return { status: 0, msg: '您还不是门店股东' }
        const { icon, nickName } = call.member
        const total_bonus = exact(dividends.reduce((sum, { mean_amount }) => sum + mean_amount, 0))
        return { status: 1, data: { icon, nickName, level_name: '银牌股东', bonus_ratio: dividend, total_bonus } }
      }),
      service('plugin/store-shareholder/api/index/record', signedIn, call => paged(dividendsOf(call), call)),
    ]),
  ],
}

/** Percent of what a store has sold in a month. */
const dividend = 0.5

const dividendsOf = ({ records, member }: MemberCall) =>
  member.memberCode === 'M10001'
    ? [1, 2, 3].flatMap(month =>
        records.localStores.slice(0, 3).map((store, place) => {
          const { id, name } = store
          // Of two years.
          const cycle_amount = exact((earlier(store) / 24) * (1 - month / 40))
          const created_at = daysAgo(month * 30 + place)
          return {
            id: id * 10 + month,
            created_at,
            store: { name },
            mean_amount: exact((cycle_amount * dividend) / 100),
            record: { cycle_amount },
          }
        }),
      )
    : []
