import type { CatalogueGoods } from '../catalogue'
import type { MemberCall } from '../service'
import type { DemoOrder } from './states'

/** Paid goods: neither what was given back nor what only moved money. */
export const isPurchase = ({ paymentTimeStr, orderFlow, orderType }: DemoOrder) =>
  Boolean(paymentTimeStr) && orderFlow.stateDesc !== '已取消' && orderType !== 2

/** Programmes ask for one of these goods to be bought first. */
export const hasBought = ({ records, member }: MemberCall, goods: CatalogueGoods[]) =>
  (records.orders[member.memberCode] ?? [])
    .filter(isPurchase)
    .flatMap(({ orderItemLst = [] }) => orderItemLst)
    .some(line => goods.some(({ productId }) => String(productId) === String(line.productId)))
