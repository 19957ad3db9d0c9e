import type { orderItem, teamData, teamMember } from '@/types/order'
import { type DemoProgramme, isTeamProgramme, servicesOf } from '../orders/programmes'
import type { DemoOrder } from '../orders/states'
import { photo } from '../pictures/photo'
import type { DemoRecords } from '../records'
import { type Area, anyone, inDomain, refuse, service } from '../service'

/** Members who buy a goods together. */
export interface DemoTeam {
  id: number
  programme: DemoProgramme
  /** The campaign that the goods page shows. */
  activityId: number
  product: orderItem
  size: number
  /** The leader first. */
  joined: teamMember[]
  /** In ms. */
  endsAt: number
}

declare module '../records' {
  interface DemoRecords {
    teams: DemoTeam[]
  }
}

/** What a pre-order of a team programme hands to its order, as its `extendInfo`. */
export interface TeamChoice {
  activity_id?: number
  /** The team to join; left out, the order starts one. */
  team_id?: number
  people_num?: number
}

const friends: teamMember[] = (
  [
    ['阿喵', 'girl'],
    ['南风', 'man'],
    ['糖糖妈妈', 'woman'],
    ['老陈', 'person'],
    ['青禾', 'woman'],
  ] as const
).map(([nickName, thing], index) => ({
  nickName,
  icon: photo(thing, index % 2 ? 'sky' : 'mint', 'face'),
  memberCode: `F${index + 1}`,
}))

const choiceOf = ({ extendInfo }: DemoOrder): TeamChoice => (extendInfo ? JSON.parse(extendInfo) : {})

/** The team of an order, with its buyer. */
export function teamOf(records: Pick<DemoRecords, 'teams'>, member: teamMember, order: DemoOrder): DemoTeam {
  const { activity_id, team_id = Number(order.id), people_num = 3 } = choiceOf(order)
  const [product] = (order.orderItemLst ?? []) as [orderItem]
  let team = records.teams.find(({ id }) => id === team_id)
  if (!team) {
    const activityId = activity_id ?? product.productId
    const endsAt = Date.now() + 20 * 36e5
    team = { id: team_id, programme: order.programme, activityId, product, size: people_num, joined: [], endsAt }
    records.teams.push(team)
  }
  const { memberCode, nickName, icon } = member
  if (!team.joined.some(one => one.memberCode === memberCode)) team.joined.push({ memberCode, nickName, icon })
  return team
}

/** Friends come one after another once an order of the team is paid; all have come when it is being sent. */
function friendsOf({ orders }: DemoRecords, { id, size, joined }: DemoTeam) {
  const free = size - joined.length
  const own = Object.values(orders)
    .flat()
    .filter(order => isTeamProgramme(order.programme) && (choiceOf(order).team_id ?? Number(order.id)) === id)
  const isIn = (...states: string[]) => own.find(({ orderFlow }) => states.includes(orderFlow.stateDesc))
  if (isIn('待发货', '待收货', '待评价', '已完成')) return friends.slice(0, free)
  const forming = isIn('拼团中')
  if (!forming) return []
  const came = forming.changedAt ? Math.floor((Date.now() - forming.changedAt) / 15_000) : 1
  return friends.slice(0, Math.min(free, came))
}

export function shownTeam(records: DemoRecords, team: DemoTeam): teamData {
  const members = [...team.joined, ...friendsOf(records, team)]
  const isFull = members.length >= team.size
  const left = Math.floor((team.endsAt - Date.now()) / 1000)
  return {
    id: team.id,
    activity_id: team.activityId,
    active_id: team.activityId,
    layer: { people_num: team.size },
    level_sku: { member_number: team.size },
    member: members.map((member, index) => ({ id: index + 1, member })),
    join_member: members.map((member, index) => ({ is_leader: index ? 0 : 1, member, status: 1, status_message: '' })),
    remain_time: Math.max(0, left),
    status_message: isFull ? '拼团成功' : '拼团中',
  }
}

export const area: Area = {
  records({ orders, accounts }) {
    const records = { teams: [] }
    for (const { member } of accounts) {
      const own = orders[member.memberCode] ?? []
      for (const order of own) if (isTeamProgramme(order.programme)) teamOf(records, member, order)
    }
    return records
  },
  services: (['groupBooking', 'lucklyBuying', 'groupBookingRole'] as const).flatMap(programme => {
    const { domain, list } = servicesOf(programme)
    return inDomain(domain, [
      service(list.replace('pageOrder', 'teamDetail'), anyone, ({ records }, { team_id }: { team_id: string }) => {
        const team = records.teams.find(({ id }) => String(id) === team_id) ?? refuse('拼团不存在或已结束')
        return { ...shownTeam(records, team), product: team.product }
      }),
    ])
  }),
}
