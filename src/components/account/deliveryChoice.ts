import { useSubmit } from '@/libs/mixins/submit'
import { type StoredKeys, storage } from '@/libs/storage'
import { cloneLoop } from '@/libs/utils'
import { showToast } from '@/runtime/notices'
import { currentPage } from '@/runtime/page'

type Choice = { deliveryType: 2; receiveAddressId: unknown } | { deliveryType: 3; offlineAddressId: unknown }

/**
 * Lets the member choose where an order goes. The confirm page has left the request behind that the choice completes,
 * and reads its order again when it shows.
 */
export function useDeliveryChoice(
  key: keyof Pick<StoredKeys, 'orderAddressInfoUpdateModel' | 'orderSelfAddressInfoUpdateModel'>,
) {
  const page = currentPage()
  const { submit } = useSubmit()

  return {
    /** For each show of the page: without the request there is nothing to choose for. */
    check() {
      if (storage.get(key)) return
      showToast({ title: '非法的收货地址信息设置' })
      page.back()
    },

    choose(choice: Choice) {
      const request = cloneLoop(storage.get(key))
      if (!request) return
      Object.assign(request.data, choice)
      submit({
        lost: 'repeat',
        request,
        done() {
          storage.remove(key)
          page.back()
        },
      })
    },
  }
}
