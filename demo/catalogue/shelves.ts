import type { CatalogueGoods } from './index'

/** Where in the catalogue the goods stand that a programme sells. */
const shelves = {
  gifts: [6, 30],
  dealer: [10, 18],
  discountArea: [12, 52],
  wholesale: [30, 54],
  groupBooking: [40, 48],
  lucklyBuying: [48, 54],
  groupBookingRole: [54, 60],
  exchange: [60, 70],
  packages: [73, 96],
}

export const shelf = ({ goods }: { goods: CatalogueGoods[] }, name: keyof typeof shelves) =>
  goods.slice(...shelves[name])
