import { computed, ref } from 'vue'
import { preOrderServices, usePreOrder } from '@/components/checkout/preOrder'
import { type Deduction, switchDeduction } from '@/components/store/deductions'
import { storeOrders } from '@/components/store/payment'
import { sendFor } from '@/libs/mixins/request'
import { listOf } from '@/libs/utils/values'
import { currentPage } from '@/runtime/page'

/** What a customer types, and the pre-order that the store makes of it. Each sum has one of its own. */
export function useQuote(storeId?: string) {
  const page = currentPage()
  const orderAmount = ref('')
  const confirmOrderKey = ref('')
  /** The pre-order is that of the sum on screen. */
  const isQuoted = ref(false)
  const preOrder = usePreOrder(preOrderServices('shop'), () => confirmOrderKey.value)
  const { order, read, isReading, isStale } = preOrder
  const itemCache = computed(() => listOf(order.value?.itemCacheList)[0])
  let newest = 0
  let quoting = Promise.resolve()

  async function ask(mine: number) {
    // The figure is drawn first.
    await new Promise(resolve => setTimeout(resolve))
    if (mine !== newest) return
    const answer = await sendFor<{ confirmOrderKey?: string } | null>(page, {
      url: `${storeOrders}/initCashierOrder`,
      data: { orderAmount: orderAmount.value, storeId },
    })
    const key = answer._ok && answer.data?.confirmOrderKey
    if (mine !== newest || !key) return
    confirmOrderKey.value = key
    const isRead = await read()
    if (mine === newest) isQuoted.value = !!isRead
  }

  /** Has a pre-order made for what is typed now. */
  function quote() {
    newest += 1
    isQuoted.value = false
    if (orderAmount.value) quoting = ask(newest)
    else order.value = undefined
    return quoting
  }

  /**
   * Waits for the pre-order of the sum on screen, and asks for it once more where it didn't come. Answers false while
   * nobody can see yet what a choice has made of the sum.
   */
  async function settle() {
    for (let last: typeof quoting | undefined; last !== quoting; await last) last = quoting
    if (isReading.value) return false
    if (!isQuoted.value) await quote()
    return isQuoted.value
  }

  return {
    orderAmount,
    confirmOrderKey,
    order,
    itemCache,
    isStale,
    isReading,
    /** What shows belongs to the sum on screen. */
    isCurrent: computed(() => isQuoted.value && !isStale.value && !isReading.value),
    quote,
    settle,
    read,

    async choose(deduction: Deduction) {
      if (await settle()) await switchDeduction(preOrder, deduction, itemCache.value)
    },
  }
}
