/*
 * Lets a member give money, an asset or a coupon to another, which are types 1, 2 and 3. Money and
 * assets move as two ledger entries, one for each side, while a coupon moves from one member's
 * list to the other's. The `transfer` service checks the receiver, moves the gift and only then
 * adds to `records.transfers`, so a refused gift leaves no record. `seed` books the entries that
 * go with the ready-made records, as these alone change no balance.
 */
import type { transferRecord } from '@/types/wallet'
import { daysAgo, seconds } from '../clock'
import type { DemoRecords } from '../records'
import { type Area, inDomain, type MemberCall, paged, refuse, service, signedIn } from '../service'
import { exact } from '../sums'
import { couponsOf } from './coupon'
import { assetsOf, book, held, type Ledger } from './ledger'

declare module '../records' {
  interface DemoRecords {
    /** What members gave to others, by the giver's member code, newest first. */
    transfers: Record<string, transferRecord[]>
  }
}

const least = 1
const feeRatio = 1
const remarks: Record<number, string> = {
  1: `<p>单次最少转赠 ${least} 元，收取 ${feeRatio}% 手续费，从转赠金额中扣除。</p><p>转赠成功后不可撤回，请核对赠予人。</p>`,
  2: '<p>资产转赠不收手续费，转赠成功后不可撤回。</p>',
  3: '<p>优惠券转赠后由对方使用，有效期不变。</p>',
}

interface Transfer {
  type: number
  member_id?: string
  amount: number | string
  type_id?: number | string
  coupon_id?: number | string
}

/**
 * Only money bears a fee: 50 gives 50 × 1 / 100 = 0.5, an asset gives 0. The test is written as
 * "not above 0" so that it also refuses text that is no number, and `moveAmount` relies on it for
 * its own amount.
 */
function feeOf({ type, amount }: Pick<Transfer, 'type' | 'amount'>) {
  if (!(Number(amount) > 0)) refuse('转赠数量不正确')
  const ratio = Number(type) === 1 ? feeRatio : 0
  return { fee_ratio: ratio, fee_title: '手续费', fee_amount: exact((Number(amount) * ratio) / 100) }
}

function moveCoupon(call: MemberCall, receiver: MemberCall['member'], { type_id: id }: Transfer) {
  const own = couponsOf(call)
  const coupon = own.find(one => String(one.id) === String(id))
  if (!coupon?.isTransfer || coupon.expireStatus !== 1) refuse('该优惠券不可转赠')
  own.splice(own.indexOf(coupon), 1)
  // With the receiver put in as the member of the call, `couponsOf` looks up their coupons. The
  // same object goes on top there, with its id and expiry as they were.
  couponsOf({ ...call, member: receiver }).unshift(coupon)
  return { coupon }
}

/**
 * The fee has no entry of its own: it is what the receiver gets less. With 20 given and a fee of
 * 0.2, the giver's entry is -20 and the receiver's 19.8. Only `seed` passes a `createdTime`, to
 * date the entries back.
 */
function bookTransfer(
  records: DemoRecords,
  giver: MemberCall['member'],
  receiver: MemberCall['member'],
  ledger: Ledger,
  amount: number,
  fee: number,
  createdTime?: number,
) {
  book(records, giver.memberCode, ledger, {
    tradeTypeName: '转赠支出',
    tradeDesc: `转赠给${receiver.nickName}`,
    change: -amount,
    createdTime,
  })
  book(records, receiver.memberCode, ledger, {
    tradeTypeName: '转赠收入',
    tradeDesc: `来自${giver.nickName}`,
    change: exact(amount - fee),
    createdTime,
  })
}

function moveAmount(call: MemberCall, receiver: MemberCall['member'], { type, amount, type_id }: Transfer) {
  const { fee_amount } = feeOf({ type, amount })
  const asset = assetsOf(call).find(({ typeId }) => String(typeId) === String(type_id))
  if (type === 2 && !asset) refuse('请选择资产')
  if (type === 1 && Number(amount) < least) refuse(`最少转赠${least}元`)

  // The ledger of an asset is named after its type, so a `type_id` of 2 is booked on `asset2`.
  const ledger: Ledger = type === 1 ? 'money' : `asset${Number(type_id)}`
  const given = exact(Number(amount))
  bookTransfer(call.records, call.member, receiver, ledger, given, fee_amount)
  return { amount: given, fee_amount, ...(asset && { type_id, integral: { name: asset.integralName } }) }
}

const transfer = <Data>(name: string, answer: (call: MemberCall, data: Data) => unknown) =>
  service(`plugin/integral-presented/api/transfer/${name}`, signedIn, answer)

const seeded = (): transferRecord[] => {
  // Each index lies 5 days further back, so listing them from 1 up keeps the newest first, as
  // `transfers` has to be.
  const given = (index: number, own: Partial<transferRecord>): transferRecord => ({
    id: index,
    no: `ZZ2026${String(60031 - index * 29).padStart(8, '0')}`,
    new_member: { nickName: '周掌柜' },
    created_at: daysAgo(index * 5),
    type: 1,
    ...own,
  })
  return [
    given(1, { amount: 20, fee_amount: 0.2 }),
    given(2, { type: 2, amount: 1250, fee_amount: 0, type_id: 2, integral: { name: '购物金' } }),
    given(3, { type: 3, coupon: { couponType: 1, couponName: '生鲜无门槛券' } }),
    given(4, { type: 2, amount: 100, fee_amount: 0, type_id: 1, integral: { name: '积分' } }),
  ]
}

export const area: Area = {
  records: () => ({ transfers: { M10001: seeded() } }),
  seed(records) {
    const [giver, receiver] = records.accounts.map(({ member }) => member)
    if (!giver || !receiver) return
    for (const { type, type_id, amount, fee_amount, created_at } of records.transfers.M10001 ?? []) {
      const ledger: Ledger = type === 1 ? 'money' : `asset${Number(type_id)}`
      // A coupon has no ledger, so its record is passed over.
      if (type !== 3) bookTransfer(records, giver, receiver, ledger, Number(amount), Number(fee_amount), created_at)
    }
  },
  services: inDomain('integral_presented_domain', [
    transfer('status', () => ({ status: 1 })),
    transfer('detail', (call, { type }: { type: number }) => {
      const setting = { remark: remarks[type] }
      if (type === 2) {
        const kinds = assetsOf(call).map(asset => ({ ...asset, totalIntegral: asset.usableIntegral, setting }))
        return { data: kinds }
      }
      if (type === 3) return { data: { setting } }
      const usableAmount = held(call.records, call.member.memberCode, 'money')
      // Only money has a least amount, the same one that `moveAmount` holds to.
      return { data: { usableAmount, setting: { ...setting, min_amount: least } } }
    }),
    transfer('search', ({ records, member }, { type, keyword }: { type: number; keyword: string }) => ({
      data: records.accounts
        .map(account => account.member)
        .filter(one => one.memberCode !== member.memberCode)
        .filter(({ nickName, mobile, memberCode }) =>
          type === 1 ? nickName?.includes(keyword) : keyword === (type === 2 ? mobile : memberCode),
        )
        .map(({ memberCode, icon, nickName, mobile }) => ({
          id: memberCode,
          icon,
          nickName,
          mobile: mobile?.replace(/^(\d{3})\d{4}/, '$1****'),
          memberCode,
        })),
    })),
    transfer('fee', (_, data: Transfer) => feeOf(data)),
    transfer('transfer', (call, data: Transfer) => {
      const { records, member } = call
      const receiver = records.accounts.find(account => account.member.memberCode === data.member_id)?.member
      if (!receiver || receiver.memberCode === member.memberCode) refuse('请选择转赠人')

      const moved = data.type === 3 ? moveCoupon(call, receiver, data) : moveAmount(call, receiver, data)
      const own = records.transfers[member.memberCode] ?? []
      // Puts the list into the records for a member who hasn't given anything yet. Without this
      // the new record would go into an array that nothing keeps.
      records.transfers[member.memberCode] = own
      const created_at = seconds()
      // The count of earlier transfers tells apart two that a member makes in the same second:
      // with 4 so far, the number ends in 004.
      const no = `ZZ${created_at}${String(own.length).padStart(3, '0')}`
      own.unshift({ id: no, no, new_member: { nickName: receiver.nickName }, created_at, type: data.type, ...moved })
      return { msg: '转赠成功' }
    }),
    transfer('record', (call, { type, createdStartTime = 0 }: { type: number; createdStartTime?: number }) =>
      paged(
        (call.records.transfers[call.member.memberCode] ?? []).filter(
          one => one.type === type && one.created_at >= Number(createdStartTime),
        ),
        call,
      ),
    ),
  ]),
}
