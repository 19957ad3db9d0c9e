import type { memberReceiveAddress } from '@/types/address'
import { nextNumber } from '../numbers'
import type { DemoRecords } from '../records'
import { rowsOf } from '../rows'
import { type Area, type MemberCall, refuse, service, signedIn } from '../service'
import { regionsUnder } from './regions'

type Address = memberReceiveAddress & { id: number }

declare module '../records' {
  interface DemoRecords {
    /** Where members have things delivered, by member code. */
    addresses: Record<string, Address[]>
  }
}

export const addressesOf = ({ records, member }: { records: DemoRecords; member: MemberCall['member'] }) =>
  rowsOf(records.addresses, member.memberCode)

const isSame = (id: unknown) => (address: Address) => String(address.id) === String(id)

const findAddress = (call: MemberCall, id: unknown) =>
  addressesOf(call).find(isSame(id)) ?? refuse('收货地址不存在，请刷新后重试')

/** Where a new order goes unless the member says otherwise. */
export const defaultAddressOf = (call: MemberCall) =>
  addressesOf(call).find(({ defaultStatus }) => Number(defaultStatus) === 1) ?? addressesOf(call)[0]

const zhejiang = { province: '浙江省', provinceCode: '330000', city: '杭州市', cityCode: '330100' }

const at = (region: string, regionCode: string, street: string, streetCode: string) => ({
  ...zhejiang,
  region,
  regionCode,
  street,
  streetCode,
})

const wenxin = at('西湖区', '330106', '文新街道', '330106013')
const changhe = at('滨江区', '330108', '长河街道', '330108002')
const wulin = at('拱墅区', '330105', '武林街道', '330105013')

const xiaoman = { name: '林小满', mobile: '13800000000' }
const zhou = { name: '周掌柜', mobile: '13800000001' }

const seeded: DemoRecords['addresses'] = {
  M10001: [
    { id: 1, ...xiaoman, ...wenxin, detailAddress: '竞舟路 88 号 3 幢 1202 室', defaultStatus: 1 },
    { id: 2, ...xiaoman, ...changhe, detailAddress: '江南大道 588 号恒鑫大厦 9 楼前台', defaultStatus: 0 },
  ],
  M10002: [
    { id: 3, ...zhou, ...wulin, detailAddress: '中山北路 310 号周记暖食铺', defaultStatus: 1 },
    { id: 4, ...zhou, ...wenxin, detailAddress: '文二西路 21 号 2 单元 501 室', defaultStatus: 0 },
  ],
}

/** What the app sends, as far as it is an address. */
function readAddress({ name, mobile, detailAddress, defaultStatus, ...sent }: memberReceiveAddress) {
  if (!name || !detailAddress) refuse('请完善收货信息')
  if (!/^1[1-9]\d{9}$/.test(String(mobile))) refuse('联系电话格式不正确')
  const { province, provinceCode, city, cityCode, region, regionCode, street, streetCode } = sent
  if (!regionsUnder(cityCode).some(({ id }) => String(id) === String(regionCode)) || !street) refuse('请选择所在地区')
  const place = { province, provinceCode, city, cityCode, region, regionCode, street, streetCode }
  return { name, mobile, detailAddress, ...place, defaultStatus: Number(defaultStatus) ? 1 : 0 } as const
}

/** There is one default at most. */
function settleDefault(call: MemberCall, address: Address) {
  const others = addressesOf(call).filter(one => one !== address)
  if (address.defaultStatus) for (const other of others) other.defaultStatus = 0
}

const path = (name: string) => `mall-portal-api/api/member/address/${name}`

export const area: Area = {
  records: () => ({ addresses: structuredClone(seeded) }),
  services: [
    service(path('listAll'), signedIn, addressesOf),
    service(path('getItem'), signedIn, (call, { id }: { id: unknown }) => findAddress(call, id)),
    service(path('create'), signedIn, (call, sent: memberReceiveAddress) => {
      const address = { id: nextNumber(call.records), ...readAddress(sent) }
      addressesOf(call).unshift(address)
      settleDefault(call, address)
    }),
    service(path('update'), signedIn, (call, sent: memberReceiveAddress) => {
      settleDefault(call, Object.assign(findAddress(call, sent.id), readAddress(sent)))
    }),
    service(path('delete'), signedIn, (call, { ids = [] }: { ids?: unknown[] }) => {
      const gone = ids.map(id => findAddress(call, id))
      call.records.addresses[call.member.memberCode] = addressesOf(call).filter(one => !gone.includes(one))
    }),
  ],
}
