import { campaignService } from '@/components/campaign/campaign'
import { $oFN } from '@/libs/facade'
import { useRecord } from '@/libs/mixins/record'
import type { storeActivity } from '@/types/campaign'
import type { consumeCardHome } from '@/types/card'

/** All cards of the merchant's store, on sale or halted. */
export const useCardHome = () => useRecord<consumeCardHome>(() => campaignService('getConsumeCardHome'))

export const openCard = ({ id }: storeActivity) =>
  $oFN.Tools.toLink({ path: '/store-market/secondary-card/detail/index', query: { id } })
