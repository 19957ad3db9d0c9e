import type { w_storeInfoStorage } from '@/types/store'
import { photo } from '../pictures/photo'
import { type Access, type Area, type MemberCall, refuse, service, signedIn } from '../service'

export type Store = NonNullable<w_storeInfoStorage['store']>

declare module '../records' {
  interface DemoRecords {
    /** The members' own stores, by member code. */
    stores: Record<string, Store>
  }
}

interface StoreCall extends MemberCall {
  store: Store
}

/** For services that a merchant calls for the own store. */
export const storeOwner: Access<StoreCall> = call => {
  const given = signedIn(call)
  const store = call.records.stores[given.member.memberCode]
  if (!store || String(store.storeId) !== call.header('w_store_id')) refuse('请先创建门店')
  return { ...given, store }
}

const stores = (): Record<string, Store> => ({
  M10002: {
    storeId: 501,
    name: '周记暖食铺',
    icon: photo('shop', 'lemon', 'face'),
    mobile: '13800000001',
    locationName: '环城北路318号',
    locationAddress: '浙江省杭州市拱墅区武林街道环城北路318号',
    lat: 30.2741,
    lng: 120.1551,
    categoryId: 1,
    categoryName: '美食',
    storeBg: photo('noodles', 'cream', 'stand'),
    ownerQrcode: '',
    isOpenAuth: 1,
    authStatus: 3,
    failMsg: '',
    storeMemberCode: 'M10002',
    operateList: JSON.stringify([
      { weekList: [0, 1, 2, 3, 4], timeArr: [{ begin: '09:00', end: '21:00' }] },
      { weekList: [5, 6], timeArr: [{ begin: '10:00', end: '22:00' }] },
    ]),
  },
})

export const area: Area = {
  records: () => ({ stores: stores() }),
  services: [
    service('mall-portal-api/api/member/center/getMemberStore', signedIn, ({ member, records }) => ({
      mobile: member.mobile,
      memberCode: member.memberCode,
      icon: member.icon,
      nickName: member.nickName,
      store: records.stores[member.memberCode] ?? {},
    })),
    service(
      'mall-portal-api/api/store/updateShareCover',
      storeOwner,
      ({ store }, { shareCover }: { shareCover: string }) => {
        store.shareCover = shareCover
      },
    ),
  ],
}
