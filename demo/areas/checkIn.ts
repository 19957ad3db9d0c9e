import { timeText } from '../orders/states'
import { type Area, inDomain, type MemberCall, refuse, service, signedIn } from '../service'
import { book } from './ledger'

declare module '../records' {
  interface DemoRecords {
    /** Days such as "2026-12-05" on which members have signed in, by member code. */
    signIns: Record<string, string[]>
  }
}

const dayOf = (ms: number) => timeText(ms).slice(0, 10)

export function signInsOf({ records, member }: MemberCall): string[] {
  records.signIns[member.memberCode] ??= []
  return records.signIns[member.memberCode] as string[]
}

export const area: Area = {
  // Some weeks without a gap up to yesterday, and now and then before.
  records: () => ({
    signIns: {
      M10001: Array.from({ length: 60 }, (_, index) => index + 1)
        .filter(ago => ago < 6 || ago % 4)
        .map(ago => dayOf(Date.now() - ago * 864e5)),
    },
  }),
  services: [
    ...inDomain('CHECK_IN_DOMAIN', [
      service('plugin/check-in/frontend/bonuses', signedIn, (call, { date = '' }: { date?: string }) => {
        const [year = 0, month = 0] = date.split('-').map(Number)
        if (!year || !month) refuse('请选择月份')
        const today = dayOf(Date.now())
        return Array.from({ length: new Date(year, month, 0).getDate() }, (_, index) => {
          const day = [year, month, index + 1].map(part => String(part).padStart(2, '0')).join('-')
          const checkin = signInsOf(call).includes(day)
          return { checkin, is_re_checkin: false, can_checkin: !checkin && day === today, can_re_checkin: false }
        })
      }),
    ]),
    ...inDomain('EVERY_SIGN_IN_DOMAIN', [
      service('plugin/every-sign-in/api/activity/sign-in', signedIn, call => {
        const today = dayOf(Date.now())
        if (signInsOf(call).includes(today)) refuse('今天已经签到过了')
        signInsOf(call).push(today)
        book(call.records, call.member.memberCode, 'asset1', { tradeTypeName: '每日签到', change: 5 })
      }),
    ]),
  ],
}
