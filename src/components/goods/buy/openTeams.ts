import type { openTeam } from '@/types/goods'
import type { TeamSale } from '../saleProgramme'

export const sizeOf = ({ layer, level }: openTeam) => layer?.people_num ?? level?.member_number ?? ''

/** The teams of an activity that can be joined, of one size or of all. Guests may look at them. */
export const openTeamsRequest = ({ service }: TeamSale, active_id: number | string, group_number?: number | string) =>
  service(
    'memberTeamPage',
    { active_id, pageNum: 1, pageSize: 100, ...(group_number && { group_number }) },
    { isToken: false },
  )
