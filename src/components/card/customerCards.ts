import { storeService } from '@/components/store/services'
import { $oFN } from '@/libs/facade'
import { useRecord } from '@/libs/mixins/record'
import { currentPage } from '@/runtime/page'
import type { customerCards, memberCard } from '@/types/card'

/** All cards of the customer whom the page was opened for, as the merchant sees them. */
export function useCustomerCards() {
  const { query } = currentPage()
  return useRecord<customerCards>(() => storeService('member/card/getMemberCard', { ...query }))
}

export const openHeldCard = ({ id: storeMemberCardId, storeMemberId }: memberCard) =>
  $oFN.Tools.toLink({
    path: '/store-market/secondary-card/member-have-verify/index',
    query: { storeMemberId, storeMemberCardId },
  })
