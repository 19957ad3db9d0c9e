import { events } from '@/libs/events'
import { useRecord } from '@/libs/mixins/record'
import type { crowdFundingAccount } from '@/types/crowdFunding'
import { herbService } from './services'

/** What the member holds, read anew whenever a page of the programme has changed it. */
export function useHerbAccount() {
  const account = useRecord<crowdFundingAccount>(() => herbService('member/center'))
  events.on('updateCrowdFundingAccount', account.load)
  return account
}
