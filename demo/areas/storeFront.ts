import { randomUUID } from 'node:crypto'
import type { publicStoreInfo } from '@/types/store'
import { type Area, anyone, refuse, service, signedIn } from '../service'
import { inStore } from './store'

declare module '../records' {
  interface DemoRecords {
    /** Codes that members show at a counter, with their mobiles. */
    memberQrCodes: Map<string, string>
  }
}

const front = 'mall-portal-api/api/home/store/'
const center = 'mall-portal-api/api/member/center/'

/** What a member's own store shows to everybody else, and how it knows them again. */
export const area: Area = {
  ways: [{ on: 'mine', title: '门店助手', picture: 'shop', path: '/store-app/home/index' }],
  records: () => ({ memberQrCodes: new Map() }),
  services: [
    service(`${front}getStoreItem`, anyone, ({ records }, { storeId }: { storeId?: unknown }): publicStoreInfo => {
      const store = records.stores.find(one => String(one.storeId) === String(storeId)) ?? refuse('门店不存在')
      const { name, icon, storeBg, categoryName, operateList, locationName, locationAddress, lat, lng } = store
      const { mobile, ownerQrcode, shareCover } = store
      return {
        storeId: store.storeId,
        name,
        icon,
        storeBg,
        categoryName,
        operateStatus: records.localStores.find(({ id }) => id === store.storeId)?.operate_status === 2 ? 0 : 1,
        operateList,
        locationName,
        locationAddress,
        lat,
        lng,
        mobile,
        ownerQrcode,
        storeShareCover: shareCover as string | undefined,
      }
    }),
    service(`${center}getQrCode`, signedIn, ({ records, member }, { qrCodeInfo }: { qrCodeInfo?: string }) => {
      if (qrCodeInfo) records.memberQrCodes.delete(qrCodeInfo)
      const code = randomUUID()
      records.memberQrCodes.set(code, member.mobile ?? '')
      return code
    }),
    service(
      `${center}getMobileByQrCode`,
      inStore,
      ({ records }, { qrCodeInfo = '' }: { qrCodeInfo?: string }) => records.memberQrCodes.get(qrCodeInfo) ?? 'null',
    ),
  ],
}
