/*
 * Offers the calls of the member's employment account and a check for the signed contract.
 * useSigned sends its request at once and again on load; a refusal by the service counts as not
 * signed, a lost request as unknown.
 */
import { computed } from 'vue'
import { servicesAt } from '@/libs/http/services'
import { lostOf, useRecord } from '@/libs/mixins/record'

export const employed = servicesAt('APP_MAIN_DOMAIN', 'mall-portal-api/api/member/employed/account/')

/** Whether the member has signed the contract; undefined until that is known. */
export function useSigned({ isErrorAlert }: { isErrorAlert: boolean }) {
  const answer = useRecord(() => ({ ...employed('checkSign'), isShowLoad: true, isErrorAlert }))
  const isLost = lostOf(answer)
  const isSigned = computed(() => {
    // Neither a value nor a refusal means the answer is still out, which must not read as
    // unsigned.
    if (isLost.value || (answer.value === undefined && !answer.refusal.value)) return undefined
    return !answer.refusal.value
  })
  answer.load()
  return { isSigned, isLost, refusal: answer.refusal, load: answer.load }
}
