import type { storeActivity } from '@/types/campaign'
import { blindBox } from './blindBox'
import { type Campaign, campaignName } from './campaign'
import { invitePrize } from './invitePrize'
import { redPacket } from './redPacket'
import { secondaryCard } from './secondaryCard'

/** All kinds that feeds and customers' pages know how to show and share. */
const campaigns: Campaign[] = [blindBox, invitePrize, redPacket, secondaryCard]

export const campaignOf = (row: storeActivity) => campaigns.find(({ name }) => name === campaignName(row))
