import { shallowRef, watch } from 'vue'
import type { requestOptions } from '@/libs/http/types'
import type { LostAnswer } from '@/libs/mixins/lostAnswer'
import { useSubmit } from '@/libs/mixins/submit'
import { $store } from '@/libs/store'

type Id = number | string

/** Coupons that are given out here. One that the member has taken reads so, and isn't asked for once more. */
export function useCouponTaking(request: (couponId: Id) => requestOptions, records?: LostAnswer['records']) {
  const taken = shallowRef<Id[]>([])
  watch(
    () => $store.get_userInfo?.memberCode,
    () => {
      taken.value = []
    },
  )
  const { submit } = useSubmit()
  const isTaken = (id: Id) => taken.value.includes(id)

  return {
    isTaken,
    take: (id: Id) =>
      isTaken(id) ||
      submit({
        request: request(id),
        success: '领取成功',
        lost: { what: '领取', records, about: id },
        done() {
          taken.value = [...taken.value, id]
        },
      }),
  }
}
