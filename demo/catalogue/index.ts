/*
 * Turns seeds into the full goods records and the tree of groups that holds them. createCatalogue
 * walks groups, sub-groups and seeds in order and hands each seed to build, which derives the
 * options first, then the SKUs from the options, then the total stock from the SKUs. Stock, sales
 * and labels look random but come from pick, so a product number gives the same figures after
 * every start, while comment times move with the clock. Numbers follow the order of the seeds, so
 * inserting one renumbers all goods after it.
 */
import type { goodsComment, goodsDetail, goodsItem, productGroup, productSpecs, skuStock, spData } from '@/types/goods'
import { daysAgo, timeText } from '../clock'
import { film } from '../pictures/film'
import { type Look, photo, type Tone } from '../pictures/photo'
import { rowAt } from '../rows'
import { type Choices, type GoodsSeed, type GroupSeed, groups } from './goods'

/** A goods and where the catalogue keeps it. */
export interface CatalogueGoods extends goodsDetail {
  groupsId: number
  subGroupsId: number
}

/** The same number below `limit` for the same goods each time. */
const pick = (seed: number, limit: number) => (((seed * 2654435761) >>> 0) % 9973) % limit

/**
 * Choices are a list of names, or an object whose keys are the names and whose values shift the
 * hue of the picture.
 */
const namesOf = (choices: Choices) => (Array.isArray(choices) ? choices : Object.keys(choices))

function specsOf(productId: number, options: GoodsSeed['options']): Specs[] {
  return Object.entries(options).map(([specsName, choices], place) => {
    // Product 1001 has options 10010, 10011 and so on, and its first option has values 1001000,
    // 1001001. Ids stay distinct between goods up to 10 options, with up to 100 values each.
    const specsId = productId * 10 + place
    const specsValueLst = namesOf(choices).map((specsValue, index) => {
      const id = specsId * 100 + index
      return { id, specsValueId: id, specsValue, specsId }
    })
    return { specsId, specsName, specsValueLst }
  })
}

type Specs = Required<productSpecs>
type Value = Specs['specsValueLst'][number]

/** Every way to choose one value of each option. */
const combinations = (specs: Specs[]) =>
  specs.reduce<Value[][]>((rows, one) => rows.flatMap(row => one.specsValueLst.map(value => [...row, value])), [[]])

/** How much dearer each next value of an option makes the goods. */
const dearer: Record<string, number> = { 规格: 0.9, 尺寸: 0.2, 内存: 0.2 }

/**
 * Each option multiplies the price by 1 plus its step times its rate in `dearer`. A price of 100
 * with the third 尺寸 (1 + 2 × 0.2) and the second 规格 (1 + 0.9) gives 100 × 1.4 × 1.9 = 266. An
 * option without a rate changes nothing.
 */
function priceOf({ price }: GoodsSeed, specs: Specs[], values: Value[]) {
  const steps = specs.map(({ specsName, specsValueLst }, place) => {
    const step = specsValueLst.findIndex(({ id }) => id === values[place]?.id)
    return 1 + step * (dearer[specsName] ?? 0)
  })
  const factor = steps.reduce((product, step) => product * step, 1)
  // The seed's own price is left unrounded, so the first SKU costs exactly what the goods show,
  // even with a fraction.
  return factor === 1 ? price : Math.round(price * factor)
}

const hueOf = ({ options }: GoodsSeed, values: Value[]) =>
  Object.values(options).reduce(
    (hue, choices, place) => hue + (Array.isArray(choices) ? 0 : (choices[values[place]?.specsValue ?? ''] ?? 0)),
    0,
  )

function skusOf(productId: number, seed: GoodsSeed, specs: Specs[], tone: Tone): skuStock[] {
  // Goods without options still get one SKU, since combinations starts from a single empty row.
  return combinations(specs).map((values, index) => {
    const names: spData = {
      keyIds: values.map(({ specsId }) => specsId),
      idArray: values.map(({ specsValueId }) => specsValueId),
      textString: values.map(({ specsValue }) => specsValue).join(' '),
    }
    // The first SKU is never sold out, so the goods as a whole keep a stock of at least 20.
    const isSoldOut = index > 0 && pick(productId + index * 7, 9) === 0
    const salePrice = priceOf(seed, specs, values)
    // costPrice keeps the seed's ratio of old to new price: 120 before and 100 now make 168 for a
    // SKU at 140. Without an old price it is an empty string.
    return {
      id: productId * 1000 + index,
      stock: isSoldOut ? 0 : 20 + pick(productId + index, 180),
      spData: JSON.stringify(names),
      albumUrl: photo(seed.thing, tone, 'front', hueOf(seed, values)),
      salePrice,
      costPrice: seed.before ? Math.round((seed.before * salePrice) / seed.price) : '',
    }
  })
}

const praise = [
  '收到啦，和图片一样好看，包装也很用心。',
  '第二次回购了，质量一直很稳定，推荐。',
  '物流很快，昨天下单今天就到了。',
  '比想象中还要好，家里人都喜欢。',
  '性价比很高，活动价入手很划算。',
  '细节做得不错，客服也很有耐心。',
]
const buyers = ['小鹿乱撞', '阿喵', '一颗柠檬', '南风', '糖糖妈妈', '老陈', '青禾', 'Momo']

const commentsOf = (productId: number, picture: string): goodsComment[] =>
  Array.from({ length: 2 + pick(productId, 40) }, (_, index) => {
    // Neighbouring comments lie 5 days apart before a shift of at most 3, so the list runs from
    // newest to oldest.
    const seed = productId + index * 3
    const hasPicture = index % 2 === 0
    return {
      icon: photo(rowAt(['woman', 'man', 'girl', 'person'] as const, pick(seed, 4)), 'mint', 'face'),
      nickName: buyers[pick(seed, buyers.length)] ?? '',
      createdTimeStr: timeText(daysAgo(2 + index * 5 + pick(seed, 4)) * 1000),
      deliveryLevel: 5 - (pick(seed, 5) ? 0 : 1),
      content: praise[(pick(productId, praise.length) + index) % praise.length] ?? '',
      commentContextType: hasPicture ? 1 : 0,
      imageUrlLst: hasPicture ? [picture] : [],
      commentReplayLst: index ? [] : [{ content: '谢谢喜欢，期待你的下次光临～', imageUrlLst: [] }],
    }
  })

/**
 * All goods built here hold this same array, so a change made through one of them shows in all.
 */
const services = [
  { id: 1, serveName: '正品保证', serveValue: '假一赔三' },
  { id: 2, serveName: '七天无理由', serveValue: '签收后七天内可退换，生鲜除外' },
  { id: 3, serveName: '极速发货', serveValue: '48 小时内发出' },
]

/** Whoever buys these has proved who they are. */
const fromAbroad = ['桃红起泡酒']

/** Groups whose goods a supplier sends. */
const supplied = ['箱包']

/** Their ids count from 1. */
export const labels = ['包邮', '热卖', '新品', '店长推荐', '会员价']

function build(
  seed: GoodsSeed,
  group: GroupSeed,
  place: Pick<CatalogueGoods, 'productId' | 'groupsId' | 'subGroupsId'>,
) {
  const { productId } = place
  const { thing, price, name, subTitle } = seed
  const shot = (look: Look) => photo(thing, group.tone, look)
  const specs = specsOf(productId, seed.options)
  const skuStockLst = skusOf(productId, seed, specs, group.tone)
  const imageUrlLst = [
    shot(productId % 3 ? 'front' : 'stand'),
    shot('pair'),
    shot('near'),
    shot(productId % 3 ? 'stand' : 'front'),
  ]
  // The second and third pictures are reused in comments and details, so the order of the list
  // above matters. The cover is the standing shot where the product number divides by 3, as with
  // 1002.
  const [albumUrl = '', pair = '', near = ''] = imageUrlLst

  const goods: CatalogueGoods = {
    ...place,
    id: productId,
    productName: name,
    subTitle,
    albumUrl,
    imageUrlLst,
    videoUrl: film(thing),
    salePrice: price,
    activityPrice: price,
    costPrice: seed.before ?? '',
    orderSales: 60 + pick(productId, 4800),
    productLabelLst: [...new Set([labels[pick(productId, 5)], labels[pick(productId + 1, 5)]])].map(labelName => ({
      labelName: labelName ?? '',
    })),
    stock: skuStockLst.reduce((sum, sku) => sum + sku.stock, 0),
    specsType: specs.length ? 2 : 1,
    productSpecsTreeLst: specs,
    skuStockLst,
    productType: 1,
    isCrossBorder: fromAbroad.some(one => name.startsWith(one)) ? 1 : 0,
    isSupplier: supplied.includes(group.name) ? 1 : 0,
    isQuota: 0,
    baseQuota: 1,
    surplusQuota: -1,
    limitWay: 0,
    memberQuota: 0,
    decorationId: supplied.includes(group.name) ? 61 : '',
    productAttributeLst: Object.entries(group.attributes).map(([attributeName, attributeValue], index) => ({
      id: index + 1,
      attributeName,
      attributeValue,
    })),
    productServeLst: services,
    commentLst: commentsOf(productId, pair),
    productDetailHtml: `<h3>${name}</h3><p>${subTitle}</p><img src="${near}"><p>从选料到包装，每一步都认真对待。</p><img src="${pair}">`,
    isCollect: 0,
  }
  return goods
}

/** The whole catalogue: groups with their sub-groups, and the goods in them. */
export function createCatalogue(): { groups: productGroup[]; goods: CatalogueGoods[] } {
  const goods: CatalogueGoods[] = []
  const tree = groups.map((group, index) => {
    const groupsId = index + 1
    const children = group.children.map((child, place) => {
      const subGroupsId = groupsId * 100 + place + 1
      for (const seed of child.goods) {
        // The length counts over all groups, so numbers run on without gaps: the goods at index 0
        // has 1001, the one at index 30 has 1031.
        goods.push(build(seed, group, { productId: 1001 + goods.length, groupsId, subGroupsId }))
      }
      return { id: subGroupsId, name: child.name, icon: photo(child.thing, group.tone) }
    })
    return { id: groupsId, name: group.name, children }
  })
  return { groups: tree, goods }
}

/** What a card shows of a goods. */
export const cardOf = ({
  productId,
  productName,
  albumUrl,
  orderSales,
  productLabelLst,
  salePrice,
  activityPrice,
  costPrice,
}: CatalogueGoods): goodsItem => ({
  productId,
  productName,
  albumUrl,
  orderSales,
  productLabelLst,
  salePrice,
  activityPrice,
  costPrice,
})
