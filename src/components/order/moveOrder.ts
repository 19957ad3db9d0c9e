import type { requestOptions, responseEnvelope } from '@/libs/http/types'
import { isUnanswered, sendFor } from '@/libs/mixins/request'
import type { Page } from '@/runtime/page'
import type { orderData } from '@/types/order'

interface ShownOrder {
  order(): orderData | undefined
  load(): Promise<boolean>
}

/** Sends what takes an order into its next state. Without an answer the order, read again, tells whether it has got there. */
export async function moveOrder(page: Page, { order, load }: ShownOrder, request: requestOptions) {
  const state = () => order()?.orderFlow?.stateValue
  const before = state()
  const answer: responseEnvelope = await sendFor(page, request)
  if (!isUnanswered(answer) || !(await load()) || state() === before) return answer
  return { _ok: true, data: undefined } satisfies responseEnvelope
}
