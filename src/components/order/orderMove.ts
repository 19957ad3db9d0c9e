import type { requestOptions } from '@/libs/http/types'
import { useOnce } from '@/libs/mixins/once'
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
 * Sends what takes an order on, as `request` of `submit`. Without an answer the order, read again, tells whether it has got
 * there. Any other change is none: it may have been paid, cancelled or refunded meanwhile.
 */
export function useOrderMove(
  move: keyof typeof moves,
  order: () => orderData | undefined,
  load: () => Promise<boolean>,
) {
  let before: orderData | undefined
  const once = useOnce(async () => ((await load()) ? moves[move](order(), before) : undefined))
  return (request: requestOptions) => {
    before ??= order()
    return once(request)
  }
}
