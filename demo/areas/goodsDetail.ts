import type { openTeam } from '@/types/goods'
import type { CatalogueGoods } from '../catalogue'
import { addPreOrder } from '../checkout/preOrder'
import { lineOf } from '../orders/build'
import { servicesOf } from '../orders/programmes'
import { photo } from '../pictures/photo'
import { type Area, anyone, type Call, inDomain, type MemberCall, paged, refuse, service, signedIn } from '../service'
import { favouritesOf } from './favourite'
import { exact } from './ledger'
import { type DemoTeam, shownTeam, type TeamChoice } from './team'
import type { TeamActivity, TeamProgramme } from './teamGoods'

function goodsOf(call: Call, id: unknown): CatalogueGoods {
  const { goods, retired } = call.records
  const found = goods.find(({ productId }) => productId === Number(id))
  if (!found || retired.includes(found.productId)) return refuse('商品已下架')
  return { ...found, isCollect: favouritesOf(call).includes(found.productId) ? 1 : 0 }
}

/** Services that answer a goods: where, by which field, and whether it lies in the answer's `product`. */
const details: [domain: string, path: string, key: string, isInProduct?: boolean][] = [
  ['APP_MAIN_DOMAIN', 'mall-portal-api/api/product/getItem', 'productId'],
  ['CUSTOM_GROUP_BUYING_LEVEL_DOMAIN', 'plugin/CustomGroupBuyingLevel/frontend/products/getItem', 'productId'],
  ['DISCOUNT_AREA_DOMAIN', 'plugin/discount-area/api/mine/goodsDetail', 'product_id'],
  ['DOCTOR_STORE_DOMAIN', 'plugin/doctor-store/frontend/product/getItem', 'productId'],
  ['STORE_MAIN_DOMAIN', 'api/goods/detail', 'productId'],
  ['DEALER_DOMAIN', 'plugin/dealer/api/goods/goods-detail', 'goods_id', true],
  ['ROSE_CONVERSION_DOMAIN', 'plugin/rose-conversion/api/goods/detail', 'productId', true],
  ['FREE_GIVING_DOMAIN', 'plugin/free-giving/api/goods/detail', 'productId', true],
]

type Asked = Record<string, unknown>

/** Sizes of the teams that an activity sells to. */
const sizesOf = ({ layer, level }: TeamActivity) =>
  (layer ?? []).map(({ people_num }) => people_num).concat((level ?? []).map(({ member_number }) => member_number))

/** The bigger the team, the lower the price. */
const priceFor = (activity: TeamActivity, salePrice: number, size: number) =>
  exact(Math.round(salePrice * (8 - sizesOf(activity).indexOf(size) / 2)) / 10)

function activityOf({ records }: Call, programme: TeamProgramme, id: unknown) {
  return records.activities[programme].find(one => String(one.id) === String(id)) ?? refuse('活动不存在或已结束')
}

/** Whoever leads a team that waits for members. */
const leaders = [
  { memberCode: 'F1', nickName: '阿喵', icon: photo('girl', 'mint', 'face') },
  { memberCode: 'F2', nickName: '南风', icon: photo('man', 'sky', 'face') },
]

/** Each size of an activity has a team that can be joined. */
function openTeamsOf({ records, visitor }: Call, programme: TeamProgramme, activity: TeamActivity): DemoTeam[] {
  const isOpen = (team: DemoTeam) =>
    team.programme === programme &&
    team.activityId === activity.id &&
    team.endsAt > Date.now() &&
    !team.joined.some(({ memberCode }) => memberCode === visitor?.member.memberCode) &&
    (shownTeam(records, team).join_member ?? []).length < team.size
  for (const [index, size] of sizesOf(activity).entries()) {
    if (records.teams.some(team => team.size === size && isOpen(team))) continue
    const leader = leaders[index % leaders.length]
    const goods = activity.product
    records.teams.push({
      id: 100_000 + records.teams.length,
      programme,
      activityId: activity.id,
      product: lineOf({ goods, sku: goods.skuStockLst[0], buyNum: 1 }, 0),
      size,
      joined: leader ? [leader] : [],
      endsAt: Date.now() + (3 + index * 4) * 36e5,
    })
  }
  return records.teams.filter(isOpen)
}

const shownOpen = ({ id, size, joined, endsAt }: DemoTeam): openTeam & { remain_time: number } => ({
  id,
  leader: joined[0],
  layer: { people_num: size },
  level: { member_number: size },
  need_number: size - 1,
  remain_time: Math.floor((endsAt - Date.now()) / 1000),
})

/** The goods of an activity, its variants under the size of the team that they are sold to. */
function teamGoods(call: Call, activity: TeamActivity, sizeField: string) {
  const { lowest_price, product, layer, level, winner_num } = activity
  const skuStockLst = Object.fromEntries(
    sizesOf(activity).map(size => [
      size,
      product.skuStockLst.map(sku => ({
        ...sku,
        activityPrice: priceFor(activity, sku.salePrice, size),
        active_id: activity.id,
        [sizeField]: size,
      })),
    ]),
  )
  const running = {
    status: 1,
    activityPrice: product.activityPrice,
    lowest_price: lowest_price.active_price,
    remain_time: 2 * 24 * 3600,
    layer,
    level,
    winner_num,
  }
  const state = { can_visit: 1, can_start: 1, status_message: '活动进行中' }
  return {
    ...state,
    product: { ...goodsOf(call, product.productId), ...state, activityPrice: product.activityPrice, skuStockLst },
    activity: running,
    active: running,
    decorationId: '',
  }
}

interface TeamSale {
  active_id: unknown
  product_sku_id: unknown
  buy_num: unknown
  layer_id?: unknown
  level_id?: unknown
  team_id?: unknown
}

function buyInTeam(call: MemberCall, programme: TeamProgramme, sale: TeamSale) {
  const activity = activityOf(call, programme, sale.active_id)
  const size = Number(sale.layer_id ?? sale.level_id)
  const buyNum = Number(sale.buy_num)
  const sku = activity.product.skuStockLst.find(({ id }) => id === Number(sale.product_sku_id))
  if (!sku || !sizesOf(activity).includes(size)) return refuse('请重新选择规格')
  if (!Number.isInteger(buyNum) || buyNum < 1 || buyNum > sku.stock) return refuse('库存不足')

  const choice: TeamChoice = { activity_id: activity.id, people_num: size }
  if (sale.team_id !== undefined) {
    const team = openTeamsOf(call, programme, activity).find(({ id }) => id === Number(sale.team_id))
    if (team?.size !== size) return refuse('该团已满员或已结束')
    choice.team_id = team.id
  }
  const price = priceFor(activity, sku.salePrice, size)
  const line = { goods: activity.product, sku: { ...sku, salePrice: price }, buyNum }
  return addPreOrder(call, programme, [line], { extendInfo: JSON.stringify(choice) })
}

const teams: [programme: TeamProgramme, sizeField: string, keyField: string][] = [
  ['groupBooking', 'layer_id', 'confirmOrderKey'],
  ['lucklyBuying', 'level_id', 'confirmCode'],
  ['groupBookingRole', 'level_id', 'confirmCode'],
]

export const area: Area = {
  services: [
    ...details.flatMap(([domain, path, key, isInProduct]) =>
      inDomain(domain, [
        service(path, anyone, (call, asked: Asked) => {
          const product = goodsOf(call, asked[key])
          return isInProduct ? { product } : product
        }),
      ]),
    ),
    ...inDomain('DISCOUNT_REWARD_DOMAIN', [
      // How many the member may still take with the authorisation.
      service('plugin/discount-reward/api/activity/goods-detail', anyone, (call, { productId }: Asked) => ({
        ...goodsOf(call, productId),
        usable: 3,
      })),
    ]),
    ...inDomain('SUPPLIERS_MAIN_DOMAIN', [
      service('plugin/suppliers/api/supplier/goods', anyone, (call, { id }: Asked) => {
        goodsOf(call, id)
        return { supplier: null }
      }),
    ]),
    ...teams.flatMap(([programme, sizeField, keyField]) => {
      const { domain, list } = servicesOf(programme)
      const base = list.replace('pageOrder', '')
      return inDomain(domain, [
        service(`${base}memberActiveGood`, anyone, (call, { active_id }: Asked) =>
          teamGoods(call, activityOf(call, programme, active_id), sizeField),
        ),
        service(`${base}memberTeamPage`, anyone, (call, asked: Record<string, string>) => {
          const open = openTeamsOf(call, programme, activityOf(call, programme, asked.active_id))
          const size = Number(asked.group_number)
          const fitting = size ? open.filter(team => team.size === size) : open
          // The page that is asked for stands in the body here.
          return paged(fitting.map(shownOpen), { ...call, query: asked })
        }),
        ...['startGroupBuying', 'joinGroupBuying'].map(path =>
          service(base + path, signedIn, (call, sale: TeamSale) => ({ [keyField]: buyInTeam(call, programme, sale) })),
        ),
      ])
    }),
  ],
}
