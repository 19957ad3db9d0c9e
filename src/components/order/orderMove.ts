import type { requestOptions } from '@/libs/http/types'
import { useOnce } from '@/libs/mixins/once'
import type { orderData } from '@/types/order'

const isIn =
  (...states: number[]) =>
  (order?: orderData) =>
    states.includes(Number(order?.orderFlow?.stateValue))

/** Handed over: it waits for its comment, or is over. */
export const isReceived = isIn(4, 5)
export const isCommented = isIn(5)

/**
 * Sends what takes an order on, as `request` of `submit`. Without an answer the order, read again, tells by `isDone` whether
 * it has got there. Any other change is none: it may have been paid, cancelled or refunded meanwhile.
 */
export function useOrderMove(
  order: () => orderData | undefined,
  load: () => Promise<boolean>,
  isDone: (order?: orderData) => boolean,
) {
  const once = useOnce(async () => ((await load()) ? isDone(order()) : undefined))
  return (request: requestOptions) => once(request)
}
