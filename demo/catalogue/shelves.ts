/*
 * Cuts each programme's goods out of the catalogue by position, and lowers their prices where
 * `parts` has an entry. Ranges exclude their end, so gifts takes 24 goods, and they may overlap.
 */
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

export type Shelf = keyof typeof shelves

/** What part of the mall's price is left there. */
const parts: Partial<Record<Shelf, number>> = { discountArea: 0.8, wholesale: 0.85 }

/**
 * Works on copies, so the mall keeps its own prices. At 0.8 a price of 49 becomes 39.2, rounded to
 * a tenth, and 49 moves to costPrice.
 */
function reduced(goods: CatalogueGoods, part: number): CatalogueGoods {
  const priceOf = (salePrice: number) => Math.round(salePrice * part * 10) / 10
  const [salePrice, costPrice] = [priceOf(goods.salePrice), goods.salePrice]
  const skuStockLst = goods.skuStockLst.map(sku => ({
    ...sku,
    salePrice: priceOf(sku.salePrice),
    costPrice: sku.salePrice,
  }))
  return { ...goods, salePrice, activityPrice: salePrice, costPrice, skuStockLst }
}

export function shelf({ goods }: { goods: CatalogueGoods[] }, name: Shelf) {
  const part = parts[name]
  const all = goods.slice(...shelves[name])
  return part ? all.map(one => reduced(one, part)) : all
}
