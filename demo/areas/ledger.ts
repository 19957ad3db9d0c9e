import type { ledgerEntry } from '@/types/ledger'
import type { memberIntegral } from '@/types/member'
import { seconds } from '../clock'
import type { DemoRecords } from '../records'
import { rowsOf } from '../rows'
import { type Area, type Call, inDomain, type MemberCall, paged, refuse, service, signedIn } from '../service'
import { exact } from '../sums'

/**
 * "money" is the balance, "asset1" what may be used of asset kind 1, "frozen1" what is held back of it. "value" is what
 * a store's customer has paid in there, "gift" the part of it that the store gave, "redPacket" what the store's red packets
 * have brought. "keeping" pays for presents that the mall keeps until a friend claims them, "device" for starts of a shop's
 * devices. "planted-money" and its like are what members of the planting programme hold.
 */
export type Ledger =
  | 'money'
  | `asset${number}`
  | `frozen${number}`
  | 'freezeIncome'
  | 'usableIncome'
  | 'withdrawIncome'
  | 'value'
  | 'gift'
  | 'keeping'
  | 'redPacket'
  | `planted-${string}`
  | 'device'

export interface Movement extends Pick<ledgerEntry, 'tradeNo' | 'tradeTypeName' | 'tradeDesc' | 'createdTime'> {
  /** Below 0 for a debit. */
  change: number
  /** Code of the programme that paid it. */
  programme?: string
}

declare module '../records' {
  interface DemoRecords {
    /** Newest first, by the code of the member, the store or the store's customer, and the ledger. */
    ledgers: Record<`${string}/${Ledger}`, Movement[]>
  }
}

const sumOf = (rows: Movement[]) => exact(rows.reduce((sum, { change }) => sum + change, 0))

export const held = ({ ledgers }: Pick<DemoRecords, 'ledgers'>, owner: string, ledger: Ledger) =>
  sumOf(ledgers[`${owner}/${ledger}`] ?? [])

/** Moves so much into a ledger, or out of it if there is that much. */
export function book(
  { ledgers }: Pick<DemoRecords, 'ledgers'>,
  owner: string,
  ledger: Ledger,
  { change, ...movement }: Pick<Movement, 'change' | 'tradeTypeName'> & Partial<Movement>,
) {
  if (held({ ledgers }, owner, ledger) + change < -0.001) refuse('余额不足')

  const rows = rowsOf(ledgers, `${owner}/${ledger}`)
  const createdTime = movement.createdTime ?? seconds()
  const later = rows.findIndex(row => row.createdTime <= createdTime)
  const tradeNo = `LS${createdTime}${String(rows.length).padStart(3, '0')}`
  const place = later < 0 ? rows.length : later
  rows.splice(place, 0, { tradeNo, tradeDesc: '', ...movement, createdTime, change: exact(change) })
}

/** What one of an asset kind is worth, in yuan, wherever it pays: points, and shopping money in cents. */
const worth: Record<number, number> = { 1: 0.1, 2: 0.01 }

export const assetsFor = (typeId: number, amount: number) => Math.round(amount / (worth[typeId] ?? 1))
export const worthOf = (typeId: number, count: number) => exact(count * (worth[typeId] ?? 0))

/** What a member holds of each asset kind. */
export const assetsOf = ({ records, member }: MemberCall): memberIntegral[] =>
  (records.platform.integralTypeList ?? []).map(({ id, name }) => ({
    typeId: id,
    integralName: name,
    usableIntegral: held(records, member.memberCode, `asset${id}`),
    freezeIntegral: held(records, member.memberCode, `frozen${id}`),
  }))

type Kind = [tradeTypeName: string, tradeDesc: string, change: number]

/** Whole points, and money to the cent. */
const varied = (change: number, index: number) => {
  const amount = change * (1 + ((index * 7) % 5) / 10)
  return Number.isInteger(change) ? Math.round(amount) : exact(amount)
}

/** So many movements up to now, the kinds in turn, after which the member holds `total`. */
function history(total: number, length: number, kinds: Kind[]) {
  const changes = Array.from({ length: length - 1 }, (_, index): Kind => {
    const [name, desc, change] = kinds[index % kinds.length] as Kind
    return [name, desc, varied(change, index)]
  })
  const sum = changes.reduce((sum, [, , change]) => sum + change, 0)
  const [[name, desc]] = kinds as [Kind]
  return [[name, desc, total - sum] as Kind, ...changes]
}

function seeded() {
  const records: Pick<DemoRecords, 'ledgers'> = { ledgers: {} }
  const now = seconds()
  const fill = (memberCode: string, ledger: Ledger, total: number, length: number, kinds: Kind[], hours = 29) => {
    for (const [index, [tradeTypeName, tradeDesc, change]] of history(total, length, kinds).entries()) {
      const createdTime = now - (length - index) * hours * 3600
      book(records, memberCode, ledger, { tradeTypeName, tradeDesc, change, createdTime })
    }
  }
  const money: Kind[] = [['余额充值', '在线充值', 100]]
  const points: Kind[] = [['购物赠送', '订单完成赠送', 60]]
  fill('M10001', 'money', 648.5, 3, money, 500)
  fill('M10001', 'asset1', 2560, 34, points)
  fill('M10001', 'frozen1', 120, 3, [['待收货赠送', '确认收货后可用', 40]])
  fill('M10001', 'asset2', 10050, 12, [['活动赠送', '购物金', 500]])
  fill('M10001', 'asset11', 380, 5, points)
  fill('M10002', 'money', 12680.02, 23, money)
  return records.ledgers
}

/** A row as the app gets it, with the names that its ledger gives the amounts. */
export const entryOf =
  (change: string, rest: string) =>
  (movement: Movement & { rest: number }): ledgerEntry => ({
    tradeNo: movement.tradeNo,
    tradeTypeName: movement.tradeTypeName,
    tradeDesc: movement.tradeDesc,
    type: movement.change < 0 ? 2 : 1,
    createdTime: movement.createdTime,
    [change]: Math.abs(movement.change),
    [rest]: movement.rest,
  })

/** The rows of a ledger from a day on, or of one programme, a page of them, each with what was left after it. */
export function ledgerPage<Entry>(
  call: Call,
  owner: string,
  ledger: Ledger,
  entry: (movement: Movement & { rest: number }) => Entry,
  { createdStartTime = 0, programme }: { createdStartTime?: number | string; programme?: string } = {},
) {
  const rows = call.records.ledgers[`${owner}/${ledger}`] ?? []
  let rest = sumOf(rows)
  const counted = rows.map(row => {
    const entry = { ...row, rest }
    rest = exact(rest - row.change)
    return entry
  })
  const isAsked = (row: Movement) =>
    row.createdTime >= Number(createdStartTime) && (programme === undefined || row.programme === programme)
  return paged(counted.filter(isAsked).map(entry), call)
}

/** Both ledgers of the asset kind that the caller names. */
const assets = (path: string, side: 'asset' | 'frozen', rest: string) =>
  service(
    `mall-portal-api/api/member/info/${path}`,
    signedIn,
    (call, { typeId, ...from }: { typeId: number; createdStartTime?: number }) =>
      ledgerPage(
        call,
        call.member.memberCode,
        `${side}${typeId}`,
        movement => ({ ...entryOf('changeIntegral', rest)(movement), typeId }),
        from,
      ),
  )

export const area: Area = {
  records: () => ({ ledgers: seeded() }),
  services: [
    assets('listMemberIntegral', 'asset', 'usableIntegral'),
    assets('listFreeMemberIntegral', 'frozen', 'freezeIntegral'),
    // What the shops themselves give: one kind in the demo.
    ...inDomain('STORE_MAIN_DOMAIN', [
      service('api/member/getMemberIntegral', signedIn, ({ records, member }) => [
        { typeId: 11, integralName: '门店积分', usableIntegral: held(records, member.memberCode, 'asset11') },
      ]),
      service('api/member/getMemberIntegralRecord', signedIn, (call, { typeId }: { typeId: number }) =>
        ledgerPage(call, call.member.memberCode, `asset${typeId}`, entryOf('changeIntegral', 'usableIntegral')),
      ),
    ]),
    service('mall-portal-api/api/member/info/listMemberMoney', signedIn, (call, from: { createdStartTime?: number }) =>
      ledgerPage(call, call.member.memberCode, 'money', entryOf('changeAmount', 'usableAmount'), from),
    ),
  ],
}
