import type { requestOptions } from '@/libs/http/types'
import type { DomainKey } from '@/libs/tools/global/domain'
import type { AppPath } from '@/types/link'

/** A programme that names its awards itself. */
export interface AwardProgramme {
  code: string
  domain: DomainKey
  /** What its awards are by place: the values of `award_type`. */
  kinds: readonly number[]
  /** The member's team there. */
  team: AppPath
  /** It names the totals, too, and tells of the team's performance; the others have theirs and remarks. */
  isChain?: boolean
}

export const bossBonus: AwardProgramme = {
  code: 'boss-bonus',
  domain: 'BOSS_BONUS_DOMAIN',
  kinds: [0, 1, 2, -1],
  team: '/packIncome/boss-bonus/team/index',
}
export const chainMove: AwardProgramme = {
  code: 'chain-move',
  domain: 'CHAIN_MOVE_DOMAIN',
  kinds: [0, 1, 2, 3, 4],
  team: '/packIncome/chain-move/team/index',
  isChain: true,
}
export const chainMoveQ: AwardProgramme = {
  code: 'chain-move-q',
  domain: 'CHAIN_MOVE_Q_DOMAIN',
  kinds: [0, 1, 2, -1],
  team: '/packIncome/chain-move-q/team/index',
}

export const awardService = ({ code, domain }: AwardProgramme, service: string, data?: object): requestOptions => ({
  domain,
  url: `plugin/${code}/api/mine/${service}`,
  data,
})
