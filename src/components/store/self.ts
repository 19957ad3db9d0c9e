import { useOwnStore } from '@/libs/mixins/ownStore'
import { currentPage } from '@/runtime/page'

/** The member as a store's customer: known by the id that the page was opened with, else by their own mobile. */
export function useSelf() {
  const { storeId, storeMemberId } = currentPage().query
  const givenId = storeMemberId === 'null' ? '' : storeMemberId
  const own = useOwnStore({ verifiyStore: false })

  return Object.assign(own, {
    /** Answers whether there is somebody to ask about. */
    async find() {
      await own.load()
      return Boolean(givenId || own.value?.mobile)
    },

    /** For requests. `foundId` is the id as the store has told it meanwhile. */
    identity(foundId?: number | string) {
      const id = foundId || givenId
      return { storeId, ...(id ? { storeMemberId: id } : { mobile: own.value?.mobile }) }
    },
  })
}
