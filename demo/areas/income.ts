import type { commissionInfo, commissionRecord, incomeSums } from '@/types/income'
import type { orderItem } from '@/types/order'
import type { CatalogueGoods } from '../catalogue'
import type { DemoRecords } from '../records'
import { type Area, inDomain, type MemberCall, paged, service, signedIn } from '../service'
import { customersOf } from './customers'
import { book, exact, held, type Ledger } from './ledger'

/** Where a member stands with a programme that pays them. */
interface Standing {
  /** "none" may apply, "review" has applied. */
  state: 'none' | 'review' | 'approved'
  since: string
}

declare module '../records' {
  interface DemoRecords {
    /** By member code and programme. */
    standings: Record<string, Standing>
    /** Orders on which somebody already earned. */
    rewarded: Set<string>
  }
}

/** Percent of an order that goes to whoever brought the buyer in. */
const rate = 10

const dateText = (ms: number) => new Date(ms).toLocaleString('sv-SE')
const daysAgo = (days: number) => dateText(Date.now() - days * 864e5)

/** What the members whom the caller brought in have bought since the demo began. */
function ordersOfCustomers({ records, member }: MemberCall) {
  const codes = records.accounts
    .filter(one => one.recommenderCode === member.memberCode)
    .map(one => one.member.memberCode)
  return codes.flatMap(code => records.orders[code] ?? []).filter(order => order.paymentTimeStr)
}

/** Commission appears as soon as a customer has paid. */
function reward(call: MemberCall) {
  for (const { orderNo, payAmount } of ordersOfCustomers(call)) {
    if (call.records.rewarded.has(orderNo)) continue
    call.records.rewarded.add(orderNo)
    book(call.records, call.member.memberCode, 'freezeIncome', {
      tradeTypeName: '分销佣金',
      tradeDesc: `来自订单 ${orderNo}`,
      change: exact((Number(payAmount) * rate) / 100),
    })
  }
}

/** By place: where a commission in that state is booked. */
const ledgers: (Ledger | undefined)[] = [undefined, 'freezeIncome', 'usableIncome', 'withdrawIncome']

/** By place: what a programme calls its commission. */
const programmes = ['分销佣金', '团队分红', '区域分红', '招商佣金', '门店招商佣金'] as const
type Programme = 0 | 1 | 2 | 3 | 4

interface Commission extends commissionRecord {
  line: orderItem
}

/** What somebody earned by a programme before the demo began, in one state. */
function earlier(goods: CatalogueGoods[], programme: Programme, state: number): Commission[] {
  const length = [0, 9, 23, 31, 4][state] ?? 0
  const from = programme * 5 + state
  return goods.slice(from, from + length).map((one, index) => {
    const { productId, productName, albumUrl, salePrice, costPrice, skuStockLst, specsType } = one
    const buyNum = 1 + (index % 2)
    const amount = exact(Number(salePrice) * buyNum)
    return {
      line: {
        orderItemId: productId,
        productId,
        productName,
        albumUrl,
        buyNum,
        specsType,
        spData: skuStockLst[0]?.spData ?? '',
        activityPrice: salePrice,
        salePrice,
        costPrice,
      },
      order_no: `2026${String(5200000 + programme * 10000 + state * 1000 + index).padStart(10, '0')}`,
      created_at: daysAgo(index + state * 3),
      calculate_amount: amount,
      calculate_ratio: rate,
      bonus_amount: exact((amount * rate) / 100),
      income_status: state,
    }
  })
}

/** Newest first. Sales to new customers count for distribution. */
function commissions(call: MemberCall, programme: Programme, state: number): Commission[] {
  const known = call.member.memberCode === 'M10001' ? earlier(call.records.goods, programme, state) : []
  if (programme !== 0 || state !== 1) return known

  const fresh = ordersOfCustomers(call).flatMap(({ orderNo, orderItemLst, paymentTimeStr = '', payAmount }) =>
    (orderItemLst ?? []).slice(0, 1).map(
      (line): Commission => ({
        line,
        order_no: orderNo,
        created_at: paymentTimeStr,
        calculate_amount: payAmount,
        calculate_ratio: rate,
        bonus_amount: exact((Number(payAmount) * rate) / 100),
        income_status: 1,
      }),
    ),
  )
  return [...fresh, ...known]
}

/** Each of those commissions is a movement of its own, so that ledgers, totals and rows agree. */
function bookEarlier({ goods, ledgers: all }: DemoRecords) {
  for (const [state, ledger] of ledgers.entries()) {
    const earned = ([0, 1, 2] as const).flatMap(programme =>
      earlier(goods, programme, state).map(row => ({ ...row, programme, time: Date.parse(String(row.created_at)) })),
    )
    for (const { programme, order_no, bonus_amount, time } of earned.sort((one, other) => one.time - other.time)) {
      if (!ledger) continue
      book({ ledgers: all }, 'M10001', ledger, {
        tradeTypeName: programmes[programme],
        tradeDesc: `来自订单 ${order_no}`,
        change: Number(bonus_amount),
        createdTime: Math.floor(time / 1000),
      })
    }
  }
}

const page = (call: MemberCall, programme: Programme, state: number, extra: (row: Commission) => object) =>
  paged(
    commissions(call, programme, Number(state)).map(row => ({ ...row, ...extra(row) })),
    call,
  )

function totals(call: MemberCall, programme: Programme): Required<commissionInfo> {
  const sum = (state: number) =>
    exact(commissions(call, programme, state).reduce((all, one) => all + Number(one.bonus_amount), 0))
  return { estimate: sum(1), waitSettle: sum(2), settle: sum(3), failSettle: sum(4) }
}

const standingOf = ({ records, member }: MemberCall, programme: string): Standing =>
  records.standings[`${member.memberCode}/${programme}`] ?? { state: 'none', since: '' }

function apply({ records, member }: MemberCall, programme: string) {
  records.standings[`${member.memberCode}/${programme}`] = { state: 'review', since: dateText(Date.now()) }
}

const isIn = (call: MemberCall, programme: string) => standingOf(call, programme).state === 'approved'

type Answer<Data> = (call: MemberCall, data: Data) => unknown
const inBase =
  (base: string) =>
  <Data>(path: string, answer: Answer<Data>) =>
    service(`${base}${path}`, signedIn, answer)

const distribution = inBase('plugin/distribution/frontend/')
const team = inBase('plugin/team-dividend/front/')
const merchant = inBase('plugin/merchant/frontend/')

const wrapped = ({ line }: Commission) => ({ order_item_detail: { orderItemList: line } })

export const area: Area = {
  records(others) {
    bookEarlier(others)
    return {
      standings: Object.fromEntries(
        ['distribution', 'team-dividend', 'merchant'].map(programme => [
          `M10001/${programme}`,
          { state: 'approved', since: daysAgo(90) },
        ]),
      ),
      rewarded: new Set(),
    }
  },
  services: [
    service('mall-portal-api/api/member/info/getMemberIncome', signedIn, call => {
      reward(call)
      const { icon, nickName, memberCode } = call.member
      const sums = (amount: (ledger: Ledger) => number): incomeSums => ({
        freezeIncome: amount('freezeIncome'),
        usableIncome: amount('usableIncome'),
        withdrawIncome: amount('withdrawIncome'),
      })
      const earned = (programme: Programme): incomeSums => {
        const { estimate, waitSettle, settle } = totals(call, programme)
        return { freezeIncome: estimate, usableIncome: waitSettle, withdrawIncome: settle }
      }
      const none = sums(() => 0)
      const memberIncomeLst = [
        { appCode: 'distribution', appName: '分销', ...earned(0) },
        { appCode: 'team-dividend', appName: '团队分红', ...earned(1) },
        { appCode: 'region-dividend', appName: '区域分红', ...earned(2) },
        { appCode: 'custom_group_buying_level', appName: '社群团购', ...none },
        { appCode: 'group-booking-role', appName: '角色拼团', ...none },
        { appCode: 'dealer', appName: '经销商', ...none },
      ].map((app, index) => ({ appId: index + 1, ...app }))
      const all = sums(ledger => held(call.records, memberCode, ledger))
      return { icon, nickName, memberCode, memberIncomeRes: { ...all, memberIncomeLst } }
    }),

    ...inDomain('DISTRIBUTION_DOMAIN', [
      distribution('distributor/isQualify', call => (isIn(call, 'distribution') ? 1 : 0)),
      distribution('member/memberInfo', call => ({
        member: call.member,
        distributor: { level_name: '黄金分销商', created_at: standingOf(call, 'distribution').since },
      })),
      distribution('member/commission', call => totals(call, 0)),
      distribution('member/commissionDetail', (call, { income_status }: { income_status: number }) =>
        page(call, 0, income_status, wrapped),
      ),
      distribution('distributor/info', call => ({
        become: 1,
        status: standingOf(call, 'distribution').state === 'review' ? 0 : -2,
        check_text: '填写申请资料，审核通过后即可成为分销商',
        decoration_id: 'apply',
        background_img: '',
        commission_privilege: '好友下单，您得佣金；佣金随时可查，按月结算。',
        commission_privilege_switch: 1,
        become_goods: [],
      })),
      distribution('distributor/register', call => apply(call, 'distribution')),
    ]),

    ...inDomain('TEAM_DIVIDNED_DOMAIN', [
      team('member/audit', () => ({ status: 0, text: '' })),
      team('member/memberInfo', call => ({
        member: call.member,
        dealer: isIn(call, 'team-dividend')
          ? { level: { name: '高级团长' }, created_at: standingOf(call, 'team-dividend').since }
          : null,
      })),
      team('member/commission', call => totals(call, 1)),
      team('member/commissionDetail', (call, { common_type }: { common_type: number }) =>
        page(call, 1, common_type, row => ({ ...wrapped(row), calculate_ratio: rate / 100 })),
      ),
      team('member/stat', call => ({
        team_trade_amount: customersOf(call, 1).reduce((sum, one) => sum + Number(one.totalAmount), 0),
      })),
      team('member/vrqinfo', call => ({
        commission: held(call.records, call.member.memberCode, 'freezeIncome'),
        team: held(call.records, call.member.memberCode, 'usableIncome'),
        order: commissions(call, 1, 2).map(({ order_no, line }, index) => ({
          order_sn: order_no,
          uid: 30100 + index * 13,
          has_many_order_goods: [{ title: line.productName }],
          created_at: Math.floor(Date.now() / 1000) - index * 90000,
          price: line.activityPrice,
        })),
      })),
      team('apply/process', call => {
        const { state } = standingOf(call, 'team-dividend')
        return state === 'none' ? null : { status: state === 'review' ? 1 : 2 }
      }),
      team('apply/canSubmitFrom', () => ({
        satisfy: 1,
        conditionId: 0,
        conditionName: '无门槛',
        conditionResidue: '',
        apply_set: {
          apply_set_top_image: '',
          decoration_id: 'apply',
          accord_apply: 1,
          apply_set_apply_button_text: '',
        },
      })),
      team('apply/submitNotify', call => apply(call, 'team-dividend')),
    ]),

    ...inDomain('MERCHANT_DOMAIN', [
      merchant('MerchantIncomeRecords/getMember', call => {
        if (!isIn(call, 'merchant')) return null
        const { estimate, waitSettle, settle, failSettle } = totals(call, 3)
        return {
          member: call.member,
          apply_at: Math.floor(Date.now() / 1000) - 90 * 86400,
          estimate_count: estimate,
          wait_count: waitSettle,
          settlement_count: settle,
          failure_count: failSettle,
        }
      }),
      merchant('MerchantIncomeRecords/getRecordsList', (call, { income_status }: { income_status: number }) =>
        page(call, 3, income_status, ({ line }) => ({
          order_item_detail: [line],
          created_at: Math.floor(Date.now() / 1000) - income_status * 250000,
        })),
      ),
      merchant('MerchantsApply/getState', call => {
        const { state } = standingOf(call, 'merchant')
        return {
          state: { none: 1, review: 2, approved: 3 }[state],
          config: { condition_type: '1', level_name: '', goods_ids: [], apply_form_id: 'apply', apply_form_image: '' },
        }
      }),
      merchant('MerchantsApply/sumbitFormId', call => apply(call, 'merchant')),
    ]),
  ],
}
