/*
 * Keeps the stores and their staff, and decides who may act for a store. A member is matched to a
 * staff entry by mobile, and that entry leads to the store. inStore builds on signedIn and adds
 * both to the call, and storeOwner narrows inStore to founder and bosses, so services receive a
 * store that the caller works in. The staff services change the same storeStaff list that these
 * checks read, so a change counts from the next call.
 */
import type { w_storeInfoStorage } from '@/types/store'
import { nextNumber } from '../numbers'
import { scanCode } from '../pictures/code'
import { photo } from '../pictures/photo'
import type { DemoRecords } from '../records'
import { type Access, type Area, type MemberCall, refuse, service, signedIn } from '../service'

/** A member's own store, which they run from the app. Shops near the members are local stores. */
export type Store = NonNullable<w_storeInfoStorage['store']> & { storeId: number }

/** Somebody who works in a store. The founder is one of them. */
export interface StoreStaff {
  id: number
  storeId: number
  icon: string
  fullName: string
  /**
   * Links the entry to an account. It has to be unique across all stores, because workplaceOf
   * takes the first match.
   */
  mobile: string
  /** 0 founder, 1 boss, 2 employee. */
  staffType: number
}

declare module '../records' {
  interface DemoRecords {
    stores: Store[]
    storeStaff: StoreStaff[]
  }
}

interface StoreCall extends MemberCall {
  store: Store
  staff: StoreStaff
}

/** Staff are known by their mobile, so that a store can name them before they have an account. */
export function workplaceOf({ storeStaff, stores }: DemoRecords, { mobile }: MemberCall['member']) {
  // The test for an empty mobile keeps a member without one from matching a staff entry that has
  // none either.
  const staff = storeStaff.find(one => mobile && one.mobile === mobile)
  const store = stores.find(({ storeId }) => storeId === staff?.storeId)
  return staff && store && { staff, store }
}

/** For services that whoever works in a store calls for it. */
export const inStore: Access<StoreCall> = call => {
  const given = signedIn(call)
  const workplace = workplaceOf(call.records, given.member)
  // The app also names its store in a header, always text, hence String. A missing header or the
  // id of another store is refused like having no workplace.
  if (!workplace || String(workplace.store.storeId) !== call.header('w_store_id')) refuse('请先创建门店')
  return { ...given, ...workplace }
}

/** The same for what employees may not do. */
export const storeOwner: Access<StoreCall> = call => {
  const given = inStore(call)
  // Types 0 and 1 pass, 2 is refused.
  return given.staff.staffType < 2 ? given : refuse('您没有该操作的权限')
}

/** The store that is there from the start. */
export const firstStore = (): Store => ({
  storeId: 501,
  name: '周记暖食铺',
  icon: photo('shop', 'lemon', 'face'),
  mobile: '13800000001',
  locationName: '环北生活广场一楼',
  locationAddress: '浙江省杭州市拱墅区环城北路318号',
  lat: 30.2741,
  lng: 120.1551,
  categoryId: 1,
  categoryName: '美食',
  storeBg: photo('noodles', 'cream', 'stand'),
  ownerQrcode: scanCode('store-501'),
  isOpenAuth: 1,
  authStatus: 3,
  failMsg: '',
  storeMemberCode: 'M10002',
  operateList: JSON.stringify([
    { weekList: [0, 1, 2, 3, 4], timeArr: [{ begin: '09:00', end: '21:00' }] },
    { weekList: [5, 6], timeArr: [{ begin: '10:00', end: '22:00' }] },
  ]),
})

/**
 * Places the person in store 501, which create overrides. Odd ids get the man's picture, even ones
 * the woman's.
 */
const staff = (id: number, fullName: string, mobile: string, staffType: number): StoreStaff => ({
  id,
  storeId: 501,
  icon: photo(id % 2 ? 'man' : 'woman', 'sky', 'face'),
  fullName,
  mobile,
  staffType,
})

const staffPath = 'mall-portal-api/api/store/staff/'
const staffOf = ({ storeStaff }: DemoRecords, { storeId }: Store) => storeStaff.filter(one => one.storeId === storeId)
/**
 * Searches this store's staff only, so an id from another store counts as not found.
 */
const findStaff = (records: DemoRecords, store: Store, id: unknown) =>
  staffOf(records, store).find(one => String(one.id) === String(id)) ?? refuse('员工不存在')

export const area: Area = {
  records: () => ({
    stores: [firstStore()],
    storeStaff: [
      staff(1, '周掌柜', '13800000001', 0),
      staff(2, '沈青', '13911110002', 1),
      staff(3, '小吴', '13911110003', 2),
      staff(4, '阿莲', '13911110004', 2),
    ],
  }),
  services: [
    service('mall-portal-api/api/member/center/getMemberStore', signedIn, ({ member, records }) => {
      const { mobile, memberCode, icon, nickName } = member
      const { staff, store } = workplaceOf(records, member) ?? {}
      // One customer entry stands for one store, so this counts entries with the member's mobile.
      const cardNum = records.storeCustomers.filter(one => mobile && one.mobile === mobile).length
      // A member without a workplace gets an empty object as store and no staffType.
      return { mobile, memberCode, icon, nickName, cardNum, staffType: staff?.staffType, store: store ?? {} }
    }),
    service(
      'mall-portal-api/api/store/updateShareCover',
      storeOwner,
      ({ store }, { shareCover }: { shareCover: string }) => {
        store.shareCover = shareCover
      },
    ),
    service(`${staffPath}getStaffList`, storeOwner, ({ records, store }) => staffOf(records, store)),
    service(`${staffPath}create`, storeOwner, ({ records, store }, { mobile, fullName, staffType }: StoreStaff) => {
      if (!/^1[1-9]\d{9}$/.test(mobile)) refuse('请输入正确的手机号')
      if (!fullName) refuse('请输入姓名')
      // Looks through all stores, not just this one, to keep the mobile unique.
      if (records.storeStaff.some(one => one.mobile === mobile)) refuse('该手机号已是门店员工')
      // Anything but 1 becomes an employee, so a request for 0 gives 2 and can't add a second
      // founder.
      const role = Number(staffType) === 1 ? 1 : 2
      // storeId comes after the spread to replace the 501 that staff fills in.
      records.storeStaff.push({ ...staff(nextNumber(records), fullName, mobile, role), storeId: store.storeId })
    }),
    service(`${staffPath}update`, storeOwner, ({ records, store }, { id, fullName }: StoreStaff) => {
      findStaff(records, store, id).fullName = fullName || refuse('请输入姓名')
    }),
    service(`${staffPath}delete`, storeOwner, ({ records, store }, { id }: StoreStaff) => {
      const one = findStaff(records, store, id)
      // The founder's staffType is 0, the only falsy one.
      if (!one.staffType) refuse('创始人不能删除')
      // The index must come from the full list, as staffOf returns a filtered copy.
      records.storeStaff.splice(records.storeStaff.indexOf(one), 1)
    }),
  ],
}
