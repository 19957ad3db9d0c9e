import { storeService } from '@/components/store/services'
import { $oFN } from '@/libs/facade'
import { useOwnStore } from '@/libs/mixins/ownStore'
import { type PageStoreBase, usePageStoreBase } from '@/libs/mixins/pageStoreBase'
import { sendFor } from '@/libs/mixins/request'
import { type Submission, useSubmit } from '@/libs/mixins/submit'
import type { Own } from '@/runtime/behaviour'
import { currentPage } from '@/runtime/page'

interface Change extends Pick<Submission<unknown>, 'fault'> {
  /** The service below `store/`. */
  action: string
  data: object | (() => Promise<object | undefined>)
  /** It shows on the picture that the store is shared with. */
  isOnCover?: boolean
}

/** A page on which owners change their store. */
export function useSetUp(title: string, own: Own<PageStoreBase> = {}) {
  const page = currentPage()
  const store = useOwnStore()
  const { isBusy, submit } = useSubmit()
  usePageStoreBase({ pageNavigatorTitle: title, isForOwners: true, ...own })

  const send =
    ({ action, data, isOnCover }: Change) =>
    async () => {
      const given = typeof data === 'function' ? await data() : data
      if (!given) return undefined
      const answer = await sendFor(page, storeService(action, given, { updateStoreInfo: true }))
      // The store's change stands, whatever becomes of its picture.
      if (answer._ok && isOnCover) await $oFN.Tools.setStoreShareCover(page)
      return answer
    }

  return {
    own: store,
    isBusy,
    /** Saves and goes back. */
    save: (change: Change) =>
      submit({ lost: 'repeat', fault: change.fault, request: send(change), success: '保存成功', leaveAfter: 1000 }),
    /** Saves and shows what is stored then. */
    saveAndStay: (change: Change & { data: object }) =>
      submit({
        lost: 'repeat',
        request: send(change),
        success: { title: '保存成功', mask: true },
        renew: store.load,
        done() {
          // Should the stored record not come, the next change still builds on this one.
          store.value = { ...store.value, store: { ...store.value?.store, ...change.data } }
        },
      }),
  }
}
