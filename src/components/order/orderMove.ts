import type { requestOptions, responseEnvelope } from '@/libs/http/types'
import { useOnce } from '@/libs/mixins/once'
import { isUnanswered } from '@/libs/mixins/request'
import type { orderData } from '@/types/order'

/**
 * Sends what takes an order into its next state, as `request` of `submit`. Without an answer the order, read again, tells
 * whether it has got there.
 */
export function useOrderMove(order: () => orderData | undefined, load: () => Promise<boolean>) {
  const state = () => order()?.orderFlow?.stateValue
  let before = state()
  let isUnsure = false
  const once = useOnce(async () => ((await load()) ? state() !== before : undefined))

  return async (request: requestOptions): Promise<responseEnvelope> => {
    if (!isUnsure) before = state()
    const answer = await once(request)
    isUnsure = isUnanswered(answer)
    return answer
  }
}
