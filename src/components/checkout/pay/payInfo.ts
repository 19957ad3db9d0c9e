import { ref, shallowRef } from 'vue'
import { isUnanswered, sendFor } from '@/libs/mixins/request'
import { noteChange } from '@/libs/pageWork'
import { currentPage } from '@/runtime/page'
import type { payDetail } from '@/types/checkout'
import { orderProgramme, programmeNamed } from '../../order/programmes'

/** What an order costs and how it can be paid, as long as it can. */
export function usePayInfo(type = '') {
  const page = currentPage()
  const { domain, payTypes } = orderProgramme(programmeNamed(type))
  const service = payTypes ? { domain, url: payTypes } : { url: 'mall-portal-api/api/member/order/getPayType' }
  const detail = shallowRef<payDetail>()
  /** Seconds until the order closes. */
  const closeTime = ref(0)
  /** What the platform said when the order couldn't be paid any more. */
  const refusal = ref('')
  /** There was no answer: whether the order is paid isn't known. */
  const isUnknown = ref(false)
  const isReading = ref(false)
  let newest = 0

  /** Answers whether the order can be paid, nothing if that isn't known. */
  async function read(orderNo: string, isErrorAlert = true): Promise<boolean | undefined> {
    newest += 1
    const mine = newest
    isReading.value = true
    // Without the loading indicator: what the member was just told stays.
    const answer = await sendFor<payDetail>(page, { ...service, data: { orderNo }, isErrorAlert })
    if (mine !== newest) return undefined

    isReading.value = false
    isUnknown.value = isUnanswered(answer) || (answer._ok && !answer.data)
    refusal.value = answer._ok || isUnknown.value ? '' : answer.message || answer._failMessage || ''
    // Lists behind may still offer to pay what is over.
    if (refusal.value) noteChange()
    detail.value = answer._ok ? answer.data : undefined
    closeTime.value = Number(detail.value?.orderAutoCloseTime) || closeTime.value
    return isUnknown.value ? undefined : answer._ok
  }

  return { detail, closeTime, refusal, isUnknown, isReading, read }
}
