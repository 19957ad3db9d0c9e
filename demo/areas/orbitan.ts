import { type Area, inBase, inDomain, paged } from '../service'

const device = inBase('plugin/orbitan/frontend/')

interface Asked {
  pageNum?: number
  pageSize?: number
  time?: { start_at: string; end_at: string } | ''
}

/** These services read the wanted page in the body. */
const pageOf = <Row>(rows: Row[], { pageNum, pageSize }: Asked, call: Parameters<typeof paged>[1]) =>
  paged(rows, { ...call, query: { pageNum: String(pageNum), pageSize: String(pageSize) } })

const dayOf = (text: string) => {
  const [year, month, day] = text.split('-').map(Number)
  return new Date(year, month - 1, day).getTime() / 1000
}

const amounts = [100, 200, 500]

export const area: Area = {
  records: () => ({
    deviceRecharges: Array.from({ length: 24 }, (_, index) => {
      const created_at = Math.floor(Date.now() / 1000) - (index + 1) * 44 * 3600
      return { order_no: `SB${created_at}`, amount: amounts[index % amounts.length], created_at }
    }),
  }),
  services: inDomain('ORBITAN_DOMAIN', [
    device('shopkeeper/rechargeLog', (call, { time, ...asked }: Asked) => {
      const isWanted = ({ created_at }: { created_at: number }) =>
        !time || (created_at >= dayOf(time.start_at) && created_at < dayOf(time.end_at) + 86400)
      return pageOf(call.records.deviceRecharges.filter(isWanted), asked, call)
    }),
  ]),
}

declare module '../records' {
  interface DemoRecords {
    deviceRecharges: { order_no: string; amount: number; created_at: number }[]
  }
}
