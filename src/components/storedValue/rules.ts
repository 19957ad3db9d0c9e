import { storeService } from '@/components/store/services'
import { $oFN } from '@/libs/facade'
import { useRecord } from '@/libs/mixins/record'
import { isSum } from '@/libs/utils/sumText'
import { listOf } from '@/libs/utils/values'
import type { rechargeConfig } from '@/types/storedValue'

/** In yuan: the most that a customer pays in at once, and the most that the store adds. */
export const maxAmount = 99999

/** Nobody pays in by a rule whose amounts can't be read. */
const readable = (rules: readonly rechargeConfig[] | null | undefined) =>
  listOf(rules).filter(({ rechargeAmount, giveAmount }) => isSum(rechargeAmount) && isSum(giveAmount || 0))

/** The merchant's own rules, in the order in which they were written. */
export const useRules = () =>
  useRecord<rechargeConfig[]>(() => storeService('recharge-config/getRechargeConfigList'), { read: readable })

/** A copy, the smallest first. */
export const bySize = (rules: readonly rechargeConfig[] | null | undefined) =>
  readable(rules).sort((a, b) => Number(a.rechargeAmount) - Number(b.rechargeAmount))

/** A rule as it is saved, with what the gift comes to as a discount. */
export const toRule = ({ rechargeAmount, giveAmount }: rechargeConfig): rechargeConfig =>
  $oFN.Tools.rechargeGiveToDiscountAmount(giveAmount || 0, rechargeAmount)
