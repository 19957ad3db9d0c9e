import type { pickupPoint } from '@/types/pickupPoint'
import { nextNumber } from '../numbers'
import { type Area, refuse, service } from '../service'
import { storeOwner } from './store'

declare module '../records' {
  interface DemoRecords {
    pickupPoints: pickupPoint[]
  }
}

const seeded = (): pickupPoint[] => [
  {
    id: 1,
    name: '总店自提柜',
    detailAddress: '环城北路318号一楼',
    realName: '周掌柜',
    mobile: '13800000001',
    isOpen: 1,
  },
  { id: 2, name: '陈姐便利店', detailAddress: '体育场路216号', realName: '陈姐', mobile: '', isOpen: 1 },
]

const path = (action: string) => `mall-portal-api/api/store/offline-address/${action}`
const find = (points: pickupPoint[], id: unknown) =>
  points.find(point => String(point.id) === String(id)) ?? refuse('自提点不存在')

export const area: Area = {
  records: () => ({ pickupPoints: seeded() }),
  services: [
    service(path('getOfflineAddressList'), storeOwner, ({ records }) => records.pickupPoints),
    service(path('create'), storeOwner, ({ records }, point: pickupPoint) => {
      if (!point.name) refuse('请输入自提点名称')
      records.pickupPoints.push({ ...point, id: nextNumber(records) })
    }),
    service(path('update'), storeOwner, ({ records }, { id, ...point }: pickupPoint) => {
      Object.assign(find(records.pickupPoints, id), point)
    }),
    service(path('delete'), storeOwner, ({ records: { pickupPoints } }, { id }: pickupPoint) => {
      pickupPoints.splice(pickupPoints.indexOf(find(pickupPoints, id)), 1)
    }),
  ],
}
