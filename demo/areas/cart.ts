/*
 * Keeps two carts for each member, one for the mall and one for local stores, and runs the same
 * functions on both; kind picks the cart and defaults to the mall's. Stored lines hold just ids,
 * number and tick, while names, prices and stock are looked up in the goods whenever a cart is
 * shown. Adding and updating pass through checkNumber before they write.
 */
import type { cartProduct, memberCart } from '@/types/cart'
import { rowsOf } from '../rows'
import { type Area, inDomain, type MemberCall, refuse, service, signedIn } from '../service'
import { exact } from '../sums'
import { soldAs } from './goods'
import { findShop } from './localStore'
import type { OrderLine } from './order'

declare module '../records' {
  interface DemoRecords {
    /** What members have put into their carts, by member code, newest first. */
    carts: Record<string, CartLine[]>
    /** The same for goods of local stores. */
    storeCarts: Record<string, CartLine[]>
  }
}

type CartLine = Pick<cartProduct, 'productId' | 'productSkuId' | 'buyNum' | 'isSelected'>
type Variant = { productId: number | string; productSkuId: number | string }

/**
 * A request may send ids as text, so both sides are compared as numbers.
 */
const isSame = (line: Variant, { productId, productSkuId }: Variant) =>
  Number(line.productId) === Number(productId) && Number(line.productSkuId) === Number(productSkuId)

type Kind = 'carts' | 'storeCarts'

/**
 * New lines are put straight into the list returned here, so it has to be the stored one and not a
 * copy.
 */
const linesOf = ({ records, member }: MemberCall, kind: Kind = 'carts') => rowsOf(records[kind], member.memberCode)

const goodsOf = ({ records }: MemberCall, { productId, productSkuId }: Variant) => {
  const goods = soldAs(records, productId)
  return { goods, sku: goods?.skuStockLst.find(({ id }) => id === Number(productSkuId)) }
}

/**
 * A line whose goods are gone is left out; one whose variant is gone or out of stock goes to the
 * invalid list. Only ticked lines in stock count: 2 pieces ticked at 30 and 1 unticked at 50 make
 * 60.
 */
function cartOf(call: MemberCall, lines = linesOf(call)): memberCart {
  const cart: memberCart = { productLst: [], invalidProductLst: [], productAmount: 0 }
  for (const line of lines) {
    const { goods, sku } = goodsOf(call, line)
    if (!goods) continue

    const { productName, albumUrl, specsType } = goods
    // A missing variant falls back to the price of the goods.
    const specTotalAmount = exact((sku?.salePrice ?? goods.salePrice) * line.buyNum)
    const shown = {
      ...line,
      productName,
      albumUrl: sku?.albumUrl ?? albumUrl,
      specsType,
      spData: sku?.spData ?? '',
      specTotalAmount,
    }
    if (!sku?.stock) cart.invalidProductLst.push(shown)
    else cart.productLst.push(shown)
  }
  const chosen = cart.productLst.filter(({ isSelected }) => isSelected)
  cart.productAmount = exact(chosen.reduce((sum, { specTotalAmount }) => sum + Number(specTotalAmount), 0))
  return cart
}

function removeLines(call: MemberCall, removed: Variant[], kind?: Kind) {
  // Variants that aren't in the cart are passed over. The stored list is replaced, so one fetched
  // earlier is out of date afterwards.
  const rest = linesOf(call, kind).filter(line => !removed.some(variant => isSame(line, variant)))
  call.records[kind ?? 'carts'][call.member.memberCode] = rest
}

/** What was ordered leaves the cart. */
export const removeOrdered = (call: MemberCall, ordered: OrderLine[], kind?: Kind) =>
  removeLines(
    call,
    ordered.map(({ goods, sku }) => ({ productId: goods.productId, productSkuId: sku?.id ?? 0 })),
    kind,
  )

function update(call: MemberCall, { buyNum, isSelected, ...variant }: CartLine, kind?: Kind) {
  const line = linesOf(call, kind).find(one => isSame(one, variant)) ?? refuse('商品已不在购物车中')
  // buyNum is the new total, not an addition. The check runs before the assignment, so a refused
  // number leaves the line as it was.
  Object.assign(line, { buyNum: checkNumber(call, variant, buyNum), isSelected: Number(isSelected) ? 1 : 0 })
}

function checkNumber(call: MemberCall, variant: Variant, buyNum: unknown) {
  const { goods, sku } = goodsOf(call, variant)
  const number = Number(buyNum)
  // The stock check below reads sku, so this has to come first. A stock of 3 lets 1 to 3 through;
  // 0, 1.5 and 4 are refused.
  if (!goods || !sku) refuse('商品已下架')
  if (!Number.isInteger(number) || number < 1) refuse('购买数量不正确')
  if (number > sku.stock) refuse(`库存不足，仅剩 ${sku.stock} 件`)
  return number
}

function add(call: MemberCall, lines: CartLine[], { buyNum, ...variant }: CartLine) {
  const known = lines.find(line => isSame(line, variant))
  // The sum is what gets checked: with 2 in the cart and 3 more asked for, the stock has to cover
  // 5.
  const number = checkNumber(call, variant, Number(buyNum) + (known?.buyNum ?? 0))
  if (known) Object.assign(known, { buyNum: number, isSelected: 1 })
  else {
    // Stored as numbers, because the store's cart call compares productId with ===.
    const [productId, productSkuId] = [Number(variant.productId), Number(variant.productSkuId)]
    lines.unshift({ productId, productSkuId, buyNum: number, isSelected: 1 })
  }
}

const path = (name: string) => `mall-portal-api/api/member/cart/${name}`

export const area: Area = {
  records({ goods }) {
    // The first variant without stock goes into the seeded cart, so that its invalid list isn't
    // empty.
    const soldOut = goods.flatMap(({ productId, skuStockLst }) =>
      skuStockLst.filter(({ stock }) => !stock).map(({ id }) => ({ productId, productSkuId: id })),
    )
    // A missing place in the goods gives no line. The first one found gets 1 piece and a tick, the
    // second 2 pieces and no tick.
    const inStock = [goods[30], goods[55]].flatMap(one =>
      one ? { productId: one.productId, sku: one.skuStockLst[0] } : [],
    )
    return {
      storeCarts: {},
      carts: {
        M10001: [
          ...inStock.map(
            ({ productId, sku }, index): CartLine => ({
              productId,
              productSkuId: sku?.id ?? 0,
              buyNum: index + 1,
              isSelected: index ? 0 : 1,
            }),
          ),
          ...soldOut.slice(0, 1).map((variant): CartLine => ({ ...variant, buyNum: 1, isSelected: 0 })),
        ],
      },
    }
  },
  services: [
    service(path('createCart'), signedIn, (call, line: CartLine) => add(call, linesOf(call), line)),
    ...inDomain('STORE_MAIN_DOMAIN', [
      service('api/cart/add', signedIn, (call, line: CartLine) => add(call, linesOf(call, 'storeCarts'), line)),
      service('api/cart/edit', signedIn, (call, line: CartLine) => update(call, line, 'storeCarts')),
      service('api/cart/del', signedIn, (call, { delItemReqLst }: { delItemReqLst: Variant[] }) =>
        removeLines(call, delItemReqLst, 'storeCarts'),
      ),
      service('api/cart/store', signedIn, (call, { store_id }: { store_id?: unknown }) => {
        const { goods_list } = findShop(call, store_id)
        const isSold = ({ productId }: CartLine) => goods_list.some(one => one.productId === productId)
        // A member has one list for all local stores, so it is narrowed to what this shop sells.
        const cart = cartOf(call, linesOf(call, 'storeCarts').filter(isSold))
        const { productLst, productAmount } = cart
        return { productCount: productLst.length, productAmount, cartItemResLst: productLst.length ? [cart] : [] }
      }),
    ]),
    service(path('getMemberCart'), signedIn, call => ({
      cartItemResLst: linesOf(call).length ? [cartOf(call)] : [],
    })),
    service(path('updateCart'), signedIn, (call, line: CartLine) => update(call, line)),
    service(path('deleteCart'), signedIn, (call, { delItemReqLst }: { delItemReqLst: Variant[] }) =>
      removeLines(call, delItemReqLst),
    ),
    service(path('clearInvalid'), signedIn, call => {
      // Goes by the same stock test as cartOf, and drops lines whose goods are gone as well.
      const rest = linesOf(call).filter(line => goodsOf(call, line).sku?.stock)
      call.records.carts[call.member.memberCode] = rest
    }),
  ],
}
