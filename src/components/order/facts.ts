import { assetText } from '@/components/wallet/assetText'
import { $vFN } from '@/libs/facade'
import { isEmpty } from '@/libs/utils'
import { listOf } from '@/libs/utils/values'
import type { orderData } from '@/types/order'
import type { OrderProgrammeKey } from './programmes'

/** What `t-facts` draws. */
type Fact = readonly [label: string, value?: string | number, copy?: string]

const money = (amount: unknown) => $vFN.Tools.toMoneyFormatShow(amount as number)
const above0 = (label: string, amount: unknown): Fact => [label, Number(amount) > 0 ? `￥${money(amount)}` : '']

/** Assets used, in money and, where it is known, in units of their kind. */
function deduction({ useIntegral, integralAmount, deductDetailLst }: orderData) {
  if (!(Number(useIntegral) > 0)) return ''
  const [used] = listOf(deductDetailLst)
  const sum = money(integralAmount || 0)
  if (!used || isEmpty(used.useIntegral)) return sum
  return `${sum}(${assetText(used.integralTypeId, used.useIntegral)}积分)`
}

/** What an order comes to, up to the amount that is paid. */
export const amountFacts = (order: orderData): Fact[] => [
  above0('商品金额', order.productAmount),
  above0('优惠金额', order.promotionAmount),
  ['积分抵扣', deduction(order)],
  above0('税费金额', order.taxAmount),
  above0('运费金额', order.freightAmount),
  above0('订单总计', order.totalAmount),
]

const topUp = 2
const orderKinds: Record<number, string> = { 1: '普通订单', [topUp]: '充值订单' }

/** In place of the goods, which a top-up has none of. */
export const topUpText = ({ orderType }: orderData) => (Number(orderType) === topUp ? orderKinds[topUp] : undefined)

export const orderFacts = (order: orderData, type?: OrderProgrammeKey): Fact[] => [
  ['期数', type === 'periodization' && order.periods ? `${order.periods}期` : ''],
  ['订单编号', order.orderNo, 'copy'],
  ['订单类型', orderKinds[Number(order.orderType)]],
  ['支付方式', order.payTypeStr],
  ['收货时间', order.receiveTimeStr],
  ['配送方式', order.deliveryTypeStr],
  ['下单时间', order.createdTimeStr],
  ['支付时间', order.paymentTimeStr],
  ['备注信息', order.customerNote],
]
