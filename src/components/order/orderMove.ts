import type { IsDone } from '@/libs/mixins/once'
import type { orderData } from '@/types/order'

const stateOf = (order?: orderData) => Number(order?.orderFlow?.stateValue)

/** Handed over. Orders bought in a team count their states one further than others: only 5 says it of both. */
export const isReceived = (order?: orderData) => Boolean(order?.receiveTimeStr) || stateOf(order) === 5

/** What takes an order on, and how the order, compared with what it was before, tells that it has. */
const moves = {
  handOut: (now?: orderData, before?: orderData) => isReceived(now) || (stateOf(now) === 4 && stateOf(before) < 4),
  comment: (now?: orderData, before?: orderData) => stateOf(now) === stateOf(before) + 1,
}

/**
 * For `lost` of `submit`: the order, read again, tells whether it has got there. Any other change is none: it may have been
 * paid, cancelled or refunded meanwhile.
 */
export function hasMoved(
  move: keyof typeof moves,
  order: () => orderData | undefined,
  load: () => Promise<boolean>,
): IsDone {
  let before: orderData | undefined
  return async () => {
    before ??= order()
    return (await load()) ? moves[move](order(), before) : undefined
  }
}
