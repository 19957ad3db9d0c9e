import type { CatalogueGoods } from '../catalogue'
import { writers } from '../content/works'
import { scene } from '../pictures/scene'
import { type Area, anyone, type Call, inBase, inDomain, type MemberCall, paged, refuse, service } from '../service'
import { exact } from '../sums'

/** 1 wants the highest in front, 2 the lowest. */
type Direction = 1 | 2
interface Asked extends Partial<Record<keyof typeof sortings, Direction>> {
  title?: string
  cate_id?: number | string
}

declare module '../records' {
  interface DemoRecords {
    /** By member code: the directions that were asked for last, and the sorting that was turned last. */
    cpsSortings: Record<string, Asked & { by: keyof typeof sortings }>
  }
}

const categories = ['鞋靴', '服饰', '美妆护肤', '数码电器']

/** Not all of the mall's goods are sold there too. */
const soldThere = ({ records }: Call) => records.goods.filter(({ productId }) => productId % 2)

const cpsOf = ({ productId, productName, albumUrl, salePrice, orderSales }: CatalogueGoods) => ({
  id: productId,
  title: productName,
  cover: albumUrl,
  price: salePrice,
  cos_fee: exact(Math.round(salePrice * (8 + (productId % 5) * 3)) / 100),
  sales: orderSales,
})

type CpsGoods = ReturnType<typeof cpsOf>
const sortings = {
  // The best is lowest, so that it stands in front from the start.
  zh: ({ cos_fee, sales }: CpsGoods) => -cos_fee * sales,
  cos_fee: ({ cos_fee }: CpsGoods) => cos_fee,
  price: ({ price }: CpsGoods) => price,
  sales: ({ sales }: CpsGoods) => sales,
}

/** Each call names the directions of all sortings. What counts is the one that the member has turned since the last call. */
function sortingOf({ records: { cpsSortings }, member: { memberCode } }: MemberCall, asked: Asked) {
  const last = cpsSortings[memberCode]
  const turned = (Object.keys(sortings) as (keyof typeof sortings)[]).find(name => last && asked[name] !== last[name])
  const by = turned ?? last?.by ?? 'zh'
  cpsSortings[memberCode] = { ...asked, by }
  return by
}

function found(call: MemberCall, asked: Asked) {
  const { title = '', cate_id } = asked
  const group = call.records.groups.find(({ name }) => name === categories[Number(cate_id) - 1])
  // A search has none.
  const by = asked.zh ? sortingOf(call, asked) : 'zh'
  const sign = asked[by] === 1 ? -1 : 1
  return soldThere(call)
    .filter(({ groupsId }) => !group || groupsId === group.id)
    .map(cpsOf)
    .filter(one => one.title.includes(title))
    .sort((a, b) => sign * (sortings[by](a) - sortings[by](b)))
}

const codeOf = (id: number | string) => `8.46 复制打开抖音，看看这个好物 ##${Number(id).toString(36)}kQ9xV2##[抖音口令]`

/** Who presents, and what. */
const faces = [
  scene('square', 'lilac', 'girl', 'heel'),
  scene('square', 'sky', 'man', 'sneaker'),
  scene('square', 'rose', 'woman', 'dress'),
  scene('square', 'stone', 'person', 'headphones'),
  scene('square', 'mint', 'woman', 'lotion'),
  scene('square', 'lemon', 'girl', 'lipstick'),
]
const rooms = (call: Call) =>
  writers.slice(0, faces.length).map(({ id, nickName, fans }, index) => ({
    author_openid: `_000${id}/aZ+${id * 7}=`,
    author_name: nickName,
    author_pic: faces[index],
    fans_num: fans * 12,
    products: soldThere(call)
      .slice(index * 5, index * 5 + 5)
      .map(cpsOf),
  }))
const findRoom = (call: Call, id: unknown) =>
  rooms(call).find(({ author_openid }) => author_openid === id) ?? refuse('直播已结束')

const own = inBase('plugin/dou-drainage/api/')
/** The app has a slash before these. */
const slashed = inBase('/plugin/dou-drainage/api/')
const open = <Data>(name: string, answer: (call: Call, data: Data) => unknown) =>
  service(`plugin/dou-drainage/api/${name}`, anyone, answer)

export const area: Area = {
  records: () => ({ cpsSortings: {} }),
  ways: [
    {
      on: 'buy',
      title: '好物返佣',
      describe: '买完还有佣金',
      picture: 'money',
      path: '/plugins/dou-drainage/goodsList/index',
    },
    {
      on: 'buy',
      title: '好物直播',
      describe: '边看边买',
      picture: 'camera',
      path: '/plugins/dou-drainage/liveList/index',
    },
  ],
  services: inDomain('DOU_DRAINAGE_DOMAIN', [
    own('category/getList', ({ records, member }) => {
      // The list begins anew.
      delete records.cpsSortings[member.memberCode]
      return categories.map((name, index) => ({ id: index + 1, name }))
    }),
    // The goods page shows the first ones, without asking for a page of them.
    own('goods/getRecommendList', call =>
      paged(soldThere(call).slice(3, 9).map(cpsOf), { query: { pageNum: 1, pageSize: 20, ...call.query } }),
    ),
    slashed('goods/getList', (call, asked: Asked) => paged(found(call, asked), call)),
    open('goods/getInfo', (call, { id }: { id: unknown }) => {
      const goods = soldThere(call).find(({ productId }) => String(productId) === String(id)) ?? refuse('商品已下架')
      return {
        ...cpsOf(goods),
        imgs: goods.imageUrlLst,
        shop_name: '拾光好物旗舰店',
        detail_url: `https://shop.example/goods/${goods.productId}`,
      }
    }),
    open('goods/getGoodsLink', (_, { product_url = '' }: { product_url?: string }) => ({
      dy_password: codeOf(product_url.split('/').at(-1) ?? ''),
    })),
    open('live/getList', (call, { author_name = '' }: { author_name?: string }) =>
      paged(
        rooms(call)
          .filter(room => room.author_name.includes(author_name))
          .map(({ products: _, ...room }) => room),
        call,
      ),
    ),
    slashed('live/getInfo', (call, { author_openid }: { author_openid: unknown }) => findRoom(call, author_openid)),
    slashed('live/getLiveLink', (call, { author_openid }: { author_openid: unknown }) => {
      const { author_name, author_pic } = findRoom(call, author_openid)
      return { author_name, author_pic, dy_password: `6.91 复制打开抖音，看${author_name}直播 ##L3mT8wP##[抖音口令]` }
    }),
  ]),
}
