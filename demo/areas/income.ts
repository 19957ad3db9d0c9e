import type { incomeSums } from '@/types/income'
import { titleOf, totals } from '../income/commissions'
import { programmes } from '../programmes'
import { type Area, service, signedIn } from '../service'
import { held, type Ledger } from './ledger'

export const area: Area = {
  records: () => ({ commissions: [], standings: {} }),
  services: [
    service('mall-portal-api/api/member/info/getMemberIncome', signedIn, call => {
      const { records, member } = call
      const { icon, nickName, memberCode } = member
      const all = (ledger: Ledger) => held(records, memberCode, ledger)
      const memberIncomeLst = Object.keys(programmes)
        .filter(code => records.earning.includes(code))
        .map((appCode, index) => {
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
  ],
}
