/*
 * Serves the public supplier pages and the member's own side of becoming and being a supplier.
 * Suppliers hold no goods themselves: their products are found through a mall group matched by
 * name. A member moves from eligible to applied to approved, with standing translating the shared
 * commission state into the codes of the status service. Once admitted, the manage service adds up
 * orders taken from the commission records.
 */
import { cardOf } from '../catalogue'
import { admitEarlier, apply, isIn, standingOf } from '../income/commissions'
import { hasBought } from '../orders/bought'
import { photo } from '../pictures/photo'
import { scene } from '../pictures/scene'
import { type Area, anyone, type Call, inBase, inDomain, type MemberCall, paged, refuse, service } from '../service'
import { exact, sumText } from '../sums'

interface Supplier {
  id: number
  name: string
  logo_img: string
  bg_img: string
  category: { name: string } | null
  desc: string
}

declare module '../records' {
  interface DemoRecords {
    suppliers: Supplier[]
  }
}

/**
 * A function rather than a constant, so each call builds fresh objects and changes to the records
 * don't reach the seed.
 */
const seeded = (): Supplier[] => [
  {
    id: 1,
    name: '云岭果园',
    logo_img: photo('peach', 'peach', 'face'),
    bg_img: scene('wide', 'peach', 'peach', 'grapes', 'cherry'),
    category: { name: '新鲜水果' },
    desc: '海拔 1800 米的自家果园，早上采摘，下午发出。',
  },
  {
    id: 2,
    name: '南岸皮具工坊',
    logo_img: photo('handbag', 'cream', 'face'),
    bg_img: scene('wide', 'cream', 'handbag', 'briefcase', 'purse'),
    category: { name: '箱包' },
    desc: '二十年的老师傅带着一群年轻人，一针一线做包。',
  },
  { id: 3, name: '晨雾咖啡', logo_img: photo('coffee', 'lemon', 'face'), bg_img: '', category: null, desc: '' },
]

/** The shelf of the mall that each of them fills. */
const shelves: Record<number, string> = { 1: '新鲜水果', 2: '箱包', 3: '咖啡奶茶' }

/**
 * The group is searched by name among top groups and their children, so renaming it on either side
 * empties the supplier's list. Goods match by main or sub group.
 */
function suppliedBy({ records }: Call, id: number) {
  const shelf = records.groups
    .flatMap(group => [group, ...(group.children ?? [])])
    .find(({ name }) => name === shelves[id])
  // Without the shelf test, an unknown supplier or missing group would fail on shelf.id; with it
  // the result is empty.
  return records.goods.filter(({ groupsId, subGroupsId }) => shelf && [groupsId, subGroupsId].includes(shelf.id))
}

/**
 * Ids are compared as text, so 1 and '1' find the same supplier.
 */
const findSupplier = ({ records }: Call, id: unknown) =>
  records.suppliers.find(one => String(one.id) === String(id)) ?? refuse('供应商不存在')

const mine = inBase('plugin/suppliers/api/mine/')

/** Whoever has bought one of these may become a supplier. */
const required = ({ records }: MemberCall) => records.goods.slice(4, 7)

/**
 * The apply service relies on apply being 1 exactly when the member may apply; approved and
 * waiting members get 2, which also stops a second application.
 */
function standing(call: MemberCall) {
  const { state } = standingOf(call, 'suppliers')
  if (state === 'approved') return { status: 1, apply: 2, apply_status: 1 }
  if (state === 'review') return { status: 2, apply: 2, apply_status: 0 }
  // Any other state lands here, where a purchase of one of the required goods decides between 1
  // and 0.
  return { status: 2, apply: hasBought(call, required(call)) ? 1 : 0, apply_status: -1 }
}

/** What was bought of the first demo member's goods, as the income pages list it too. */
function ordersOf(call: MemberCall) {
  const { records, member } = call
  // The demo ties member M10001 to supplier 1. For others the list is empty, and so are their
  // orders and sums.
  const supplied = member.memberCode === 'M10001' ? suppliedBy(call, 1).map(({ productId }) => productId) : []
  // What members sell on to each other has no buyer here.
  const sold = records.commissions.filter(
    ({ buyer, line, state }) => buyer && state < 4 && supplied.includes(Number(line.productId)),
  )
  // One order can have several commission rows, and counting each would inflate the totals. The
  // map keeps one per orderNo: rows A, B, A give A, B, at the place of the first A but with the
  // data of the last.
  return [...new Map(sold.map(one => [one.orderNo, one])).values()].map(
    ({ orderNo, base, createdTime, buyer, state }, index) => ({
      id: index + 1,
      order_no: orderNo,
      pay_amount: base,
      pay_time: createdTime,
      member: buyer,
      isSettled: state === 3,
    }),
  )
}

export const area: Area = {
  records: () => ({ suppliers: seeded() }),
  ways: [{ on: 'mine', title: '供应商', picture: 'factory', path: '/packIncome/suppliers/home/index' }],
  seed: records => admitEarlier(records, 'suppliers'),
  services: inDomain('SUPPLIERS_MAIN_DOMAIN', [
    service('plugin/suppliers/api/supplier/supplier-by-ids', anyone, ({ records }, { ids = [] }: { ids?: unknown[] }) =>
      records.suppliers.filter(({ id }) => ids.map(String).includes(String(id))),
    ),
    service('plugin/suppliers/api/supplier/detail', anyone, (call, { id }: { id?: unknown }) => findSupplier(call, id)),
    service('plugin/suppliers/api/supplier/goods-list', anyone, (call, { id }: { id?: unknown }) =>
      paged(
        suppliedBy(call, findSupplier(call, id).id).map(goods => ({ product: cardOf(goods) })),
        call,
      ),
    ),
    mine('status', call => ({
      ...standing(call),
      remark: '',
      form_id: 'apply',
      goods_id: required(call).map(({ productId }) => productId),
    })),
    mine('apply', (call, { form_id }: { form_id?: number | string }) => {
      // The form must exist and belong to the caller, so another member's form id doesn't count.
      // Both sides become text because the id may come as either type.
      const isMine = call.records.submissions.some(
        ({ id, memberCode }) => String(id) === String(form_id) && memberCode === call.member.memberCode,
      )
      if (!isMine) refuse('请先填写申请表')
      if (standing(call).apply !== 1) refuse('暂时不能申请')
      apply(call, 'suppliers')
    }),
    mine('manage', call => {
      if (!isIn(call, 'suppliers')) refuse('您还不是供应商')
      const orders = ordersOf(call)
      // exact rounds the sum, as adding decimals such as 0.1 and 0.2 leaves a tiny remainder.
      const sumOf = (rows: typeof orders) => exact(rows.reduce((sum, { pay_amount }) => sum + pay_amount, 0))
      const settled = sumOf(orders.filter(({ isSettled }) => isSettled))
      // With 60 settled and 40 not, money.usable and yet_amount carry the 60 and settle_amount the
      // 40. last_order holds at most ten orders, while the sums and order_pay_count cover them
      // all.
      return {
        supplier: {
          name: call.member.memberCode === 'M10001' ? call.records.suppliers[0]?.name : call.member.nickName,
          member: call.member,
          validity_end: -1,
          money: { usable: sumText(settled) },
        },
        order_pay_count: orders.length,
        settle_amount: exact(sumOf(orders) - settled),
        yet_amount: settled,
        last_order: orders.slice(0, 10),
      }
    }),
    service('plugin/suppliers/api/supplier/index', anyone, call => paged(call.records.suppliers, call)),
  ]),
}
