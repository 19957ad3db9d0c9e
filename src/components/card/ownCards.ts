import { memberCentre } from '@/components/account/services'
import { useSelf } from '@/components/store/self'
import { $oFN } from '@/libs/facade'
import { useRecord } from '@/libs/mixins/record'
import type { memberCard, ownCards } from '@/types/card'

/** All cards that the member has at the store. */
export function useOwnCards() {
  const self = useSelf()
  const cards = useRecord<ownCards>(() => memberCentre('getMemberCard', self.identity()))
  return Object.assign(cards, {
    loadAll: async () => (await self.find()) && cards.load(),
  })
}

export const openOwnCard = ({ id: storeMemberCardId, storeId, storeMemberId }: memberCard) =>
  $oFN.Tools.toLink({
    path: '/store-mine/card/secondary-card/detail/index',
    query: { storeId, storeMemberId, storeMemberCardId },
  })
