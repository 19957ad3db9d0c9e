import type { warehouseEntry } from '@/types/crowdFunding'
import { type Area, inDomain, paged, service, signedIn } from '../service'

declare module '../records' {
  interface DemoRecords {
    /** By member code, newest first. */
    warehouse: Record<string, warehouseEntry[]>
  }
}

const day = 86400

const seeded = () =>
  Array.from({ length: 45 }, (_, index): warehouseEntry => {
    const isIn = index % 3 !== 1
    const created_at = Math.floor(Date.now() / 1000) - Math.floor((index * day) / 2)
    return { type_name: isIn ? '收益返还' : '投入艾草', created_at, status: isIn ? 1 : 2, amount: 15 + index }
  })

/** On a day such as "2024-3-5", where the mall is. */
function isOn(date: string, seconds: number) {
  const [year = 0, month = 1, dayOfMonth] = date.split('-').map(Number)
  const start = Date.UTC(year, month - 1, dayOfMonth) / 1000 - 8 * 3600
  return seconds >= start && seconds < start + day
}

export const area: Area = {
  records: () => ({ warehouse: { M10001: seeded() } }),
  services: inDomain('CROWD_FUNDING_DOMAIN', [
    service('plugin/crowd-funding/frontend/left-profit/list', signedIn, (call, { date }: { date: string }) => {
      const warehouse = call.records.warehouse[call.member.memberCode] ?? []
      return paged(date ? warehouse.filter(({ created_at }) => isOn(date, created_at)) : warehouse, call)
    }),
  ]),
}
