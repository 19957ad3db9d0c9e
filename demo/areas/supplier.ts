import { photo } from '../pictures/photo'
import { type Area, anyone, inDomain, paged, service } from '../service'

interface Supplier {
  id: number
  name: string
  logo_img: string
  category: { name: string } | null
}

declare module '../records' {
  interface DemoRecords {
    suppliers: Supplier[]
  }
}

const seeded = (): Supplier[] => [
  { id: 1, name: '云岭果园', logo_img: photo('peach', 'peach', 'face'), category: { name: '新鲜水果' } },
  { id: 2, name: '南岸皮具工坊', logo_img: photo('handbag', 'cream', 'face'), category: { name: '箱包' } },
  { id: 3, name: '晨雾咖啡', logo_img: photo('coffee', 'lemon', 'face'), category: null },
]

export const area: Area = {
  records: () => ({ suppliers: seeded() }),
  services: inDomain('SUPPLIERS_MAIN_DOMAIN', [
    service('plugin/suppliers/api/supplier/supplier-by-ids', anyone, ({ records }, { ids = [] }: { ids?: unknown[] }) =>
      records.suppliers.filter(({ id }) => ids.map(String).includes(String(id))),
    ),
    service('plugin/suppliers/api/supplier/index', anyone, call => paged(call.records.suppliers, call)),
  ]),
}
