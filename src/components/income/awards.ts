import { type Services, servicesAt } from '@/libs/http/services'
import type { AppPath } from '@/types/link'

/** A programme that names its awards itself. */
export interface AwardProgramme {
  code: string
  service: Services
  /** What its awards are by place: the values of `award_type`. */
  kinds: readonly number[]
  /** The member's team there. */
  team: AppPath
  /** It names the totals, too, and tells of the team's performance; the others have theirs and remarks. */
  isChain?: boolean
  /** Its team list tells how far below the member somebody is. */
  hasLayers?: boolean
}

export const bossBonus: AwardProgramme = {
  code: 'boss-bonus',
  service: servicesAt('BOSS_BONUS_DOMAIN', 'plugin/boss-bonus/api/mine/'),
  kinds: [0, 1, 2, -1],
  team: '/packIncome/boss-bonus/team/index',
}
export const chainMove: AwardProgramme = {
  code: 'chain-move',
  service: servicesAt('CHAIN_MOVE_DOMAIN', 'plugin/chain-move/api/mine/'),
  kinds: [0, 1, 2, 3, 4],
  team: '/packIncome/chain-move/team/index',
  isChain: true,
}
export const chainMoveQ: AwardProgramme = {
  code: 'chain-move-q',
  service: servicesAt('CHAIN_MOVE_Q_DOMAIN', 'plugin/chain-move-q/api/mine/'),
  kinds: [0, 1, 2, -1],
  team: '/packIncome/chain-move-q/team/index',
  hasLayers: true,
}
