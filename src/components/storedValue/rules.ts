import { storeService } from '@/components/store/money'
import { $oFN } from '@/libs/facade'
import { useRows } from '@/libs/mixins/record'
import { listOf } from '@/libs/utils/values'
import type { rechargeConfig } from '@/types/storedValue'

/** In yuan: the most that a customer pays in at once, and the most that the store adds. */
export const maxAmount = 99999

/** The merchant's own rules, in the order in which they were written. */
export const useRules = () => useRows<rechargeConfig>(() => storeService('recharge-config/getRechargeConfigList'))

/** A copy, the smallest first. */
export const bySize = (rules: readonly rechargeConfig[] | null | undefined) =>
  [...listOf(rules)].sort((a, b) => Number(a.rechargeAmount) - Number(b.rechargeAmount))

/** A rule as it is saved, with what the gift comes to as a discount. */
export const toRule = ({ rechargeAmount, giveAmount }: rechargeConfig): rechargeConfig =>
  $oFN.Tools.rechargeGiveToDiscountAmount(giveAmount || 0, rechargeAmount)
