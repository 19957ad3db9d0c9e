/*
 * Keeps a store's speakers and voice phones in two separate record lists, with one factory
 * building the same list and delete services for both. Adding exists for speakers alone. All these
 * services go through inStore, and listing and deleting also compare storeId, because a list holds
 * the devices of more than one store.
 */
import type { voiceBoxDevice } from '@/types/voiceBox'
import { nextNumber } from '../numbers'
import { type Area, refuse, service } from '../service'
import { inStore } from './store'

type Device = voiceBoxDevice & { storeId: number }

declare module '../records' {
  interface DemoRecords {
    /** What tells stores that money came in: speakers, and phones with the broadcast app. */
    speakers: Device[]
    voicePhones: Device[]
  }
}

/** The services of one kind of device. */
const servicesOf = (name: 'device' | 'token', list: string, kind: 'speakers' | 'voicePhones') => [
  service(`mall-portal-api/api/store/broadcast/${name}/${list}`, inStore, ({ records, store }) =>
    records[kind].filter(({ storeId }) => storeId === store.storeId),
  ),
  service(`mall-portal-api/api/store/broadcast/${name}/delete`, inStore, ({ records, store }, { id }: Device) => {
    // The id may arrive as text, hence Number. Another store's id counts as not found.
    const at = records[kind].findIndex(one => one.id === Number(id) && one.storeId === store.storeId)
    // This has to stop the call, since splice with -1 would remove the last row of the list.
    if (at < 0) refuse('设备不存在')
    records[kind].splice(at, 1)
  }),
]

export const area: Area = {
  records: () => ({
    speakers: [{ id: 1, storeId: 501, deviceId: 'YX20260318001', broadcastContent: '' }],
    voicePhones: [
      { id: 1, storeId: 501, deviceToken: 'a3f0c9d27be14c55', isOpenVoice: 1 },
      { id: 2, storeId: 501, deviceToken: '71bd5e08f2aa4f19', isOpenVoice: 0 },
    ],
  }),
  services: [
    ...servicesOf('device', 'getDeviceList', 'speakers'),
    ...servicesOf('token', 'getTokenList', 'voicePhones'),
    service('mall-portal-api/api/store/broadcast/device/create', inStore, (call, { deviceId, ...own }: Device) => {
      const { records, store } = call
      if (!deviceId) refuse('请输入设备号')
      // Dropping the earlier row with this deviceId makes a repeated registration replace it,
      // under a new id, instead of adding a duplicate.
      const others = records.speakers.filter(one => one.deviceId !== deviceId)
      records.speakers = [
        ...others,
        { id: nextNumber(records), storeId: store.storeId, deviceId, broadcastContent: own.broadcastContent ?? '' },
      ]
    }),
  ],
}
