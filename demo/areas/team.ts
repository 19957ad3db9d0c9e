import type { openTeam, skuStock } from '@/types/goods'
import type { orderItem, teamData, teamMember } from '@/types/order'
import { addPreOrder } from '../checkout/preOrder'
import { lineOf } from '../orders/build'
import { type DemoProgramme, isTeamProgramme, servicesOf } from '../orders/programmes'
import type { DemoOrder } from '../orders/states'
import { photo } from '../pictures/photo'
import type { DemoRecords } from '../records'
import { type Area, anyone, type Call, inDomain, type MemberCall, refuse, service, signedIn } from '../service'
import { shownGoods } from './goodsDetail'
import { exact } from './ledger'
import type { TeamActivity, TeamProgramme } from './teamGoods'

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

export const ownTeams = ({ teams }: DemoRecords, memberCode: string, programme: DemoProgramme) =>
  teams.filter(team => team.programme === programme && team.joined.some(one => one.memberCode === memberCode))

/** Friends come one after another once an order of the team is paid; all have come when it is being sent. */
function friendsOf({ orders }: DemoRecords, { id, size, joined }: DemoTeam) {
  const free = size - joined.length
  const own = Object.values(orders)
    .flat()
    .filter(order => isTeamProgramme(order.programme) && (choiceOf(order).team_id ?? Number(order.id)) === id)
  const isIn = (...states: string[]) => own.find(({ orderFlow }) => states.includes(orderFlow.stateDesc))
  const others = friends.filter(({ memberCode }) => !joined.some(one => one.memberCode === memberCode))
  if (isIn('待发货', '待收货', '待评价', '已完成')) return others.slice(0, free)
  const forming = isIn('拼团中')
  if (!forming) return []
  const came = forming.changedAt ? Math.floor((Date.now() - forming.changedAt) / 15_000) : 1
  return others.slice(0, Math.min(free, came))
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

const sizesOf = ({ layer, level }: TeamActivity) => [
  ...(layer ?? []).map(({ people_num }) => people_num),
  ...(level ?? []).map(({ member_number }) => member_number),
]

/** The variants of a goods for a team of this size: the bigger, the cheaper. */
function skusFor(programme: TeamProgramme, { id, product, ...activity }: TeamActivity, size: number): skuStock[] {
  const place = sizesOf({ id, product, ...activity }).indexOf(size)
  const share = product.activityPrice / product.salePrice - place * 0.03
  return product.skuStockLst.map(sku => ({
    ...sku,
    activityPrice: exact(Math.round(sku.salePrice * share * 10) / 10),
    active_id: id,
    [programme === 'groupBooking' ? 'layer_id' : 'level_id']: size,
  }))
}

const activityOf = ({ records }: Call, programme: TeamProgramme, id: unknown) =>
  records.activities[programme].find(one => String(one.id) === String(id)) ?? refuse('活动不存在或已结束')

function shownActivity(call: Call, programme: TeamProgramme, activity: TeamActivity) {
  const { product } = activity
  const sizes = sizesOf(activity)
  const end = new Date().setHours(24, 0, 0, 0)
  return {
    productName: product.productName,
    decorationId: product.decorationId,
    product: {
      ...shownGoods(call, product),
      skuStockLst: Object.fromEntries(sizes.map(size => [size, skusFor(programme, activity, size)])),
      order_sales: Math.ceil(product.orderSales / 9),
      can_visit: 1,
      can_start: 1,
      status_message: '',
    },
    [programme === 'groupBooking' ? 'activity' : 'active']: {
      status: 1,
      activityPrice: product.activityPrice,
      remain_time: Math.floor((end - Date.now()) / 1000),
    },
  }
}

/** Teams of strangers, which one more joins every minute until one is missing. */
function strangers(programme: TeamProgramme, activity: TeamActivity, from: number): DemoTeam[] {
  const sizes = sizesOf(activity)
  return friends.map((_, at) => ({
    id: from + at,
    programme,
    activityId: activity.id,
    product: lineOf({ goods: activity.product, buyNum: 1 }, from + at),
    size: sizes[at % sizes.length] ?? 3,
    joined: [friends[at] as teamMember],
    endsAt: Date.now() + 20 * 36e5,
  }))
}

function openTeams({ records, visitor }: Call, programme: TeamProgramme, activityId: unknown, size?: unknown) {
  const own = visitor?.member.memberCode
  return records.teams.flatMap((team): openTeam[] => {
    const { joined, endsAt } = team
    const isWanted = team.programme === programme && String(team.activityId) === String(activityId)
    const isOpen = endsAt > Date.now() && joined.length < team.size && joined.every(one => one.memberCode !== own)
    if (!isWanted || !isOpen || (size && String(team.size) !== String(size))) return []

    const came = Math.floor((20 * 36e5 - (endsAt - Date.now())) / 60_000)
    const need_number = Math.max(1, team.size - joined.length - came)
    const [leader] = joined
    return [
      {
        id: team.id,
        leader,
        need_number,
        ...(programme === 'groupBooking'
          ? { layer: { people_num: team.size } }
          : { level: { member_number: team.size } }),
      },
    ]
  })
}

interface TeamOrder {
  active_id: unknown
  product_sku_id: unknown
  buy_num: unknown
  layer_id?: unknown
  level_id?: unknown
  team_id?: unknown
}

function preOrderOf(call: MemberCall, programme: TeamProgramme, sent: TeamOrder) {
  const activity = activityOf(call, programme, sent.active_id)
  const size = Number(sent.layer_id ?? sent.level_id)
  const team = sent.team_id === undefined ? undefined : call.records.teams.find(({ id }) => id === Number(sent.team_id))
  if (sent.team_id !== undefined && team?.size !== size) refuse('该拼团已结束，请选择其他拼团')

  const sku = skusFor(programme, activity, size).find(({ id }) => id === Number(sent.product_sku_id))
  const buyNum = Number(sent.buy_num)
  if (!sku || !(buyNum > 0) || buyNum > sku.stock) refuse('库存不足')
  const choice: TeamChoice = { activity_id: activity.id, people_num: size, ...(team && { team_id: team.id }) }
  const line = { goods: activity.product, sku: { ...sku, salePrice: sku.activityPrice ?? sku.salePrice }, buyNum }
  return addPreOrder(call, programme, [line], { extendInfo: JSON.stringify(choice) })
}

export const area: Area = {
  records({ orders, accounts, activities }) {
    const all = Object.entries(activities) as [TeamProgramme, TeamActivity[]][]
    const open = all.flatMap(([programme, list], place) =>
      list.flatMap((activity, at) => strangers(programme, activity, 9000 + place * 100 + at * 10)),
    )
    const records = { teams: open }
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
      service(list.replace('pageOrder', 'memberActiveGood'), anyone, (call, { active_id }: Partial<TeamOrder>) =>
        shownActivity(call, programme, activityOf(call, programme, active_id)),
      ),
      service(
        list.replace('pageOrder', 'memberTeamPage'),
        anyone,
        (call, { active_id, group_number }: { active_id?: unknown; group_number?: unknown }) => {
          const teams = openTeams(call, programme, active_id, group_number)
          return { list: teams, total: teams.length, totalPage: 1 }
        },
      ),
      ...['startGroupBuying', 'joinGroupBuying'].map(path =>
        service(list.replace('pageOrder', path), signedIn, (call, sent: TeamOrder) => {
          const key = preOrderOf(call, programme, sent)
          return programme === 'groupBooking' ? { confirmOrderKey: key } : { confirmCode: key }
        }),
      ),
      ...(programme === 'groupBookingRole'
        ? []
        : [
            service(list.replace('pageOrder', 'getPoster'), signedIn, (call, { active_id }: Partial<TeamOrder>) => {
              // Posters of role teams are asked for here too.
              const all = Object.values(call.records.activities).flat()
              const { product, lowest_price } = all.find(({ id }) => id === Number(active_id)) ?? refuse('活动不存在')
              const { platform } = call.records
              return {
                poster: {
                  albumUrl: product.albumUrl,
                  productName: product.productName,
                  salePrice: product.salePrice,
                  platformLogo: platform.logoImg,
                  platformName: platform.name,
                  memberIcon: call.member.icon,
                  nickName: call.member.nickName,
                },
                active: { lowest_price: lowest_price.active_price, die_time: '今晚 24:00' },
              }
            }),
          ]),
    ])
  }),
}
