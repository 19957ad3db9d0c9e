import { reactive } from 'vue'
import { preOrderBody } from '@/components/checkout/preOrderBody'
import type { requestOptions } from '@/libs/http/types'
import { isUnanswered, sendFor, tellFailure } from '@/libs/mixins/request'
import { noteChange } from '@/libs/pageWork'
import { isOn } from '@/libs/utils/values'
import { currentPage } from '@/runtime/page'

type LineId = number | string

interface Line {
  buyNum: number | string
  productId: LineId
  productSkuId: LineId
  isSelected?: unknown
}

/** Asks for a pre-order of what the member has ticked. */
export const orderOfChosen = (lines: readonly Line[]) =>
  preOrderBody(
    lines
      .filter(({ isSelected }) => isOn(isSelected))
      .map(({ buyNum, productId, productSkuId }) => ({ buyNum, productId, productSkuId })),
    2,
  )

/** Changes of a cart's lines. After each the cart is read anew by `load`, which answers whether it has come. */
export function useCartChanges(load: () => Promise<boolean>) {
  const page = currentPage()
  /** Under way, by the ids of their lines. Each answers whether it shows now. */
  const busy = reactive(new Map<LineId, Promise<boolean>>())

  async function send(request: requestOptions) {
    const answer = await sendFor(page, request)
    // Without an answer only the cart itself knows.
    const isLost = isUnanswered(answer)
    if (!answer._ok && isLost) tellFailure(answer)
    if (answer._ok || isLost) noteChange()
    const isRead = (answer._ok || isLost) && (await load())
    return answer._ok && isRead
  }

  /** For the checkout, whose tap may have ended the typing of a number: answers whether all that was changed shows. */
  const settled = async () => !(await Promise.all(busy.values())).includes(false)

  return {
    busy,
    /** One at a time for each line; `isAlone` waits for the other lines too. */
    async change(line: LineId, request: requestOptions, isAlone = false) {
      if (busy.has(line)) return
      const change = isAlone ? settled().then(() => send(request)) : send(request)
      busy.set(line, change)
      await change
      busy.delete(line)
    },
    settled,
  }
}
