import { isUnanswered, type Refusal } from '@/libs/mixins/request'
import { listOf, textOf } from '@/libs/utils/values'
import type { lotteryActivity, lotteryPlayResult, lotteryPrize, lotteryStatus } from '@/types/game'
import { type GameCode, isWorth, useGame } from './game'

/** What a play came to. */
export interface Draw {
  text: string
  /** If it is known, and more than a kind word. */
  prize?: lotteryPrize
}

export function useLottery(code: GameCode) {
  const game = useGame<lotteryActivity, lotteryStatus>(code)
  const { activity, load } = game
  const chances = () => Number(activity.value?.usable_number)

  /** Scratch cards name the prize in their text alone. */
  function prizeOf({ title, local }: lotteryPlayResult) {
    const rules = listOf(activity.value?.rules)
    if (local !== undefined) return rules[Number(local) - 1]
    const named = rules.filter(({ award }) => award && textOf(title).includes(award))
    return named.sort((a, b) => String(b.award).length - String(a.award).length)[0]
  }

  function drawOf(result: lotteryPlayResult | null | undefined): Draw {
    const prize = result ? prizeOf(result) : undefined
    return {
      text: result?.title || prize?.award || '请在“我的记录”中查看结果',
      prize: prize && isWorth(prize) ? prize : undefined,
    }
  }

  return {
    ...game,
    chances,
    drawOf,

    /** The words for a play that came to nothing. Without an answer the chances that are left tell whether it counted. */
    async failureOf(answer: Refusal, before: number): Promise<string> {
      if (!isUnanswered(answer)) return answer.message || answer._failMessage || ''
      const isRead = await load()
      if (isRead && chances() === before) return '网络不正常，本次没有扣除参与次数，请再试一次'
      if (isRead && chances() < before) return '网络不正常，没有收到结果。本次参与已计入，请在“我的记录”中查看'
      return '网络不正常，没有收到结果。请稍后在“我的记录”中查看'
    },
  }
}

export type Lottery = ReturnType<typeof useLottery>
