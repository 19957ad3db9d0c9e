import { readonly, ref } from 'vue'
import type { responseEnvelope } from '@/libs/http/types'
import { isUnanswered } from '@/libs/mixins/request'
import { storage } from '@/libs/storage'
import { showToast } from '@/runtime/notices'
import type { Page } from '@/runtime/page'

/**
 * Guards what becomes an order by being sent. Where no answer comes nobody knows whether there is an order; that holds over
 * reloads and in all windows, until the platform names the order or the member sends it again on purpose. `key` names what
 * is sent, such as its pre-order.
 */
export function usePlacing(key: () => string) {
  const isUnsure = ref(false)
  /** The answer may still come. */
  let isSending = false

  const all = () => storage.get('sentOrders') || []
  const latest = () => all().find(one => one.key === key())
  const others = () => all().filter(one => one.key !== key())
  const keep = (orderNo: string, at: number) =>
    storage.set('sentOrders', [...others(), { key: key(), orderNo, at }].slice(-20))

  /** Answers the number of the order that was made of it; this and other windows may have learnt more meanwhile. */
  function look() {
    const sent = latest()
    if (!isSending) isUnsure.value = sent?.orderNo === ''
    return sent?.orderNo ?? ''
  }

  function forget() {
    storage.set('sentOrders', others())
    look()
  }

  return {
    /** There may be an order. */
    isUnsure: readonly(isUnsure),
    look,
    forget,

    async place<Data extends { orderNo?: string } | null>(
      send: () => Promise<responseEnvelope<Data>>,
    ): Promise<responseEnvelope<Data>> {
      const wasUnsure = isUnsure.value
      const at = Date.now()
      keep('', at)
      isSending = true
      const answer = await send().finally(() => {
        isSending = false
      })
      // Whoever gave up waiting may have ordered anew since: then that order is the one to go on with.
      if ((latest()?.at ?? at) === at) {
        if (answer._ok) keep(answer.data?.orderNo ?? '', at)
        // Of something sent before, a refusal says nothing.
        else if (!isUnanswered(answer) && !wasUnsure) forget()
      }
      look()
      return answer
    },
  }
}

/** An order stands. Whoever has gone back meanwhile hears of it; answers whether they have. */
export function tellPlaced(page: Page) {
  const isLeft = !page.isTop()
  if (isLeft) showToast({ title: '订单已提交' })
  return isLeft
}

/** The order is paid: nobody needs to ask about it again. */
export const forgetSent = (orderNo: string) =>
  storage.set(
    'sentOrders',
    (storage.get('sentOrders') || []).filter(one => one.orderNo !== orderNo),
  )

export type Placing = ReturnType<typeof usePlacing>
