import { centreArea } from '../income/centres'
import { digitalStores, ofFirst, shownStore } from '../income/digitalStores'
import { inBase, type MemberCall, paged } from '../service'
import { customersOf } from './customers'

const base = 'apps/store-operation/api/operation/'
const mine = inBase(base)
const levels = [
  { id: 31, name: '省级运营中心', weight: 1 },
  { id: 32, name: '市级运营中心', weight: 2 },
  { id: 33, name: '区县运营中心', weight: 3 },
]

const partnersOf = (call: MemberCall) =>
  ofFirst(
    call,
    customersOf(call, 1)
      .slice(0, 4)
      .map((member, index) => ({
        member,
        store_number: digitalStores.filter(({ partner }) => partner === index).length,
      })),
  )

export const area = centreArea({
  code: 'store-operation',
  title: '运营中心',
  base,
  domain: 'STORE_OPERATION_DOMAIN',
  levels,
  held: { level_id: 32, province: '浙江省', city: '杭州市' },
  awards: ['门店流水收益', '合伙人管理收益', '区域分红'],
  kind: type_desc => ({ type_desc }),
  home: call => ({ partner_count: partnersOf(call).length, store_count: ofFirst(call, digitalStores).length }),
  notYet: () => -99,
  services: [
    mine('level', () => levels),
    mine('partner-list', call => paged(partnersOf(call), call)),
    mine('store-list', call => paged(ofFirst(call, digitalStores).map(shownStore), call)),
  ],
})
