import type { OrderProgrammeKey } from '@/components/order/programmes'
import type { Services } from '@/libs/http/services'
import type { requestOptions } from '@/libs/http/types'
import type { quota } from '@/libs/tools/shop/get'
import { isPlainRecord, listOf } from '@/libs/utils/values'
import type { Query } from '@/runtime/route'
import type { goodsDetail, teamActivity } from '@/types/goods'
import type { pageLink } from '@/types/link'

type Service = Pick<requestOptions, 'url' | 'domain' | 'isToken'>

/** What a programme's goods service answers: the goods, or what the programme says beside it. */
export interface GoodsAnswer {
  product?: goodsDetail
  productName?: string
  /** Of the template that the goods is shown with. */
  decorationId?: number | string
  activity?: teamActivity
  active?: teamActivity
}

/** Where posters of goods come from. */
export interface PosterSource extends Service {
  /** Of the template. */
  type: number
  /** The field that takes the page's own id, where posters aren't asked for by goods. */
  key?: string
}

/** What the pre-order service answers. Some programmes have made the order by then. */
export interface PreOrderAnswer {
  confirmOrderKey?: string
  orderNo?: string
  isNeedPay?: number | string
}

/** A programme whose goods are bought by teams. */
export interface TeamSale {
  service: Services
  /** The field by which a variant tells the size of its team. */
  sizeField: 'layer_id' | 'level_id'
  /** The field of the answer that holds the pre-order's key. */
  keyField: 'confirmOrderKey' | 'confirmCode'
  /** Nothing is bought before the activity has begun. */
  mustRun?: boolean
}

/**
 * How a sales programme shows a goods and orders it, up to the confirm page. Its order programme takes over there.
 * Whatever is as in the mall stays out of the record.
 */
export interface SaleProgramme {
  orderType: OrderProgrammeKey
  /** In the page log. */
  title?: string
  /** Where the goods comes from: the service, and the field of its body that takes the id. */
  detail: Service & { key: string }
  /** The goods lies in the answer's `product`, not in the answer itself. */
  isInProduct?: boolean
  /** Lays into the goods what the programme says beside it, such as a price of its own. */
  complete?(goods: goodsDetail, answer: unknown): goodsDetail
  /** Which boxes of the goods template show; "base" unless said. */
  typeInMode?: string
  /** Goods are shown without the choice of their options. */
  hasNoSpecBox?: boolean
  /** The goods page has a button for the cart; "ordinary": unless the goods comes from abroad or a short video. */
  hasCartButton?: 'ordinary' | 'delivered'
  /** A further call tells who supplies the goods. */
  hasSupplier?: boolean
  /** The goods page loads on its first show only. */
  loadsOnce?: boolean
  /** Leads back after refusals alone, not while it is switched off. */
  tellsRefusalsAlone?: boolean
  /** In front of the price of a goods without options. */
  priceSign?: string
  /** Below the price. */
  priceTags?(answer: GoodsAnswer): { label: string; value: string }[]
  /** The page's buy button, if its text isn't `buyText`. */
  pageBuyText?(answer: GoodsAnswer): string
  /** If not the mall's. */
  poster?: PosterSource
  /** What the page was opened with and the order has to know. */
  extendInfo?(query: Query): object | undefined

  /** Creates the pre-order, if not the service that the order programme goes on with. */
  preOrder?: Service
  /** What the platform calls this way of buying: 1 unless said. */
  orderForm?: number
  /** That makes the order itself, without a confirm page. */
  isOrderedAtOnce?: boolean
  /** The purchase names the goods as its record does, not as the page's address. */
  isBoughtByRecord?: boolean
  /** Puts a goods into the cart. Without it there is no button for that. */
  cartSubmit?: Service
  /** How many pieces a member may buy. Left out, it is what the goods says. */
  quota?(goods: goodsDetail): quota | undefined
  /** No quantity row: always one. */
  isHideAmount?: boolean
  /** Cross-border goods ask for real-name data first. */
  isRealName?: boolean
  buyText?: string
  /** The member confirms what one piece of the first variant takes. */
  hasNoChoice?: boolean
  /** Bought without a popup: one piece of the first variant. */
  isImmediate?: boolean
  /** Behind the price while the choice is open. */
  startPriceText?: string
  /** If not the confirm page of `orderType`. */
  next?(answer?: PreOrderAnswer | null): pageLink | undefined
  team?: TeamSale
}

/** The goods in what the programme's service answers. Each of its lists is one. */
export function goodsOf({ isInProduct, team, complete }: SaleProgramme, answer: unknown) {
  const goods: unknown = isInProduct ? (answer as GoodsAnswer | null)?.product : answer
  if (!isPlainRecord(goods)) return undefined

  const tidy = withLists(goods)
  // Lists by the size of the team.
  if (team) tidy.skuStockLst = mapValues(Object(goods.skuStockLst), value => rowsOf(value))
  const found = tidy as unknown as goodsDetail
  return complete ? complete(found, answer) : found
}

const mapValues = (record: object, change: (value: unknown, name: string) => unknown) =>
  Object.fromEntries(Object.entries(record).map(([name, value]) => [name, change(value, name)]))

const withLists = (record: object): Record<string, unknown> =>
  mapValues(record, (value, name) => (name.endsWith('Lst') ? rowsOf(value) : value))

const rowsOf = (value: unknown) => listOf(value as unknown[]).map(row => (isPlainRecord(row) ? withLists(row) : row))

export interface TeamSaleProgramme extends SaleProgramme {
  team: TeamSale
}
