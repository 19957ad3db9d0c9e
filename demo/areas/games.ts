/*
 * Runs two prize games, each described by one entry of a table and served by the same code. A play
 * checks the chances of the day and the points, takes the cost and picks the prize from a fixed
 * sequence by the number of plays so far, not at random. The prize is booked as points, money or a
 * coupon and noted in the member's award record. Seeded history goes through the same draw but
 * leaves no plays behind.
 */
import type { memberCoupon } from '@/types/coupon'
import type { awardRecord, lotteryActivity, lotteryPrize } from '@/types/game'
import { daysAgo, dayText, seconds } from '../clock'
import { type BannerName, banner } from '../pictures/banner'
import { photo } from '../pictures/photo'
import type { Thing } from '../pictures/things'
import type { DemoRecords } from '../records'
import { rowAt, rowsOf } from '../rows'
import { type Area, inBase, inDomain, type MemberCall, paged, refuse } from '../service'
import { giveCoupon } from './coupon'
import { book, held } from './ledger'

/** What a game brings, down to a kind word. */
export interface Gift {
  points?: number
  money?: number
  coupon?: Pick<memberCoupon, 'couponName' | 'couponType' | 'discountAmount' | 'useOrderAmount' | 'useRuleNote'>
}

declare module '../records' {
  interface DemoRecords {
    /** When members have played, in ms, by game and member code. */
    plays: Record<string, number[]>
    /** What games have brought, newest first, by game and member code. */
    gameAwards: Record<string, awardRecord[]>
  }
}

/**
 * Each member has a list of their own for each game, under a key such as `sudoku/M10001`. Callers
 * push and unshift into the result, so it has to be the stored list and not a copy.
 */
const ownOf = <Row>(lists: Record<string, Row[]>, game: string, memberCode: string) =>
  rowsOf(lists, `${game}/${memberCode}`)

export const awardsOf = ({ gameAwards }: DemoRecords, game: string, memberCode: string) =>
  ownOf(gameAwards, game, memberCode)

/** As the app reads what a prize consists of. */
export const rewardOf = ({ points, money = 0, coupon }: Gift) => ({
  balance: money,
  integrals: points ? [{ integral_id: 1, integral_name: '积分', number: points }] : [],
  coupons: coupon ? [{ coupon_name: coupon.couponName, number: 1 }] : [],
})

/** Puts it where it belongs, and into the game's own record. */
export function award(
  records: DemoRecords,
  game: string,
  title: string,
  memberCode: string,
  { points, money, coupon }: Gift,
  createdTime = seconds(),
) {
  // Each part of a gift is booked and noted by itself: points with a coupon make two entries, and
  // a kind word makes none. The entries have type 1 for money, 2 for points and 3 for a coupon.
  const won = awardsOf(records, game, memberCode)
  const movement = { tradeTypeName: title, tradeDesc: title, createdTime }
  if (points) {
    book(records, memberCode, 'asset1', { ...movement, change: points })
    won.unshift({ type_name: '积分', type: 2, type_number: points, type_id: 1, created_at: createdTime })
  }
  if (money) {
    book(records, memberCode, 'money', { ...movement, change: money })
    won.unshift({ type_name: '余额', type: 1, type_number: money, created_at: createdTime })
  }
  if (coupon) {
    giveCoupon(records, memberCode, coupon, createdTime)
    won.unshift({ type_name: coupon.couponName, type: 3, type_number: 1, created_at: createdTime })
  }
}

interface Prize extends Gift {
  award: string
  thing: Thing
}

/**
 * The fields named here steer the game and are held back by servicesOf. What comes from
 * `lotteryActivity` goes to the app as it stands.
 */
interface Lottery extends Partial<lotteryActivity> {
  title: string
  domain: string
  picture: BannerName
  prizes: Prize[]
  /** The prizes that come, in turn, by their places. */
  luck: number[]
  /**
   * Plays allowed on one calendar day.
   */
  chances: number
  /** Points for a play. */
  cost: number
}

const coffee: Gift['coupon'] = { couponName: '手冲咖啡券', couponType: 3, useRuleNote: '到店出示即可兑换' }
const fresh: Gift['coupon'] = { couponName: '生鲜无门槛券', couponType: 1, discountAmount: 5 }
const season: Gift['coupon'] = {
  couponName: '满 99 减 20 券',
  couponType: 1,
  discountAmount: 20,
  useOrderAmount: 99,
}

/**
 * The numbers in `luck` are places in `prizes`, counted from 0, so the two have to be changed
 * together. For the scratch card, 1, 4, 2, 0, 3 brings 88 points first, then the kind word, then
 * the coffee.
 */
const lotteries = {
  'scratch-card': {
    title: '刮刮卡',
    domain: 'SCRATCH_CARD_DOMAIN',
    name: '福气刮刮乐',
    color: '#c63a32',
    picture: 'scratch',
    chances: 5,
    cost: 0,
    prizes: [
      { award: '现金红包 8.88 元', thing: 'red-packet', money: 8.88 },
      { award: '88 积分', thing: 'coin', points: 88 },
      { award: '手冲咖啡一杯', thing: 'coffee', coupon: coffee },
      { award: '生鲜无门槛券', thing: 'strawberry', coupon: fresh },
      { award: '谢谢参与', thing: 'lollipop' },
    ],
    luck: [1, 4, 2, 0, 3],
    content:
      '<p>1. 每位会员每天有 5 次机会，刮开卡片即为参与。</p><p>2. 积分和红包即时到账，优惠券可在“我的优惠券”中查看。</p>',
  },
  sudoku: {
    title: '九宫格',
    domain: 'SUDOKU_DOMAIN',
    name: '积分幸运九宫格',
    color: '#7a3fd0',
    picture: 'ring',
    chances: 3,
    cost: 10,
    prizes: [
      { award: '20 积分', thing: 'coin', points: 20 },
      { award: '手冲咖啡一杯', thing: 'coffee', coupon: coffee },
      { award: '谢谢参与', thing: 'lollipop' },
      { award: '1 元红包', thing: 'red-packet', money: 1 },
      { award: '200 积分', thing: 'coin', points: 200 },
      { award: '满 99 减 20 券', thing: 'ticket', coupon: season },
      { award: '再接再厉', thing: 'cookie' },
      { award: '生鲜无门槛券', thing: 'strawberry', coupon: fresh },
    ],
    luck: [5, 2, 0, 3, 7, 6, 1, 4],
    content: '<p>每次抽奖消耗 10 积分，每天最多 3 次。奖品即时发放，可在“我的记录”中查看。</p>',
  },
} satisfies Record<string, Lottery>
type LotteryCode = keyof typeof lotteries

const lotteryCodes = Object.keys(lotteries) as LotteryCode[]
const playsOf = ({ records, member }: MemberCall, code: string) => ownOf(records.plays, code, member.memberCode)
/**
 * Counts only plays whose day is today, so the chances come back with a new day and need no reset.
 * With 2 of 5 played today, 3 are left, whatever was played before.
 */
const chancesOf = (call: MemberCall, code: LotteryCode) =>
  lotteries[code].chances - playsOf(call, code).filter(at => dayText(at) === dayText()).length

/** A play costs its points, and brings what stands at that place. */
function draw(records: DemoRecords, code: LotteryCode, memberCode: string, place: number, at?: number) {
  const { title, prizes, cost }: Lottery = lotteries[code]
  const movement = { tradeTypeName: title, tradeDesc: '参与抽奖', change: -cost, createdTime: at }
  // A game without a cost leaves no entry of 0 in the ledger.
  if (cost) book(records, memberCode, 'asset1', movement)
  const prize = rowAt(prizes, place)
  // Without `at` the award is dated to the present moment by its own default; seeding passes a
  // past one.
  award(records, code, title, memberCode, prize, at)
  return prize
}

/**
 * Both refusals come before the play is noted or points are taken, so a refused member loses
 * neither a chance nor points.
 */
function play(call: MemberCall, code: LotteryCode) {
  const { luck, cost }: Lottery = lotteries[code]
  const { memberCode } = call.member
  if (chancesOf(call, code) < 1) refuse('今天的机会用完了，明天再来吧')
  if (held(call.records, memberCode, 'asset1') < cost) refuse('积分不足')

  const plays = playsOf(call, code)
  // Read before the new play is added, so the first play gets the first entry of `luck`. All plays
  // count here, not just today's, and the sequence goes on the next day. A first play of sudoku
  // gets place 5, the coupon of 20 off 99, and answers 6 in `local`, which counts from 1.
  const place = rowAt(luck, plays.length)
  plays.push(Date.now())
  const { award: name, points, money, coupon } = draw(call.records, code, memberCode, place)
  // A prize without points, money or a coupon is only a kind word and gets the other title.
  const isGift = Boolean(points || money || coupon)
  return { title: isGift ? `恭喜您获得${name}` : `${name}，好运在下一次`, local: place + 1 }
}

function servicesOf(code: LotteryCode) {
  // Whatever is not picked out by name here ends up in `told` and is sent to the app, so a new
  // field for inner use has to be added to this list.
  const { domain, title: _, picture, prizes, luck: __, chances: ___, cost, ...told }: Lottery = lotteries[code]
  const api = inBase(`plugin/${code}/api/`)
  const rules = prizes.map(
    (prize): lotteryPrize => ({
      award: prize.award,
      thumb: photo(prize.thing, 'cream', 'plain'),
      ...rewardOf(prize),
    }),
  )
  // The end of the activity is worked out at each call and moves along with the year: a call in
  // 2030 answers 28 February 2031.
  return inDomain(domain, [
    api(
      'activity/index',
      (call): lotteryActivity => ({
        ...told,
        bg: banner(picture),
        number_type_name: '今日',
        usable_number: chancesOf(call, code),
        consume_number: cost,
        consume_type: 2,
        consume_type_name: '积分',
        consume_integral_id: 1,
        end_time: `${Number(dayText().slice(0, 4)) + 1}-02-28 23:59:59`,
        rules,
      }),
    ),
    api('activity/status', () => ({ status: 1 })),
    api('activity/play', call => {
      const { local, ...result } = play(call, code)
      // The card itself tells where the prize stands.
      return code === 'sudoku' ? { ...result, local } : result
    }),
    api('mine/award-record', call => paged(awardsOf(call.records, code, call.member.memberCode), call)),
  ])
}

export const area: Area = {
  ways: [
    { on: 'home', title: '刮刮卡', describe: '每天 5 次', picture: 'slots', path: '/plugins/scratch-card/home/index' },
    { on: 'home', title: '九宫格', describe: '积分抽好礼', picture: 'dice', path: '/plugins/sudoku/home/index' },
  ],
  records: () => ({ plays: {}, gameAwards: {} }),
  seed(records) {
    for (const code of lotteryCodes) {
      // Twelve prizes for each game, from 36 days ago to 3, oldest first because award puts each
      // new one on top. The number of days also serves as the place of the prize. As this goes
      // past play, today's chances and the sequence of luck are untouched.
      for (let ago = 36; ago > 0; ago -= 3) draw(records, code, 'M10001', ago, daysAgo(ago))
    }
  },
  services: lotteryCodes.flatMap(servicesOf),
}
