import { readonly, ref } from 'vue'
import type { responseEnvelope } from '@/libs/http/types'
import { forgetOrder, sendingOf } from '@/libs/mixins/sending'
import { showToast } from '@/runtime/notices'
import type { Page } from '@/runtime/page'

/**
 * Guards what becomes an order by being sent. Where no answer comes nobody knows whether there is an order, until the platform
 * names it, or the member has seen their orders or sends it again on purpose. `key` names what is sent, such as its
 * pre-order.
 */
export function usePlacing(key: () => string) {
  const isUnsure = ref(false)
  /** The sending whose answer the member waits for. */
  let awaited: object | undefined
  const sent = () => sendingOf(key())

  /** Answers the number of the order that was made of it; this and other windows may have learnt more meanwhile. */
  function look() {
    const orderNo = sent().latest()?.orderNo
    if (!awaited) isUnsure.value = orderNo === ''
    return orderNo ?? ''
  }

  return {
    /** There may be an order. */
    isUnsure: readonly(isUnsure),
    look,
    /** Something may still come of one that was sent. */
    isUnderWay: () => sent().isUnderWay(),

    /** Like `look`, but only to begin a doubt: if one ended now, another button would come under the finger. */
    lookForDoubt() {
      if (isUnsure.value || awaited) return
      look()
      // The order that was made last may still be on its way to being paid.
      isUnsure.value ||= sent().isUnderWay()
    },

    /** The member has heard how the latest order has ended. */
    forget() {
      forgetOrder(look())
      look()
    },

    /** The member has looked at their orders. */
    seen() {
      sent().seen()
      look()
    },

    /** The member doesn't wait any longer. */
    giveUp() {
      awaited = undefined
      look()
    },

    async place<Data extends { orderNo?: string } | null>(
      send: () => Promise<responseEnvelope<Data>>,
    ): Promise<responseEnvelope<Data>> {
      const mine = {}
      awaited = mine
      const orderNoOf = (answer: responseEnvelope<Data>) => (answer._ok && answer.data?.orderNo) || ''
      try {
        return await sent().send(send, { orderNoOf })
      } finally {
        if (awaited === mine) {
          awaited = undefined
          look()
        }
      }
    },
  }
}

/** An order stands. Whoever has gone back meanwhile hears of it; answers whether they have. */
export function tellPlaced(page: Page) {
  const isLeft = !page.isTop()
  if (isLeft) showToast({ title: '订单已提交' })
  return isLeft
}

export type Placing = ReturnType<typeof usePlacing>
