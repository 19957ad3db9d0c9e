import { computed } from 'vue'
import { assetText } from '@/components/wallet/assetText'
import { servicesAt } from '@/libs/http/services'
import { lostOf, useRecord } from '@/libs/mixins/record'
import { sumText } from '@/libs/utils/sumText'
import { listOf, textOf } from '@/libs/utils/values'
import type { gameActivity, gameReward } from '@/types/game'

/** The services of each game. The platform knows which activity runs. */
export const games = {
  'scratch-card': servicesAt('SCRATCH_CARD_DOMAIN', 'plugin/scratch-card/api/'),
  sudoku: servicesAt('SUDOKU_DOMAIN', 'plugin/sudoku/api/'),
  'every-sign-in': servicesAt('EVERY_SIGN_IN_DOMAIN', 'plugin/every-sign-in/api/'),
}
export type GameCode = keyof typeof games

/** The activity that runs, and how the member stands in it. */
export function useGame<Activity extends gameActivity, Status>(code: GameCode) {
  const activity = useRecord<Activity>(() => games[code]('activity/index', undefined, { isErrorAlert: false }))
  const status = useRecord<Status>(() => games[code]('activity/status'))
  const [isLost, isStatusLost] = [lostOf(activity), lostOf(status)]

  /** Why there is nothing to play; undefined while nobody knows. */
  const reason = computed(() => {
    if (activity.value && status.value) return undefined
    if (isLost.value || isStatusLost.value) return undefined
    const refusal = activity.refusal.value ?? status.refusal.value
    if (refusal) return refusal._failType === 'NotLogin' ? undefined : refusal.message || refusal._failMessage
    return activity.value === null || status.value === null ? '活动还没有开始' : undefined
  })

  return {
    code,
    activity,
    status,
    reason,
    isThere: computed(() => Boolean(activity.value && status.value)),
    /** Answers whether both are up to date. */
    load: async () => (await activity.load()) && status.load(),
  }
}

function partsOf({ balance, integrals, coupons }: gameReward) {
  return [
    ...(Number(balance) > 0 ? [`余额${sumText(balance)}`] : []),
    ...listOf(integrals).map(
      ({ integral_id, integral_name, number }) => `${textOf(integral_name)}${assetText(integral_id, number)}个`,
    ),
    ...listOf(coupons).map(({ coupon_name, number = '' }) => `${textOf(coupon_name)}${number}张`),
  ]
}

/** What a prize or a day's sign-in brings. */
export const rewardText = (reward: gameReward) => `获得 ${partsOf(reward).join('、')}`

/** Some prizes are only a kind word. */
export const isWorth = (reward: gameReward) => partsOf(reward).length > 0
