import { computed } from 'vue'
import type { requestOptions } from '@/libs/http/types'
import { lostOf, useRecord } from '@/libs/mixins/record'

export const employed = (service: string, data?: object): requestOptions => ({
  url: `mall-portal-api/api/member/employed/account/${service}`,
  data,
})

/** Whether the member has signed the contract; undefined until that is known. */
export function useSigned({ isErrorAlert }: { isErrorAlert: boolean }) {
  const answer = useRecord(() => ({ ...employed('checkSign'), isShowLoad: true, isErrorAlert }))
  const isLost = lostOf(answer)
  const isSigned = computed(() => {
    if (isLost.value || (answer.value === undefined && !answer.refusal.value)) return undefined
    return !answer.refusal.value
  })
  answer.load()
  return { isSigned, isLost, refusal: answer.refusal, load: answer.load }
}
