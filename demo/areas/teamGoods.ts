import type { CatalogueGoods } from '../catalogue'
import { shelf } from '../catalogue/shelves'
import { servicesOf } from '../orders/programmes'
import { type Area, anyone, inDomain, paged, service } from '../service'

declare module '../records' {
  interface DemoRecords {
    /** Goods that teams buy, by sales programme. */
    activities: Record<TeamProgramme, TeamActivity[]>
  }
}

const programmes = ['groupBooking', 'lucklyBuying', 'groupBookingRole'] as const
export type TeamProgramme = (typeof programmes)[number]

export interface TeamActivity {
  id: number
  product: CatalogueGoods
  lowest_price: { active_price: number }
  /** How big a team may be: `layer` in group booking, `level` in the others. */
  layer?: { people_num: number }[]
  level?: { member_number: number }[]
  winner_num?: number
  loser_reward?: number
  team_list?: { member: { nickName: string }; level_sku: { member_number: number }; join_member: object[] }[]
}

const teams = (size: number) =>
  ['南风', '糖糖妈妈', '青禾'].map((nickName, index) => ({
    member: { nickName },
    level_sku: { member_number: size },
    join_member: Array.from({ length: 1 + (index % (size - 1)) }, () => ({})),
  }))

/** The bigger the team, the lower the price: `place` counts the sizes from the smallest. */
export const teamPrice = (salePrice: number, place: number) => Math.round(salePrice * (0.8 - place * 0.03) * 10) / 10

function activitiesOf(programme: TeamProgramme, goods: CatalogueGoods[]): TeamActivity[] {
  const sizes = programme === 'groupBooking' ? [2, 3, 5] : [3, 5, 10]
  return goods.map((product, index) => {
    // What the largest team pays.
    const activityPrice = teamPrice(product.salePrice, sizes.length - 1)
    // What it costs without a team is what teams see struck out.
    const skuStockLst = product.skuStockLst.map(sku => ({ ...sku, costPrice: sku.salePrice }))
    return {
      id: 300 + programmes.indexOf(programme) * 100 + index,
      product: { ...product, activityPrice, costPrice: '', skuStockLst },
      lowest_price: { active_price: activityPrice },
      ...(programme === 'groupBooking'
        ? { layer: sizes.map(people_num => ({ people_num })) }
        : { level: sizes.map(member_number => ({ member_number })) }),
      ...(programme === 'groupBookingRole' && { winner_num: 1, loser_reward: 2, team_list: index % 2 ? [] : teams(3) }),
    }
  })
}

export const area: Area = {
  records: others => ({
    activities: {
      groupBooking: activitiesOf('groupBooking', shelf(others, 'groupBooking')),
      lucklyBuying: activitiesOf('lucklyBuying', shelf(others, 'lucklyBuying')),
      groupBookingRole: activitiesOf('groupBookingRole', shelf(others, 'groupBookingRole')),
    },
  }),
  services: programmes.flatMap(programme => {
    const { domain, list } = servicesOf(programme)
    const base = list.replace('/pageOrder', '')
    return inDomain(domain, [
      service(`${base}/getActivesByIds`, anyone, ({ records }, { ids = [] }: { ids?: unknown[] }) =>
        records.activities[programme].filter(({ id }) => ids.map(String).includes(String(id))),
      ),
      // The page that is asked for stands in the body here.
      service(`${base}/memberActivePage`, anyone, ({ records }, query: object) =>
        paged(records.activities[programme], { query }),
      ),
    ])
  }),
}
