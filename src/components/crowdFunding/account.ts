import { useRecord } from '@/libs/mixins/record'
import type { crowdFundingAccount } from '@/types/crowdFunding'
import { herbService } from './services'

/** What the member holds. */
export const useHerbAccount = () => useRecord<crowdFundingAccount>(() => herbService('member/center'))
