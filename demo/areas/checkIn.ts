import { daysAgo, dayText, seconds } from '../clock'
import type { DemoRecords } from '../records'
import { rowsOf } from '../rows'
import { type Area, inBase, inDomain, type MemberCall, paged, refuse, service, signedIn } from '../service'
import { award, awardsOf, type Gift, rewardOf } from './games'

declare module '../records' {
  interface DemoRecords {
    /** Days such as "2026-12-05" on which members have signed in, by member code. */
    signIns: Record<string, string[]>
    /** When they did it, in Unix seconds, by member code and day. */
    signInTimes: Record<string, number>
  }
}

const signInsOf = ({ records, member }: MemberCall) => rowsOf(records.signIns, member.memberCode)

/** The streak that ends on the newest of these days, of which the last one may still be missing. */
function streakOf(days: string[], last = Date.now()) {
  const isSigned = (ago: number) => days.includes(dayText(last - ago * 864e5))
  const first = isSigned(0) ? 0 : 1
  let ago = first
  while (isSigned(ago)) ago += 1
  return ago - first
}

const code = 'every-sign-in'
const daily: Gift = { points: 5 }
/** What so many days in a row bring beside it. */
const extra: Record<number, Gift> = {
  3: { points: 10 },
  8: { points: 20, coupon: { couponName: '签到满减券', couponType: 1, discountAmount: 10, useOrderAmount: 69 } },
  15: { money: 2 },
  30: { money: 6.6, points: 100 },
}

/** Once a day. `at` is in Unix seconds. */
function signIn(records: DemoRecords, memberCode: string, at = seconds()) {
  const today = dayText(at * 1000)
  const days = rowsOf(records.signIns, memberCode)
  if (days.includes(today)) refuse('今天已经签到过了')
  days.push(today)
  records.signInTimes[`${memberCode}/${today}`] = at
  const gifts = [daily, extra[streakOf(days, at * 1000)] ?? {}]
  for (const gift of gifts) award(records, code, '每日签到', memberCode, gift, at)
}

const api = inBase(`plugin/${code}/api/`)

export const area: Area = {
  ways: [
    {
      on: 'home',
      title: '每日签到',
      describe: '天天领积分',
      picture: 'calendar',
      path: '/plugins/every-sign-in/home/index',
    },
  ],
  records: () => ({ signInTimes: {}, signIns: {} }),
  // A week without a gap up to yesterday, and now and then before.
  seed(records) {
    for (let ago = 60; ago > 0; ago -= 1) if (ago < 6 || ago % 4) signIn(records, 'M10001', daysAgo(ago))
  },
  services: [
    ...inDomain('CHECK_IN_DOMAIN', [
      service('plugin/check-in/frontend/bonuses', signedIn, (call, { date = '' }: { date?: string }) => {
        const [year = 0, month = 0] = date.split('-').map(Number)
        if (!year || !month) refuse('请选择月份')
        const today = dayText()
        return Array.from({ length: new Date(year, month, 0).getDate() }, (_, index) => {
          const day = [year, month, index + 1].map(part => String(part).padStart(2, '0')).join('-')
          const checkin = signInsOf(call).includes(day)
          return { checkin, is_re_checkin: false, can_checkin: !checkin && day === today, can_re_checkin: false }
        })
      }),
    ]),
    ...inDomain('EVERY_SIGN_IN_DOMAIN', [
      api('activity/index', () => ({
        name: '天天有礼',
        sign_in_type: 1,
        end_time: `${Number(dayText().slice(0, 4)) + 1}-03-31 23:59:59`,
        rules: Object.entries(extra).map(([number, gift]) => ({ number: Number(number), ...rewardOf(gift) })),
        content: '<p>每天签到得 5 积分，连续签到另有好礼；中断后重新计算。</p>',
      })),
      api('activity/status', call => {
        const days = signInsOf(call)
        return { status: days.includes(dayText()) ? 1 : 0, number: streakOf(days), msg: '', rules_is_show: 1 }
      }),
      api('activity/sign-in', ({ records, member }) => signIn(records, member.memberCode)),
      api('mine/award-record', call => paged(awardsOf(call.records, code, call.member.memberCode), call)),
      api('mine/sign-in-record', call => {
        const days = signInsOf(call).toSorted().toReversed()
        const { signInTimes } = call.records
        return paged(
          days.map(day => ({ sign_in_time: signInTimes[`${call.member.memberCode}/${day}`] })),
          call,
        )
      }),
    ]),
  ],
}
