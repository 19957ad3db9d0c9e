/*
 * Plays group buying for three sales programmes, in which members buy a goods together and demo
 * strangers take seats too. A pre-order carries the chosen activity, size and team in its
 * `extendInfo`; once the order stands at 拼团中, `follow` gives the payer a seat through `sit`. The
 * same pass first lets strangers in with `fill`, and at the end settles teams that are full or out
 * of time with `end`. They all work on `records.teams`, where a team is over as soon as it has
 * `winners`, even an empty list.
 */
import type { openTeam, skuStock } from '@/types/goods'
import type { orderItem, teamData, teamMember } from '@/types/order'
import { addPreOrder } from '../checkout/preOrder'
import { dayStart, timeText } from '../clock'
import { earn } from '../income/commissions'
import { lineOf } from '../orders/build'
import { closeOrder } from '../orders/close'
import { type DemoProgramme, isTeamProgramme, servicesOf } from '../orders/programmes'
import { type DemoOrder, enter, statusOf } from '../orders/states'
import { photo } from '../pictures/photo'
import type { DemoRecords } from '../records'
import { rowAt } from '../rows'
import { type Area, anyone, type Call, inDomain, type MemberCall, paged, refuse, service, signedIn } from '../service'
import { shownGoods } from './goodsDetail'
import { type TeamActivity, type TeamProgramme, teamPrice } from './teamGoods'

interface Seat {
  member: teamMember
  /** Of members whom the demo plays there is none. */
  orderNo?: string
}

/** Members who buy a goods together. */
export interface DemoTeam {
  /**
   * The id of the order that started the team, or a number from 900,000 up for teams of strangers.
   * Where lots are drawn, its parity also picks the winning seat.
   */
  id: number
  programme: DemoProgramme
  /** The campaign that the goods page shows. */
  activityId: number
  product: orderItem
  size: number
  /** Who has paid, the leader first. */
  seats: Seat[]
  /** In ms. */
  startedAt: number
  endsAt: number
  /** When the next stranger comes, and how many seats they leave free. */
  nextAt: number
  /**
   * Strangers stop at `size - spare` seats. When a member joins a team that is already kept, `sit`
   * sets this to 0, so that strangers may then take the last seat as well.
   */
  spare: number
  /** Whose goods are sent, once the team is over. Nobody's when it failed. */
  winners?: string[]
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

/**
 * Strangers who fill up teams, with the codes F1 to F9. Nine are just enough for a team of ten
 * that has one member in it, and `fill` stops once each of them is seated.
 */
const friends: teamMember[] = (
  [
    ['阿喵', 'girl'],
    ['南风', 'man'],
    ['糖糖妈妈', 'woman'],
    ['老陈', 'person'],
    ['青禾', 'woman'],
    ['小鹿', 'girl'],
    ['北北', 'man'],
    ['桃子', 'woman'],
    ['一颗柠檬', 'person'],
  ] as const
).map(([nickName, thing], index) => ({
  nickName,
  icon: photo(thing, index % 2 ? 'sky' : 'mint', 'face'),
  memberCode: `F${index + 1}`,
}))

/** What members earn with role teams, by the kind of commission. */
export const roleAwards = { invite_award: 1, level_award: 2, total_win_award: 3, success_award: 4 }

/** Why an order of a team is closed. */
const endings = { lost: '未拼中，已退款', failed: '拼团失败，已退款', late: '拼团已满，已退款' }

const hour = 36e5
const pace = 15_000

/** Until a stranger comes, in ms. The last seat is kept longer: there is time to ask a friend. */
const pauseOf = ({ size, seats }: DemoTeam) => (size - seats.length > 1 ? pace : 180_000)

const choiceOf = ({ extendInfo }: DemoOrder): TeamChoice => (extendInfo ? JSON.parse(extendInfo) : {})

/**
 * Goes by member and not by order, so a second order of the same member for one team finds them
 * seated, and `sit` closes it.
 */
const isSeated = ({ seats }: DemoTeam, memberCode?: string) =>
  seats.some(({ member }) => member.memberCode === memberCode)

/** Open to whoever pays next. */
const isOpen = ({ winners, seats, size }: DemoTeam) => !winners && seats.length < size

/** The team of an order. One that isn't paid yet has no seat, and no team of its own. */
export function teamOf({ teams }: Pick<DemoRecords, 'teams'>, order: DemoOrder): DemoTeam {
  // A team is matched by the id in the order's choice or by a seat that the order already has.
  // Without a match the result is a new object that `records.teams` doesn't hold until `start` or
  // `seed` adds it.
  const { activity_id, team_id, people_num = 3 } = choiceOf(order)
  const [product] = (order.orderItemLst ?? []) as [orderItem]
  const startedAt = order.changedAt ?? order.createdAt ?? Date.now()
  return (
    teams.find(({ id, seats }) => id === team_id || seats.some(({ orderNo }) => orderNo === order.orderNo)) ?? {
      id: Number(order.id),
      programme: order.programme,
      activityId: activity_id ?? product?.productId,
      product,
      size: people_num,
      seats: [],
      startedAt,
      endsAt: startedAt + 20 * hour,
      nextAt: startedAt + pace,
      spare: 0,
    }
  )
}

/** Teams of the largest size lack one member, and aren't given long: only a friend who follows the link saves them. */
function start(records: DemoRecords, team: DemoTeam) {
  const activity = records.activities[team.programme as TeamProgramme].find(({ id }) => id === team.activityId)
  // `sizesOf` runs from the smallest size, so the last one is the largest. Strangers then bring a
  // team of 5 to 4 seats, and it gets an hour / 12, which is 5 minutes, in place of 20 hours.
  if (activity && team.size === sizesOf(activity).at(-1)) {
    Object.assign(team, { spare: 1, endsAt: team.startedAt + hour / 12 })
  }
  records.teams.push(team)
}

/** Gives whoever has paid a seat. */
function sit(records: DemoRecords, { memberCode, nickName, icon }: teamMember, order: DemoOrder) {
  const team = teamOf(records, order)
  if (team.seats.some(({ orderNo }) => orderNo === order.orderNo)) return
  if (!isOpen(team) || isSeated(team, memberCode)) {
    // An unpaid order holds no seat, so several can aim for the last one. The first to be seated
    // gets it, and the others are closed here.
    closeOrder(records, memberCode ?? '', order, endings.late)
    return
  }
  if (records.teams.includes(team)) team.spare = 0
  else start(records, team)
  team.seats.push({ member: { memberCode, nickName, icon }, orderNo: order.orderNo })
  // Counted after the new seat is taken. In a team of 3 the leader leaves two seats free, so a
  // stranger comes in 15 seconds; a second member leaves one, which is kept for 180.
  team.nextAt = Date.now() + pauseOf(team)
}

/** Strangers come one after another. */
function fill(team: DemoTeam) {
  // Makes up for the time since the last pass. A team of 5 without a spare seat that started at 0
  // has its first stranger due at 15 s. Looked at after 60 s, it seats those due at 15, 30 and 45
  // s; the next is due at 45 + 180 = 225 s, so one seat stays free. Nobody due after `endsAt` gets
  // in.
  while (team.seats.length < team.size - team.spare && team.nextAt <= Math.min(Date.now(), team.endsAt)) {
    const member = friends.find(({ memberCode }) => !isSeated(team, memberCode))
    if (!member) return
    team.seats.push({ member })
    // Adds to the time that was due and not to the present, or a late pass would seat too few.
    team.nextAt += pauseOf(team)
  }
}

/** Lucky and role teams are drawn lots in: one gets the goods, each time another one. */
const isDrawn = ({ programme }: DemoTeam) => programme !== 'groupBooking'

/** The team is full, or its time is up. Its orders are sent, or their money goes back. */
function end(records: DemoRecords, team: DemoTeam) {
  const isFull = team.seats.length >= team.size
  // Without lots each seat wins. With lots it is the first or the second seat, by the id: team
  // 900,000 goes to its leader and team 900,001 to whoever came next.
  const lucky = team.seats.filter((_, place) => !isDrawn(team) || place === team.id % 2)
  // Set for a failed team too: the empty list marks it as over, so later passes leave it alone.
  team.winners = isFull ? lucky.map(({ member }) => String(member.memberCode)) : []
  for (const { member, orderNo } of team.seats) {
    const memberCode = member.memberCode ?? ''
    const order = records.orders[memberCode]?.find(one => one.orderNo === orderNo)
    if (!order) continue
    if (team.winners.includes(memberCode)) {
      enter(order, statusOf(order.programme, '待发货'), Date.now())
      continue
    }
    closeOrder(records, memberCode, order, isFull ? endings.lost : endings.failed)
    const [line] = order.orderItemLst ?? []
    // The award is for members who lose in a full role team. A failed team brings none, and
    // without an order line there is nothing to book it on.
    if (!isFull || !line || team.programme !== 'groupBookingRole') continue
    const award = {
      programme: 'group-booking-role',
      kind: roleAwards.success_award,
      base: 2,
      ratio: 100,
      state: 3 as const,
    }
    earn(records, { ...award, earner: memberCode, orderNo: order.orderNo, line })
  }
}

/**
 * One pass that brings the teams up to the present. Strangers go first, so those who were due get
 * their seats before newly paid orders do. Teams end last, so one that this pass has filled is
 * settled at once.
 */
function follow(records: DemoRecords) {
  for (const team of records.teams) if (!team.winners) fill(team)
  for (const { member } of records.accounts) {
    for (const order of records.orders[member.memberCode] ?? []) {
      if (order.orderFlow.stateDesc === '拼团中') sit(records, member, order)
    }
  }
  for (const team of records.teams) {
    if (!team.winners && (!isOpen(team) || team.endsAt <= Date.now())) end(records, team)
  }
}

/** The teams of the first demo member's orders. Those that still form wait for a friend. */
function seed(records: DemoRecords) {
  const { member } = rowAt(records.accounts, 0)
  const { memberCode, nickName, icon } = member
  for (const order of records.orders[memberCode] ?? []) {
    const { stateDesc } = order.orderFlow
    if (!isTeamProgramme(order.programme) || stateDesc === '待支付') continue
    const team = teamOf(records, order)
    // Goods that were sent back had been won.
    const isClosed = stateDesc === '已取消' && !order.closeReason
    // What a cancelled order without a reason means depends on its programme: with lots the member
    // lost the draw, in group booking the team never filled up.
    const hasFailed = isClosed && !isDrawn(team)
    const others = friends.slice(0, hasFailed || stateDesc === '拼团中' ? 1 : team.size - 1)
    team.seats = [
      { member: { memberCode, nickName, icon }, orderNo: order.orderNo },
      ...others.map(one => ({ member: one })),
    ]
    // Counted from now and not from the order, so the team of an old order still has its time
    // ahead when the demo opens.
    if (stateDesc === '拼团中') Object.assign(team, { spare: 1, endsAt: Date.now() + 20 * hour })
    else if (hasFailed) team.winners = []
    else team.winners = [String((isClosed ? others[0] : member)?.memberCode)]
    if (isClosed) {
      const paymentTimeStr = timeText(Number(order.createdAt) + 6e4)
      const closeReason = hasFailed ? endings.failed : endings.lost
      Object.assign(order, { payTypeStr: '微信支付', paymentTimeStr, closeReason })
    }
    records.teams.push(team)
  }
}

export const ownTeams = ({ teams }: DemoRecords, memberCode: string, programme: DemoProgramme) =>
  teams
    .filter(team => team.programme === programme && isSeated(team, memberCode))
    .toSorted((one, other) => other.startedAt - one.startedAt)

/** What came of the team, for one of its members if it was drawn lots in. */
export function resultOf(team: DemoTeam, memberCode?: string) {
  // Missing `winners` mean that the team still forms, an empty list that it failed. Both hold for
  // members and outsiders alike, so they come before the question of who won.
  if (!team.winners) return '拼团中'
  if (!team.winners.length) return '拼团失败'
  if (!isDrawn(team) || !isSeated(team, memberCode)) return '拼团成功'
  return team.winners.includes(String(memberCode)) ? '拼中' : '未拼中'
}

/**
 * Sends the size as `layer` and as `level_sku`, and the activity's id under two names, whatever
 * the programme. The time left is in whole seconds, and 0 once the team is over.
 */
export function shownTeam(team: DemoTeam): teamData {
  const { id, activityId, size, seats, winners, endsAt } = team
  return {
    id,
    activity_id: activityId,
    active_id: activityId,
    layer: { people_num: size },
    level_sku: { member_number: size },
    member: seats.map(({ member }, index) => ({ id: index + 1, member })),
    join_member: seats.map(({ member }, index) => ({
      is_leader: index ? 0 : 1,
      member,
      // The app names what came of it for 3 alone.
      status: winners?.length ? 3 : 1,
      status_message: resultOf(team, member.memberCode),
    })),
    remain_time: winners ? 0 : Math.max(0, Math.floor((endsAt - Date.now()) / 1000)),
    status_message: resultOf(team),
  }
}

/**
 * An activity has `layer` or `level`, with the smallest size first. The order matters: `skusFor`
 * turns a place in this list into a price, and `start` takes the last as the largest.
 */
const sizesOf = ({ layer, level }: TeamActivity) => [
  ...(layer ?? []).map(({ people_num }) => people_num),
  ...(level ?? []).map(({ member_number }) => member_number),
]

/** The variants of a goods for a team of this size. */
function skusFor(programme: TeamProgramme, activity: TeamActivity, size: number): skuStock[] {
  // With sizes 2, 3 and 5, a team of 3 has place 1, and a sale price of 100 becomes 100 × 0.77 =
  // 77. The size itself goes out as `layer_id` or `level_id`, and `preOrderOf` reads it back from
  // there.
  const place = sizesOf(activity).indexOf(size)
  return activity.product.skuStockLst.map(sku => ({
    ...sku,
    activityPrice: teamPrice(sku.salePrice, place),
    active_id: activity.id,
    [programme === 'groupBooking' ? 'layer_id' : 'level_id']: size,
  }))
}

const activityOf = ({ records }: Call, programme: TeamProgramme, id: unknown) =>
  records.activities[programme].find(one => String(one.id) === String(id)) ?? refuse('活动不存在或已结束')

function shownActivity(call: Call, programme: TeamProgramme, activity: TeamActivity) {
  const { product } = activity
  const sizes = sizesOf(activity)
  const end = dayStart() + 24 * hour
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

/** A team of strangers that lacks one more. */
function strangers(programme: TeamProgramme, activity: TeamActivity, from: number): DemoTeam[] {
  // Each activity gets five teams, started 0 to 40 minutes ago, which take the sizes in turn: 2, 3
  // and 5 give teams of 2, 3, 5, 2 and 3. Further strangers come after a minute, but not to a team
  // of 2, where the leader already has the one seat that `spare` leaves them.
  const sizes = sizesOf(activity)
  return friends.slice(0, 5).map((leader, at) => {
    const startedAt = Date.now() - at * 6e5
    return {
      id: from + at,
      programme,
      activityId: activity.id,
      product: lineOf({ goods: activity.product, buyNum: 1 }, from + at),
      size: sizes[at % sizes.length] ?? 3,
      seats: [{ member: leader }],
      startedAt,
      endsAt: startedAt + 20 * hour,
      nextAt: Date.now() + 4 * pace,
      spare: 1,
    }
  })
}

function openTeams({ records, visitor }: Call, programme: TeamProgramme, activityId: unknown, size?: unknown) {
  return records.teams
    .filter(team => team.programme === programme && String(team.activityId) === String(activityId))
    .filter(team => isOpen(team) && !isSeated(team, visitor?.member.memberCode))
    .filter(team => !size || String(team.size) === String(size))
    .map(
      (team): openTeam => ({
        id: team.id,
        leader: team.seats[0]?.member,
        need_number: team.size - team.seats.length,
        ...(programme === 'groupBooking'
          ? { layer: { people_num: team.size } }
          : { level: { member_number: team.size } }),
      }),
    )
}

interface TeamOrder {
  active_id: unknown
  product_sku_id: unknown
  buy_num: unknown
  /**
   * Holds the size of the team and not an id, as `level_id` does in the other programmes.
   */
  layer_id?: unknown
  level_id?: unknown
  team_id?: unknown
}

/**
 * Checks a wish to start or join a team and returns the key of its pre-order. This holds no seat:
 * `sit` looks again at whether the team is open once the order is paid.
 */
function preOrderOf(call: MemberCall, programme: TeamProgramme, sent: TeamOrder) {
  const activity = activityOf(call, programme, sent.active_id)
  const size = Number(sent.layer_id ?? sent.level_id)
  // Whether `team_id` was sent at all tells joining from starting, so an id that matches no team
  // is refused and doesn't start a new one.
  const team = sent.team_id === undefined ? undefined : call.records.teams.find(({ id }) => id === Number(sent.team_id))
  if (sent.team_id !== undefined) {
    if (!team || !isOpen(team) || team.size !== size) refuse('该拼团已结束，请选择其他拼团')
    if (isSeated(team, call.member.memberCode)) refuse('您已参加该拼团，快邀请好友吧')
  }

  const sku = skusFor(programme, activity, size).find(({ id }) => id === Number(sent.product_sku_id))
  const buyNum = Number(sent.buy_num)
  if (!sku || !(buyNum > 0) || buyNum > sku.stock) refuse('库存不足')
  const choice: TeamChoice = { activity_id: activity.id, people_num: size, ...(team && { team_id: team.id }) }
  const line = { goods: activity.product, sku: { ...sku, salePrice: sku.activityPrice ?? sku.salePrice }, buyNum }
  return addPreOrder(call, programme, [line], { extendInfo: JSON.stringify(choice) })
}

export const area: Area = {
  records({ activities }) {
    const all = Object.entries(activities) as [TeamProgramme, TeamActivity[]][]
    // The ids are spaced so that they don't meet: the third activity of the second programme gets
    // 900,000 + 1,000 + 20 = 901,020 up to 901,024. That leaves room for 10 teams an activity and
    // 100 activities a programme.
    const teams = all.flatMap(([programme, list], place) =>
      list.flatMap((activity, at) => strangers(programme, activity, 900_000 + place * 1000 + at * 10)),
    )
    return { teams }
  },
  seed,
  follow,
  services: (['groupBooking', 'lucklyBuying', 'groupBookingRole'] as const).flatMap(programme => {
    const { domain, list } = servicesOf(programme)
    return inDomain(domain, [
      service(list.replace('pageOrder', 'teamDetail'), anyone, ({ records }, { team_id }: { team_id: string }) => {
        const team = records.teams.find(({ id }) => String(id) === team_id) ?? refuse('拼团不存在或已结束')
        return { ...shownTeam(team), product: team.product }
      }),
      service(list.replace('pageOrder', 'memberActiveGood'), anyone, (call, { active_id }: Partial<TeamOrder>) =>
        shownActivity(call, programme, activityOf(call, programme, active_id)),
      ),
      service(
        list.replace('pageOrder', 'memberTeamPage'),
        anyone,
        // The page that is asked for stands in the body here.
        (call, { active_id, group_number, ...query }: { active_id?: unknown; group_number?: unknown }) =>
          paged(openTeams(call, programme, active_id, group_number), { query }),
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
              // Ids start at 300, 400 and 500 by programme, so one id names one activity across
              // them while no programme has more than 100 goods.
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
