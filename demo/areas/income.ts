import type { incomeSums } from '@/types/income'
import { titleOf, totals } from '../income/commissions'
import { programmes } from '../programmes'
import type { DemoRecords } from '../records'
import { type Area, service, signedIn } from '../service'
import { entryOf, held, type Ledger, ledgerPage } from './ledger'

/** The programmes that pay in this mall, as the income centre lists them: a place there, counted from 1, is its `appId`. */
const payingIn = ({ earning }: DemoRecords) => Object.keys(programmes).filter(code => earning.includes(code))

const income = (path: string, ledger: Ledger) =>
  service(
    `mall-portal-api/api/member/info/${path}`,
    signedIn,
    (call, { tradeTypeId }: { tradeTypeId?: number | string }) =>
      ledgerPage(call, call.member.memberCode, ledger, entryOf('changeIncome', ledger), {
        programme: tradeTypeId === undefined ? undefined : (payingIn(call.records)[Number(tradeTypeId) - 1] ?? ''),
      }),
  )

export const area: Area = {
  records: () => ({ commissions: [], standings: {} }),
  services: [
    service('mall-portal-api/api/member/info/getMemberIncome', signedIn, call => {
      const { records, member } = call
      const { icon, nickName, memberCode } = member
      const all = (ledger: Ledger) => held(records, memberCode, ledger)
      const memberIncomeLst = payingIn(records).map((appCode, index) => {
        const { estimate, waitSettle, settle } = totals(call, appCode)
        const sums: incomeSums = { freezeIncome: estimate, usableIncome: waitSettle, withdrawIncome: settle }
        return { appId: index + 1, appCode, appName: titleOf(records, appCode), ...sums }
      })
      const sums: incomeSums = {
        freezeIncome: all('freezeIncome'),
        usableIncome: all('usableIncome'),
        withdrawIncome: all('withdrawIncome'),
      }
      return { icon, nickName, memberCode, memberIncomeRes: { ...sums, memberIncomeLst } }
    }),
    income('listFreezeIncome', 'freezeIncome'),
    income('listMemberIncome', 'usableIncome'),
    income('listWithdrawIncome', 'withdrawIncome'),
  ],
}
