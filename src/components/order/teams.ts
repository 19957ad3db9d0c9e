import { $vFN } from '@/libs/facade'
import { readJson } from '@/libs/json'
import type { shareOverride } from '@/libs/tools/global/share'
import { countNumber_sub } from '@/libs/utils'
import type { orderData, orderItem, teamData } from '@/types/order'

/** Where a team programme keeps what the others keep elsewhere in the team's record. */
export interface TeamProgramme {
  /** Members of a full team. */
  size(team?: teamData): number | undefined
  joined(team: teamData): readonly unknown[] | undefined
  /** The campaign, which the goods page is opened with. */
  activity(team?: teamData): number | string | undefined
}

const byLevel: TeamProgramme = {
  size: team => team?.level_sku?.member_number,
  joined: team => team.join_member,
  activity: team => team?.active_id,
}

export const teamProgrammes = {
  groupBooking: {
    size: team => team?.layer?.people_num,
    joined: team => team.member,
    activity: team => team?.activity_id,
  },
  lucklyBuying: byLevel,
  groupBookingRole: byLevel,
} satisfies Record<string, TeamProgramme>

export type TeamProgrammeKey = keyof typeof teamProgrammes

export const seatsLeft = ({ size, joined }: TeamProgramme, team: teamData) =>
  Number(countNumber_sub(size(team) ?? 0, joined(team)?.length ?? 0)) || 0

/** The campaign that an order was placed in. */
export const activityOf = ({ extendInfo }: orderData) => readJson<{ activity_id?: number }>(extendInfo)?.activity_id

/** What members of a team send to their friends: its goods, and the way into the team. */
export async function teamShare(
  type: TeamProgrammeKey,
  { id }: teamData,
  goods?: Partial<Pick<orderItem, 'productName' | 'subTitle' | 'albumUrl'>>,
): Promise<shareOverride> {
  const link = await $vFN.Tools.getShareUrl({ path: `/packOrder/${type}/invitation/index`, query: { id } })
  return { title: goods?.productName, desc: goods?.subTitle, imageUrl: goods?.albumUrl, link }
}
