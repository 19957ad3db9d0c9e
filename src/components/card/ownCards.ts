import { $oFN } from '@/libs/facade'
import { useOwnStore } from '@/libs/mixins/ownStore'
import { useRecord } from '@/libs/mixins/record'
import { currentPage } from '@/runtime/page'
import type { memberCard, ownCards } from '@/types/card'

/** Who the store's customer is: by the id that the page was opened with, else by their own mobile. */
export function useSelf() {
  const { storeId, storeMemberId } = currentPage().query
  const isKnown = storeMemberId && storeMemberId !== 'null'
  const own = useOwnStore({ verifiyStore: false })
  return Object.assign(own, {
    identity: () => ({ storeId, ...(isKnown ? { storeMemberId } : { mobile: own.value?.mobile }) }),
  })
}

/** All cards that the member has at the store. */
export function useOwnCards() {
  const own = useSelf()
  const cards = useRecord<ownCards>(() => ({
    url: 'mall-portal-api/api/member/center/getMemberCard',
    data: own.identity(),
  }))
  return Object.assign(cards, {
    async loadAll() {
      await own.load()
      return cards.load()
    },
  })
}

export const openOwnCard = ({ id: storeMemberCardId, storeId, storeMemberId }: memberCard) =>
  $oFN.Tools.toLink({
    path: '/store-mine/card/secondary-card/detail/index',
    query: { storeId, storeMemberId, storeMemberCardId },
  })
