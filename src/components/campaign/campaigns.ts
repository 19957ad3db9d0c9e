import type { storeActivity } from '@/types/campaign'
import { blindBox } from './blindBox'
import { type Campaign, campaignName } from './campaign'

/** All kinds that feeds and customers' pages know how to show and share. */
const campaigns: Campaign[] = [blindBox]

export const campaignOf = (row: storeActivity) => campaigns.find(({ name }) => name === campaignName(row))
