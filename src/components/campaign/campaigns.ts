import type { storeActivity } from '@/types/campaign'
import { blindBox } from './blindBox'
import type { Campaign } from './campaign'
import { invitePrize } from './invitePrize'
import { redPacket } from './redPacket'
import { secondaryCard } from './secondaryCard'

/** All kinds that there are. */
export const campaigns: readonly Campaign[] = [invitePrize, blindBox, redPacket, secondaryCard]

export const campaignOf = ({ activityType }: storeActivity) =>
  campaigns.find(({ type }) => type === Number(activityType))
