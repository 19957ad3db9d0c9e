/*
 * Lets a member open a store, fill in its set-up pages and have it certified. open creates the
 * store with authStatus 1, authStore moves it to 2 and notes the time, and follow moves it to 3
 * when the review time is over. The page services come from keep, which writes the listed fields
 * and brings the matching local store up to date.
 */
import { nextNumber } from '../numbers'
import { photo } from '../pictures/photo'
import { type Area, type MemberCall, refuse, service, signedIn } from '../service'
import { asLocal, nextShop } from './localStore'
import { type Store, storeOwner, workplaceOf } from './store'

declare module '../records' {
  interface DemoRecords {
    /** When stores asked to be certified, in ms. */
    storeReviews: Map<number, number>
  }
}

/** How long the platform looks at a licence, in ms. */
const reviewTime = 30_000
const categories = ['美食', '饮品甜点', '生鲜果蔬', '美容美发', '亲子乐园', '生活服务', '服装鞋包', '运动健身'].map(
  (name, index) => ({ id: index + 1, name }),
)

const base = 'mall-portal-api/api/store/'
/** Keeps the fields of one set-up page. */
const keep = (action: string, fields: (keyof Store)[], check?: (data: Partial<Store>) => unknown) =>
  service(`${base}${action}`, storeOwner, ({ records, store }, data: Partial<Store>) => {
    // The check comes before the first write, so a refused form changes nothing.
    check?.(data)
    // Only undefined is skipped: an empty string or a 0 overwrites the old value. Fields of the
    // form that aren't listed are ignored.
    for (const field of fields) if (data[field] !== undefined) store[field] = data[field]
    // The local store is an object of its own with the same id, and would go on showing the old
    // values without this.
    const local = records.localStores.find(({ id }) => id === store.storeId)
    if (local) Object.assign(local, asLocal(store))
  })

const place = ['lat', 'lng', 'locationName', 'locationAddress'] as const
const region = ['province', 'provinceCode', 'city', 'cityCode', 'region', 'regionCode', 'street', 'streetCode'] as const

function open({ records, member }: MemberCall, { name, ...form }: Partial<Store>) {
  const { mobile = '', nickName = '', icon = '', memberCode } = member
  if (!mobile) refuse('请先绑定手机号')
  if (!name) refuse('请输入店铺名称')
  if (workplaceOf(records, member)) refuse('您已有门店')

  const storeId = nextShop(records)
  // Picks the place and region fields alone, so nothing else in the form, such as an authStatus,
  // gets into the new store.
  const located = Object.fromEntries([...place, ...region].map(field => [field, form[field]]))
  records.stores.push({
    ...located,
    storeId,
    name,
    mobile,
    icon: photo('shop', 'mint', 'face'),
    isOpenAuth: 1,
    authStatus: 1,
    failMsg: '',
    storeMemberCode: memberCode,
  })
  records.storeStaff.push({ id: nextNumber(records), storeId, icon, fullName: nickName, mobile, staffType: 0 })
}

export const area: Area = {
  records: () => ({ storeReviews: new Map() }),
  follow({ stores, storeReviews }) {
    for (const [storeId, since] of storeReviews) {
      const store = stores.find(one => one.storeId === storeId)
      // A request stays in the map until its time is up: after 29,999 ms it waits, at 30,000 ms it
      // goes through. Deleting the current entry of a Map doesn't disturb the loop.
      if (!store || Date.now() - since < reviewTime) continue
      store.authStatus = 3
      storeReviews.delete(storeId)
    }
  },
  services: [
    service('mall-portal-api/api/member/center/openStore', signedIn, open),
    service(
      'mall-portal-api/api/member/info/updateMemberMa',
      signedIn,
      ({ member }, { nickName, avatarUrl }: { nickName?: string; avatarUrl?: string }) => {
        if (nickName) member.nickName = nickName
        if (avatarUrl) member.icon = avatarUrl
      },
    ),
    keep('updateIcon', ['icon']),
    keep('updateName', ['name'], ({ name }) => name || refuse('请输入店铺名称')),
    keep('updateAddress', [...place, ...region]),
    keep('updateMobile', ['mobile']),
    keep('updateStoreBg', ['storeBg']),
    keep('updateQrcode', ['ownerQrcode']),
    keep('updateOperate', ['operateList']),
    service(`${base}listCategory`, storeOwner, () => categories),
    service(`${base}updateCategory`, storeOwner, ({ store }, { categoryId }: { categoryId: unknown }) => {
      const chosen = categories.find(({ id }) => id === Number(categoryId)) ?? refuse('请选择类目')
      Object.assign(store, { categoryId: chosen.id, categoryName: chosen.name })
    }),
    service(
      `${base}authStore`,
      storeOwner,
      ({ records, store }, { idCard = '' }: { idCard?: string; realName: string; businessLicense: string }) => {
        // Only authStatus 1 may ask, so a second request can't start the review time again.
        if (store.authStatus !== 1) refuse('请勿重复提交')
        // Seventeen digits, then a digit or an X in either case.
        if (!/^\d{17}[\dXx]$/.test(idCard)) refuse('身份证号码格式不正确')
        Object.assign(store, { authStatus: 2, failMsg: '' })
        records.storeReviews.set(store.storeId, Date.now())
      },
    ),
  ],
}
