/*
 * Holds the sample posts and clips that members share, built once when the module loads. Two small
 * helpers fill in the fields that are the same for each entry, so the lists carry just the author,
 * category, text, media and goods. Goods are named by text and not by number, so these entries
 * don't depend on the numbering of the catalogue.
 */
import { scene } from '../pictures/scene'
import type { Film, Post } from './works'

/**
 * `in` is a reserved word and can't name a parameter, hence `category`. A post without goods, like
 * the one about the bicycle ride, gets an empty string.
 */
const words = (
  by: string,
  category: Post['in'],
  content: string,
  images: string[],
  goods = '',
): Post & { goods: string } => ({ by, in: category, title: '', content, images, goods, likes: 0, talk: [] })

/**
 * Here goods left out stay undefined, unlike in `words`, so code that reads both kinds has to
 * accept either.
 */
const film = (clip: Film['clip'], by: string, category: Film['in'], desc: string, goods?: string): Film => ({
  clip,
  by,
  in: category,
  desc,
  goods,
  likes: 0,
})

/** Texts that members pass on among their friends, the newest first. */
export const materials: (Film | Post)[] = [
  words(
    '糖糖妈妈',
    '美食',
    '红颜草莓到货啦！\n\n今早刚摘，下午就发车\n· 单颗够大，一口一个满足\n· 不打甜蜜素，孩子放心吃\n\n今晚八点前下单，明天到家',
    [scene('square', 'rose', 'strawberry'), scene('square', 'cream', 'bowl', 'strawberry')],
    '红颜草莓',
  ),
  film('coffee', '阿喵', '美食', '早上不想说话的时候，让咖啡先说\n自己在家做，一杯不到四块钱', '咖啡豆'),
  words(
    '小鹿乱撞',
    '穿搭',
    '降温了，风衣该出场了。\n\n小个子选 S 码，袖子刚好到手腕。\n配牛仔裤显高，配裙子温柔。\n\n想看上身图的私信我～',
    [
      scene('square', 'cream', 'coat'),
      scene('square', 'peach', 'coat', 'scarf'),
      scene('square', 'stone', 'coat', 'handbag'),
      scene('square', 'sky', 'jeans', 'boot'),
    ],
    '双排扣风衣',
  ),
  words(
    '青禾',
    '家居',
    '下班回家，点一支香薰蜡烛，今天就算过完了。\n雪松味，不甜不腻，能烧四十个小时。',
    [scene('wide', 'cream', 'candle', 'books')],
    '香薰蜡烛',
  ),
  film('tent', '老陈', '户外', '周末天气好，进山住一晚？\n帐篷五分钟就能搭好，新手也不慌', '全自动帐篷'),
  words('南风', '户外', '周末骑行队还缺两个人，早上六点出发，九点看海。\n想来的朋友留个言。', [
    scene('wide', 'sky', 'bicycle', 'cap', 'sunglasses'),
    scene('square', 'lemon', 'coconut', 'sandal'),
    scene('square', 'mint', 'bicycle'),
  ]),
  words(
    '一颗柠檬',
    '美食',
    '十分钟早餐：吐司 + 牛油果 + 溏心蛋。\n即食的牛油果，按一下有点软就能吃。',
    [scene('square', 'lemon', 'bread', 'avocado', 'egg', 'lemon'), scene('square', 'cream', 'coffee', 'bread')],
    '牛油果',
  ),
]

/** What the demo's own member has written. */
export const ownMaterials: Post[] = [
  words(
    '',
    '家居',
    '给自己买花，不需要理由\n今天的混搭花束，打开就能插，店里每周二到货。',
    [scene('tall', 'rose', 'bouquet')],
    '混搭鲜花束',
  ),
  words('', '数码', '耳机开箱，明天补上使用感受。', [scene('square', 'sky', 'headphones')], '降噪耳机'),
]
