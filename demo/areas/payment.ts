import { toDataURL } from 'qrcode'
import type { payDetail, payResult, payType } from '@/types/checkout'
import { type Bill, billOf, openTrade, settleTrade } from '../checkout/bills'
import { cashierPath, serveCashier } from '../checkout/cashierPage'
import { seconds } from '../clock'
import { type Area, inDomain, type MemberCall, refuse, service, signedIn } from '../service'
import { exact, sumText } from '../sums'
import { type Commit, commitPreOrder } from './checkout'
import { book, held } from './ledger'
import { counterOf } from './localStore'
import { addOrder, findOrder } from './order'
import { payAmountOf } from './storeOrder'
import { takeCash } from './storeSale'

interface Payment {
  orderNo: string
  payType: number | string
  /** Of a payment by bank card. */
  memberBankId?: unknown
  smsCode?: string
  outTradeNo?: string
}

const balanceOf = ({ records, member }: MemberCall) => held(records, member.memberCode, 'money')
const billFor = ({ records, member }: MemberCall, orderNo: string) => billOf(records, member.memberCode, orderNo)

const balance: payType = { payType: 2, payTypeDesc: '余额支付', isDefault: 1 }

/** The ways beside the balance. Browsers get links where phones have an app. */
const waysOf = ({ header }: MemberCall): payType[] => [
  { payType: 18, payTypeDesc: '支付宝' },
  { payType: header('channelType') === 'H5' ? 17 : 3, payTypeDesc: '微信支付' },
  { payType: 19, payTypeDesc: '银行卡快捷支付' },
]

const payDetailOf = (call: MemberCall, bill?: Bill, others: payType[] = []): payDetail => ({
  ...(bill && { payAmount: bill.amount, orderAutoCloseTime: bill.left }),
  usableAmount: balanceOf(call),
  payTypeLst: [balance, ...waysOf(call), ...others],
})

function trade({ records, member }: MemberCall, { orderNo }: Bill, way: string) {
  return openTrade(records, { memberCode: member.memberCode, orderNo, way })
}

/** The code that the member typed belongs to the payment. */
function confirmCode(call: MemberCall, orderNo: string, number: string | undefined, smsCode: unknown) {
  const opened = call.records.trades.get(String(number))
  if (opened?.orderNo !== orderNo) refuse('请重新获取短信验证码')
  if (smsCode !== call.records.smsCode) refuse('验证码不正确')
  settleTrade(call.records, opened)
}

/** Each way of paying: what happens at once, and what the app needs to go on. */
const ways: Record<number, (call: MemberCall, bill: Bill, payment: Payment) => string | undefined> = {
  2(call, bill) {
    const movement = { tradeTypeName: '订单支付', tradeDesc: `订单 ${bill.orderNo}`, change: -bill.amount }
    book(call.records, call.member.memberCode, 'money', movement)
    bill.settle('余额支付')
    return undefined
  },
  // Paid at the desk. The clerk writes the order off.
  4: () => undefined,
  3: (call, bill) =>
    JSON.stringify({
      appId: 'demo',
      partnerId: 'demo',
      prepayId: trade(call, bill, '微信支付'),
      packageValue: 'Sign=WXPay',
      nonceStr: bill.orderNo,
      timeStamp: String(seconds()),
      sign: 'demo',
    }),
  8(call, { orderNo }, { outTradeNo, smsCode }) {
    confirmCode(call, orderNo, outTradeNo, smsCode)
    return undefined
  },
  17: (call, bill) => JSON.stringify({ qrData: call.origin + cashierPath(trade(call, bill, '微信支付')) }),
  18: (call, bill) => JSON.stringify({ qrData: call.origin + cashierPath(trade(call, bill, '支付宝')) }),
  19: (call, bill) => trade(call, bill, '银行卡快捷支付'),
}

function pay(call: MemberCall, payment: Payment): payResult {
  const bill = billFor(call, payment.orderNo)
  const way = ways[Number(payment.payType)] ?? refuse('请选择支付方式')
  return { orderNo: bill.orderNo, outTrade: way(call, bill, payment) }
}

const rechargeSetting = {
  isOpenRecharge: 1,
  isOpenCustom: 1,
  isOpenFixed: 1,
  fixedAmountLst: [50, 100, 200, 500, 1000],
  isLimitRecharge: 1,
  isOpenMinAmount: 1,
  minAmount: 10,
  isOpenMaxAmount: 1,
  maxAmount: 5000,
}

const plansOf = (amount: number) =>
  [3, 6, 12].map(periods => ({ name: `${periods} 期，每期约 ￥${sumText(amount / periods)}`, periods }))

const mall = <Data>(name: string, answer: (call: MemberCall, data: Data) => unknown) =>
  service(`mall-portal-api/api/member/order/${name}`, signedIn, answer)
const getPayType = (base: string) =>
  service(`${base}/getPayType`, signedIn, (call, { orderNo }: Payment) => payDetailOf(call, billFor(call, orderNo)))

/** Cash: the clerk has it. */
export const atDesk: payType = { payType: 4, payTypeDesc: '到店现金支付' }

export const area: Area = {
  ways: [
    { on: 'mine', title: '收银台', picture: 'abacus', path: '/packSub/cashier/index', query: { storeId: 501 } },
    { on: 'work', title: '收银核销', picture: 'check', path: '/packOrder/cashierDesk/verificationIdentity/index' },
  ],
  records: () => ({ trades: new Map() }),
  site: serveCashier,
  services: [
    getPayType('mall-portal-api/api/member/order'),
    mall('payOrder', pay),
    mall('getHjSmsPayCode', (call, { orderNo }: Payment) => ({
      mchReqTime: String(Date.now()),
      outTradeNo: trade(call, billFor(call, orderNo), '银行卡支付'),
    })),
    mall('confirmYunFastPay', (call, data: { orderNo: string; mchOrderNo?: string; smsCode?: string }) =>
      confirmCode(call, data.orderNo, data.mchOrderNo, data.smsCode),
    ),
    mall('queryWxPayOrder', ({ records }, { orderNo }: Payment) => {
      const paid = [...records.trades.values()].findLast(one => one.orderNo === orderNo && one.way === '微信支付')
      if (paid) settleTrade(records, paid)
    }),
    mall('cancelWxPayOrder', () => {}),
    mall('queryDigitalPayOrder', () => {}),

    service('mall-portal-api/api/member/info/getRechargeSetting', signedIn, call => ({
      ...rechargeSetting,
      usableAmount: balanceOf(call),
      payTypeLst: waysOf(call).map((way, index) => ({ ...way, isDefault: index ? 0 : 1 })),
    })),
    service(
      'mall-portal-api/api/member/info/recharge',
      signedIn,
      (call, { rechargeAmount }: { rechargeAmount: string }) => {
        const amount = Number(rechargeAmount)
        if (!(amount >= rechargeSetting.minAmount && amount <= rechargeSetting.maxAmount)) refuse('充值金额不正确')
        const sums = { productAmount: amount, totalAmount: amount, payAmount: amount }
        const own = { ...sums, orderType: 2, deliveryType: 1, deliveryTypeStr: '无需配送', orderItemLst: undefined }
        return { orderNo: addOrder(call, 'shop', [], own).orderNo }
      },
    ),

    ...inDomain('GROUP_BOOKING_ROLE_DOMAIN', [getPayType('plugin/group-booking-role/group/active')]),

    ...inDomain('PERIODIZATION_DOMAIN', [
      service('plugin/periodization/frontend/payment/list', signedIn, (call, { orderNo }: Payment) => {
        const list = plansOf(billFor(call, orderNo).amount)
        return { payTypeLst: [{ payType: 31, payTypeDesc: '信用卡分期', list }] }
      }),
      service(
        'plugin/periodization/frontend/order/payOrder',
        signedIn,
        async (call, { orderNo, periods }: Payment & { periods?: unknown }) => {
          Object.assign(findOrder(call, orderNo), { periods: Number(periods) || 3 })
          const number = trade(call, billFor(call, orderNo), '信用卡分期')
          // The member pays with another device, which the demo doesn't have.
          setTimeout(() => {
            const paid = call.records.trades.get(number)
            if (!paid || !call.records.trades.delete(number)) return
            try {
              settleTrade(call.records, paid)
            } catch {
              // Paid by another code or closed meanwhile.
            }
          }, 8000).unref()
          return { qrImage: await toDataURL(call.origin + cashierPath(number), { width: 500, margin: 1 }) }
        },
      ),
    ]),

    ...inDomain('CASHIER_DESK_DOMAIN', [
      service('plugin/cashier-desk/api/order/getPayType', signedIn, (call, { orderNo }: Partial<Payment>) =>
        payDetailOf(call, orderNo ? billFor(call, orderNo) : undefined, [atDesk]),
      ),
      service('plugin/cashier-desk/api/order/payOrder', signedIn, pay),
      service('plugin/cashier-desk/api/order/commitConfirmOrder', signedIn, (call, data: Commit & Payment) =>
        pay(call, { ...data, orderNo: commitPreOrder(call, data).orderNo }),
      ),
      service('plugin/cashier-desk/api/clerk/index', signedIn, call => {
        const { records, member } = call
        const store = counterOf(call)
        const isHere = (id: unknown) => id === store?.id
        const done = [
          ...Object.values(records.orders)
            .flat()
            .filter(one => isWrittenOff(one) && isHere(one.store_id))
            .map(({ payAmount }) => Number(payAmount)),
          ...records.storeOrders
            .filter(({ payType, paidAt, storeId }) => payType === 4 && paidAt && isHere(storeId))
            .map(payAmountOf),
        ]
        return {
          status: store ? 1 : 0,
          clerk: store && {
            name: member.nickName,
            clerk_money: exact(done.reduce((sum, amount) => sum + amount, 0)),
            clerk_count: done.length,
          },
        }
      }),
      service('plugin/cashier-desk/api/order/writeOffOrder', signedIn, (call, { orderNo }: Payment) => {
        const { records } = call
        if (takeCash(call, orderNo)) return
        if (!counterOf(call)) refuse('没有收银核销员权限')
        const [memberCode = ''] =
          Object.entries(records.orders).find(([, orders]) =>
            orders.some(one => one.orderNo === orderNo && one.programme === 'cashierDesk'),
          ) ?? []
        billOf(records, memberCode, orderNo).settle(atDesk.payTypeDesc)
      }),
    ]),
  ],
}

const isWrittenOff = ({ payTypeStr }: { payTypeStr?: string }) => payTypeStr === atDesk.payTypeDesc
