import { reactive } from 'vue'
import { preOrderBody } from '@/components/checkout/preOrderBody'
import type { requestOptions } from '@/libs/http/types'
import { isUnanswered, sendFor, tellFailure } from '@/libs/mixins/request'
import { asSending, noteChange } from '@/libs/pageWork'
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
  const leaving = new Set<LineId>()

  async function send(request: requestOptions) {
    const answer = await asSending(page, () => sendFor(page, request))
    // Without an answer only the cart itself knows.
    const isLost = isUnanswered(answer)
    if (!answer._ok && isLost) tellFailure(answer)
    if (answer._ok || isLost) noteChange()
    const isRead = (answer._ok || isLost) && (await load())
    return answer._ok && isRead
  }

  /** For the checkout, whose tap may have ended the typing of a number: answers whether all that was changed shows. */
  const settled = async () => !(await Promise.all(busy.values())).includes(false)

  /** A line is busy until the latest of its changes has ended. */
  async function during(line: LineId, change: Promise<boolean>) {
    busy.set(line, change)
    await change
    if (busy.get(line) === change) busy.delete(line)
  }

  return {
    busy,
    /** One at a time for each line; `isAlone` waits for the other lines too. */
    async change(line: LineId, request: requestOptions, isAlone = false) {
      if (!busy.has(line)) await during(line, isAlone ? settled().then(() => send(request)) : send(request))
    },
    /** Takes the line away, once, after whatever is still being changed in it. */
    async remove(line: LineId, request: requestOptions) {
      if (leaving.has(line)) return
      leaving.add(line)
      await during(
        line,
        (busy.get(line) ?? Promise.resolve()).then(() => send(request)),
      )
      leaving.delete(line)
    },
    settled,
  }
}
