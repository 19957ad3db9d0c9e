import { day, daysAgo, seconds } from '../clock'
import { nickNames } from '../nickNames'
import { nextNumber } from '../numbers'
import { photo } from '../pictures/photo'
import type { DemoRecords } from '../records'
import { rowAt } from '../rows'
import { type Area, type MemberCall, paged, refuse, service } from '../service'
import { exact } from '../sums'
import { book, held, type Movement } from './ledger'
import { inStore } from './store'

/** Somebody who buys at a member's own store. Whoever has an account is known by its mobile. */
export interface StoreCustomer {
  id: number
  storeId: number
  mobile: string
  nickName: string
  icon: string
  /** 0 unknown, 1 male, 2 female. */
  gender: number
  birthday: string
  remark: string
  isStarMark: number
  /** Unix seconds. */
  createdTime: number
}

declare module '../records' {
  interface DemoRecords {
    /** Newest first. */
    storeCustomers: StoreCustomer[]
    /** What merchants note about customers, newest first. */
    storeNotes: Note[]
  }
}

/** Whose ledgers a customer's stored value is in. */
export const purseOf = ({ id }: StoreCustomer) => `customer${id}`

export const findCustomer = (
  { storeCustomers }: DemoRecords,
  storeId: number,
  by: { id?: unknown; mobile?: unknown },
) =>
  storeCustomers.find(
    one => one.storeId === storeId && (by.id ? String(one.id) === String(by.id) : one.mobile === by.mobile),
  )

/** Who had come by then, in Unix seconds. */
export const customersAt = ({ storeCustomers }: DemoRecords, time: number) =>
  storeCustomers.filter(({ createdTime }) => createdTime < time)

/** The member as a customer of the store, from the first time on. */
export function customerOf(records: DemoRecords, storeId: number, { mobile = '', nickName = '', icon = '' }: Person) {
  return findCustomer(records, storeId, { mobile }) ?? addCustomer(records, storeId, { mobile, nickName, icon })
}
type Person = Partial<Pick<MemberCall['member'], 'mobile' | 'nickName' | 'icon'>>

export function addCustomer(records: DemoRecords, storeId: number, own: Partial<StoreCustomer>) {
  const unknown = { mobile: '', nickName: '', icon: '', gender: 0, birthday: '', remark: '', isStarMark: 0 }
  const customer: StoreCustomer = {
    ...unknown,
    createdTime: seconds(),
    ...own,
    id: nextNumber(records),
    storeId,
  }
  records.storeCustomers.unshift(customer)
  return customer
}

/** What a customer has paid in at the store, and what the store gave on top. */
export function storedValueOf(records: DemoRecords, customer: StoreCustomer) {
  const usableAmount = held(records, purseOf(customer), 'value')
  const giveAmount = held(records, purseOf(customer), 'gift')
  const { id: storeMemberId, mobile, nickName } = customer
  return { storeMemberId, mobile, nickName, usableAmount, giveAmount, rechargeAmount: exact(usableAmount - giveAmount) }
}

type Reason = Pick<Movement, 'tradeTypeName'> & Partial<Movement>

/** Adds to the stored value, or takes back with amounts below 0. */
export function changeValue(
  records: DemoRecords,
  customer: StoreCustomer,
  recharge: number,
  give: number,
  why: Reason,
) {
  book(records, purseOf(customer), 'value', { ...why, change: recharge + give })
  if (give) book(records, purseOf(customer), 'gift', { ...why, change: give })
}

/** Pays with stored value: first with what was paid in. */
export function spendValue(records: DemoRecords, customer: StoreCustomer, amount: number, why: Reason) {
  const give = Math.max(0, exact(amount - storedValueOf(records, customer).rechargeAmount))
  changeValue(records, customer, give - amount, -give, why)
}

const remarks = ['', '', '不吃香菜', '', '办公室订餐，周五结账', '']

function seeded(): StoreCustomer[] {
  const now = seconds()
  const regular: Partial<StoreCustomer> = {
    mobile: '13800000000',
    nickName: '林小满',
    icon: photo('woman', 'peach', 'face'),
    gender: 2,
    birthday: '1992-03-04',
    remark: '少辣，常点牛肉面',
    isStarMark: 1,
    createdTime: now - 200 * day,
  }
  return Array.from({ length: 26 }, (_, index) => ({
    id: 7026 - index,
    storeId: 501,
    mobile: `137${String(20003000 + index * 6151)}`,
    // None of the mall's own customers.
    nickName: rowAt(nickNames, 46 + index),
    icon: photo((['woman', 'man', 'girl', 'person'] as const)[index % 4] ?? 'person', 'mint', 'face'),
    gender: index % 3,
    birthday: index % 4 ? '' : `19${80 + index}-${String(1 + (index % 12)).padStart(2, '0')}-18`,
    remark: remarks[index % remarks.length] ?? '',
    isStarMark: index % 7 ? 0 : 1,
    // A few came in the last weeks.
    createdTime: now - (index + 1) * (index < 5 ? 5 : 14) * day,
    ...(index === 3 && regular),
  }))
}

/** What the store sorts its customers by. */
const labels: Record<string, (records: DemoRecords, customer: StoreCustomer) => boolean> = {
  全部: () => true,
  星标客户: (_, { isStarMark }) => isStarMark === 1,
  储值客户: (records, customer) => held(records, purseOf(customer), 'value') > 0,
  新客户: (_, { createdTime }) => createdTime > Date.now() / 1000 - 30 * day,
}
const labelNames = Object.keys(labels)

/** A customer as the merchant sees them. */
function shown(records: DemoRecords, customer: StoreCustomer) {
  const memberLabelList = labelNames
    .slice(2)
    .filter(name => labels[name]?.(records, customer))
    .map(labelName => ({ labelName }))
  return { ...customer, memberLabelList }
}

const matching = ({ storeCustomers }: DemoRecords, storeId: number, keyword = '') =>
  storeCustomers.filter(
    one => one.storeId === storeId && (!keyword || one.nickName.includes(keyword) || one.mobile === keyword),
  )

interface Asked {
  id?: unknown
  mobile?: string
  keyword?: string
  labelId?: unknown
}

interface Note {
  id: number
  storeMemberId: number
  /** A list of texts, pictures and videos as JSON text. */
  note: string
  /** Unix seconds. */
  createdTime: number
}

const own = ({ records, store }: { records: DemoRecords; store: { storeId: number } }, id: unknown) =>
  findCustomer(records, store.storeId, { id }) ?? refuse('客户不存在')

function findNote(call: Parameters<typeof own>[0], id: unknown) {
  const note = call.records.storeNotes.find(one => String(one.id) === String(id)) ?? refuse('笔记不存在')
  own(call, note.storeMemberId)
  return note
}

/** What a merchant may write about a customer. */
function readForm({ mobile = '', gender, birthday = '', remark = '' }: Partial<StoreCustomer>) {
  if (!/^1[1-9]\d{9}$/.test(mobile)) refuse('请输入正确的手机号')
  return { mobile, gender: Number(gender) || 0, birthday, remark }
}

const base = 'mall-portal-api/api/store/member/'
const notes = 'mall-portal-api/api/store/member-note/'

export const area: Area = {
  records: () => ({
    storeCustomers: seeded(),
    storeNotes: [
      {
        id: 1,
        // The regular who has an account.
        storeMemberId: 7023,
        note: JSON.stringify([{ id: '1', type: 'text', data: { value: '生日当天送一份长寿面' } }]),
        createdTime: daysAgo(12),
      },
    ],
  }),
  services: [
    service(`${base}getStoreLabelList`, inStore, ({ records, store }, { keyword }: Asked) =>
      labelNames.map((labelName, id) => ({
        id,
        labelName,
        memberCount: matching(records, store.storeId, keyword).filter(one => labels[labelName]?.(records, one)).length,
      })),
    ),
    service(`${base}list`, inStore, (call, { keyword, labelId }: Asked) => {
      const { records, store } = call
      const fits = labels[labelNames[Number(labelId)] ?? '全部']
      const rows = matching(records, store.storeId, keyword).filter(one => fits?.(records, one))
      return paged(
        rows.map(one => shown(records, one)),
        call,
      )
    }),
    service(`${base}getItem`, inStore, ({ records, store }, asked: Asked) => {
      const customer = findCustomer(records, store.storeId, asked) ?? refuse('客户不存在')
      return {
        ...shown(records, customer),
        memberMoney: storedValueOf(records, customer),
        memberCardNum: records.memberCards.filter(one => one.customerId === customer.id && one.cardStatus === 1).length,
        memberConsume: { totalCount: records.storeOrders.filter(one => one.customerId === customer.id).length },
      }
    }),
    service(`${base}updateStarMark`, inStore, (call, { id }: Asked) => {
      const customer = own(call, id)
      customer.isStarMark = customer.isStarMark ? 0 : 1
    }),
    service(`${base}create`, inStore, ({ records, store: { storeId } }, form: Partial<StoreCustomer>) => {
      const given = readForm(form)
      if (findCustomer(records, storeId, given)) refuse('该客户已录入')
      const { nickName = '', icon = '' } = records.accounts.find(one => one.mobile === given.mobile)?.member ?? {}
      addCustomer(records, storeId, { nickName, icon, ...given })
    }),
    service(`${base}update`, inStore, (call, form: Partial<StoreCustomer>) => {
      const given = readForm(form)
      const known = findCustomer(call.records, call.store.storeId, given)
      const customer = own(call, form.id)
      if (known && known !== customer) refuse('该手机号属于其他客户')
      Object.assign(customer, given)
    }),
    service(`${notes}getWxdStoreMemberNote`, inStore, (call, { storeMemberId }: Partial<Note>) => {
      const { id } = own(call, storeMemberId)
      return call.records.storeNotes.filter(one => one.storeMemberId === id)
    }),
    service(`${notes}getItem`, inStore, (call, { id }: Partial<Note>) => findNote(call, id)),
    service(`${notes}create`, inStore, (call, { storeMemberId, note = '' }: Partial<Note>) => {
      call.records.storeNotes.unshift({
        id: nextNumber(call.records),
        storeMemberId: own(call, storeMemberId).id,
        note,
        createdTime: seconds(),
      })
    }),
    service(`${notes}update`, inStore, (call, { id, note = '' }: Partial<Note>) => {
      findNote(call, id).note = note
    }),
    service(`${notes}delete`, inStore, (call, { id }: Partial<Note>) => {
      const { storeNotes } = call.records
      storeNotes.splice(storeNotes.indexOf(findNote(call, id)), 1)
    }),
  ],
}
