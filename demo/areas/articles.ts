/*
 * Serves a small magazine: a fixed list of categories, the articles of one category, and one
 * article in full. The articles are built from the texts table when the records are set up, and
 * reading one changes its stored count.
 */
import type { articleRecord } from '@/types/article'
import { seconds } from '../clock'
import { type Clip, clip } from '../pictures/clip'
import { scene } from '../pictures/scene'
import type { Thing } from '../pictures/things'
import { type Area, anyone, inDomain, paged, refuse, service } from '../service'

interface Article extends articleRecord {
  category_id: number
  num: number
}

declare module '../records' {
  interface DemoRecords {
    articles: Article[]
  }
}

const categories = [
  { id: 1, name: '选购指南' },
  { id: 2, name: '生活灵感' },
  { id: 3, name: '商城公告' },
]

const texts: [category: number, title: string, desc: string, things: Thing[], lines: string[], film?: Clip][] = [
  [
    1,
    '一双跑鞋该怎么挑',
    '先看脚型，再看缓震，最后才是颜色',
    ['sneaker', 'socks'],
    ['下午脚会略微胀大，这时试鞋最准。', '脚尖前留一个拇指宽，下坡时才不会顶脚。', '每跑 600 公里左右，就该换一双了。'],
    'sneaker',
  ],
  [
    1,
    '茶叶怎么存才不走味',
    '避光、密封、远离厨房',
    ['tea', 'teapot'],
    ['绿茶放冰箱冷藏，取出后回温再开封。', '红茶和普洱怕的是潮，不是热。'],
  ],
  [
    1,
    '挑草莓看这三点',
    '蒂要绿，籽要匀，香气要自然',
    ['strawberry'],
    ['个头太大不一定甜，中等大小更稳妥。', '吃之前再洗，淡盐水泡五分钟就够。'],
    'strawberry',
  ],
  [
    2,
    '把阳台变成小花园',
    '三平方米也能四季有花',
    ['plant', 'tulip', 'cactus'],
    ['高的靠墙，矮的靠栏杆，每一盆都晒得到太阳。', '先从绿萝和薄荷开始，养活了再添新的。'],
    'plant',
  ],
  [
    2,
    '周末早午餐，二十分钟上桌',
    '',
    ['bread', 'egg', 'juice'],
    ['吐司抹薄薄一层黄油，小火煎到两面金黄。', '鸡蛋关火后再焖一分钟，蛋黄刚刚好。'],
  ],
  [
    3,
    '节假日发货安排',
    '法定节假日照常接单，订单按顺序寄出',
    ['parcel', 'truck'],
    ['节前一天 12:00 前付款的订单当天寄出。', '生鲜商品节后第二天恢复配送。', '客服每天 9:00 至 21:00 在线。'],
  ],
]

/**
 * Position decides id, count and age. The third article (at 2) starts with a num of 320 + 1954 =
 * 2274 and is 123.5 hours old. Each one is 61 hours older than the one before, so the list is
 * newest first without sorting.
 */
const seeded = () =>
  texts.map(([category_id, title, desc, things, lines, film], at): Article => {
    const picture = scene('wide', 'cream', ...things)
    // Most texts have no film; their url and cover stay empty.
    const { url = '', cover = '' } = film ? clip(film) : {}
    return {
      id: at + 1,
      category_id,
      title,
      desc,
      thumb: scene('square', 'mint', ...things),
      url,
      cover,
      num: 320 + ((at * 977) % 2600),
      created_at: seconds() - at * 61 * 3600 - 5400,
      content: `<img src="${picture}">${lines.map(line => `<p>${line}</p>`).join('')}`,
    }
  })

const article = 'plugin/article-manage/api/article/'

/**
 * The index call leaves content out of its cards. A category_id that is no number matches nothing
 * and gives an empty list.
 */
export const area: Area = {
  records: () => ({ articles: seeded() }),
  ways: [
    {
      on: 'home',
      title: '好文',
      describe: '会买也会生活',
      picture: 'newspaper',
      path: '/plugins/article-manage/home/index',
    },
  ],
  services: inDomain('ARTICLE_MANAGE_DOMAIN', [
    service(`${article}category`, anyone, () => categories),
    service(`${article}index`, anyone, (call, { category_id }: { category_id: unknown }) =>
      paged(
        call.records.articles
          .filter(one => one.category_id === Number(category_id))
          .map(({ content, ...card }) => card),
        call,
      ),
    ),
    service(`${article}detail`, anyone, ({ records }, { id }: { id: unknown }) => {
      const found = records.articles.find(one => one.id === Number(id)) ?? refuse('文章不存在或已下架')
      // Raises the stored article itself, so this reply and later lists both show the new count.
      found.num += 1
      return found
    }),
  ]),
}
