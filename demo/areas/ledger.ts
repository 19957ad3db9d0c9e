import type { ledgerEntry } from '@/types/ledger'
import { type Area, paged, service, signedIn } from '../service'

type Ledger = 'freezeIncome' | 'usableIncome' | 'withdrawIncome'

declare module '../records' {
  interface DemoRecords {
    /** Movements of the members' income, newest first. */
    incomeLedgers: Record<Ledger, ledgerEntry[]>
  }
}

/** So many movements that add up. */
function movements(field: Ledger, length: number): ledgerEntry[] {
  const now = Math.floor(Date.now() / 1000)
  let total = 0
  return Array.from({ length }, (_, index): ledgerEntry => {
    const isCredit = index % 5 !== 4
    const changeIncome = isCredit ? 12.5 + ((index * 37) % 90) : 20
    total += isCredit ? changeIncome : -changeIncome
    return {
      tradeNo: index % 7 === 6 ? '' : `SY2026${10000 + index * 37}`,
      tradeTypeName: isCredit ? '分销佣金' : '退款扣减',
      tradeDesc: isCredit ? `来自订单 2026${100000 + index}` : '退款扣减',
      type: isCredit ? 1 : 2,
      changeIncome,
      createdTime: now - (length - index) * 7 * 3600,
      [field]: Number(total.toFixed(2)),
    }
  }).reverse()
}

const list = (path: string, field: Ledger) =>
  service(`mall-portal-api/api/member/info/${path}`, signedIn, (call, { tradeTypeId }: { tradeTypeId?: string }) => {
    const rows = call.records.incomeLedgers[field]
    return paged(tradeTypeId ? rows.slice(0, 8) : rows, call)
  })

export const area: Area = {
  records: () => ({
    incomeLedgers: {
      freezeIncome: movements('freezeIncome', 47),
      usableIncome: movements('usableIncome', 26),
      withdrawIncome: [],
    },
  }),
  services: [
    list('listFreezeIncome', 'freezeIncome'),
    list('listMemberIncome', 'usableIncome'),
    list('listWithdrawIncome', 'withdrawIncome'),
  ],
}
