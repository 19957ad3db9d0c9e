import type { Clip } from '../pictures/clip'
import { photo } from '../pictures/photo'
import { scene } from '../pictures/scene'

export const categories = ['推荐', '穿搭', '美食', '家居', '数码', '户外', '亲子'].map((name, at) => ({
  id: at + 1,
  name,
}))

type Category = '穿搭' | '美食' | '家居' | '数码' | '户外' | '亲子'

/** People who publish. `fans` don't count those who are known by name. */
export const writers = (
  [
    ['阿喵', 'girl', 'lilac', 1860],
    ['南风', 'man', 'sky', 932],
    ['糖糖妈妈', 'woman', 'rose', 4071],
    ['老陈', 'person', 'stone', 388],
    ['青禾', 'woman', 'mint', 2675],
    ['一颗柠檬', 'girl', 'lemon', 645],
    ['小鹿乱撞', 'woman', 'peach', 5210],
    ['Momo', 'person', 'lilac', 217],
  ] as const
).map(([nickName, thing, tone, fans], at) => ({
  id: 9001 + at,
  memberCode: `M${9001 + at}`,
  nickName: nickName as string,
  icon: photo(thing, tone, 'face'),
  fans,
}))

export interface Film {
  clip: Clip
  by: string
  in: Category
  desc: string
  /** A word of the linked goods' name. */
  goods?: string
  likes: number
}

const film = (clip: Clip, by: string, category: Category, likes: number, desc: string, goods?: string): Film => ({
  clip,
  by,
  in: category,
  desc,
  goods,
  likes,
})

/** The newest first. */
export const films: Film[] = [
  film(
    'sneaker',
    '南风',
    '穿搭',
    326,
    '新鞋上脚第一天，从公司一路走回家，居然一点都不累。鞋码按平时买就行',
    '云感轻跑鞋',
  ),
  film('strawberry', '糖糖妈妈', '美食', 1284, '女儿一口气吃了半盒，最后两颗是我从她手里抢下来的', '红颜草莓'),
  film('coffee', '阿喵', '美食', 758, '早八人的续命三分钟，奶泡一定要打到这个程度', '咖啡豆'),
  film('lipstick', '小鹿乱撞', '穿搭', 2093, '黄皮试色来啦！薄涂是天生好气色，厚涂直接去谈判', '雾面口红'),
  film('headphones', 'Momo', '数码', 147, '早高峰的地铁有多吵，戴上它就有多安静', '降噪耳机'),
  film('teddy', '糖糖妈妈', '亲子', 931, '五岁生日礼物。拆开以后，她抱着睡了一整晚', '抱抱小熊'),
  film('tent', '老陈', '户外', 402, '周末进山，五分钟搭好，剩下的时间都用来发呆', '全自动帐篷'),
  film('noodles', '一颗柠檬', '美食', 566, '一个人也要好好吃饭。今晚加了蛋，还加了虾'),
  film('plant', '青禾', '家居', 889, '阳台改造第 7 天，小天堂鸟又冒新叶子了', '小天堂鸟'),
  film('suitcase', '青禾', '户外', 1170, '20 寸登机箱，三天两夜的东西全塞进去了，还剩一个角', '行李箱'),
  film('cake', '小鹿乱撞', '美食', 674, '给同事过生日，奶油一点都不腻，切完三分钟就没了', '草莓奶油蛋糕'),
  film('basketball', '南风', '户外', 238, '下班后的一小时，比什么都解压', '耐磨篮球'),
]

/** The same clips as their makers tell them in short. Some start again after their end. */
export const shorts: Film[] = [
  film('cake', '小鹿乱撞', '美食', 412, '最后一块归我，谁也别抢', '草莓奶油蛋糕'),
  film('tent', '老陈', '户外', 209, '今晚住这里'),
  film('lipstick', '小鹿乱撞', '穿搭', 1530, '一支口红，两种气场', '雾面口红'),
  film('coffee', '阿喵', '美食', 364, '三分钟，一杯不将就的咖啡', '咖啡豆'),
  film('sneaker', '南风', '穿搭', 187, '踩下去你就懂了', '云感轻跑鞋'),
  film('teddy', '糖糖妈妈', '亲子', 726, '拆礼物的表情，我能看一百遍', '抱抱小熊'),
  film('plant', '青禾', '家居', 305, '给植物浇水，也给自己放个假', '小天堂鸟'),
  film('strawberry', '糖糖妈妈', '美食', 948, '草莓自由的一天', '红颜草莓'),
  film('basketball', '南风', '户外', 96, '再来一球就回家'),
  film('suitcase', '青禾', '户外', 533, '出门三天，只带这一个箱子', '行李箱'),
]

export interface Post {
  by: string
  in: Category
  title: string
  content: string
  images: string[]
  goods?: string
  likes: number
  /** Who says what; a list holds the answers to the line before. */
  talk: ([by: string, text: string] | [by: string, text: string][])[]
}

export const posts: Post[] = [
  {
    by: '阿喵',
    in: '穿搭',
    title: '一件风衣穿三天，小个子也撑得住',
    content:
      '身高 158，买的 S 码。\n\n周一：配牛仔裤，腰带系紧，腿会显长。\n周二：里面穿卫衣，敞开，周末感。\n周三：换一双中筒靴，见客户也不出错。\n\n料子有点分量，不容易皱，地铁里坐一路也没事。',
    images: [
      scene('tall', 'cream', 'coat', 'jeans', 'boot'),
      scene('tall', 'peach', 'coat', 'scarf'),
      scene('tall', 'stone', 'coat', 'handbag', 'heel'),
    ],
    goods: '双排扣风衣',
    likes: 842,
    talk: [
      ['一颗柠檬', '158 终于看到同类了！S 码袖子长吗？'],
      [
        ['阿喵', '刚好到手腕，卷一道也好看'],
        ['一颗柠檬', '懂了，下单'],
      ],
      ['南风', '给女朋友看了，她说第二天那套最好看'],
    ],
  },
  {
    by: '青禾',
    in: '家居',
    title: '客厅只花了 200 块，朋友都说像换了个家',
    content:
      '没动沙发，也没刷墙。\n\n1. 一盆大叶子的绿植放角落\n2. 把白灯泡换成暖光\n3. 晚上点一支雪松味的蜡烛\n\n就这三样。光线对了，家就软下来了。',
    images: [scene('wide', 'mint', 'plant', 'sofa', 'lamp'), scene('tall', 'cream', 'candle', 'books')],
    goods: '香薰蜡烛',
    likes: 1306,
    talk: [
      ['糖糖妈妈', '暖光真的是魔法，我家也换了'],
      ['老陈', '绿植能活几个月？我养什么死什么'],
      [['青禾', '一周浇一次就行，别太勤快哈哈']],
    ],
  },
  {
    by: '老陈',
    in: '户外',
    title: '第一次带娃露营，行李清单给你抄',
    content:
      '去之前做了很多功课，结果真正用上的就这些：\n\n帐篷、防潮垫、头灯、保温壶、一副扑克牌。\n\n别带太多吃的，山下都有。记得多带一双袜子，孩子一定会踩水。',
    images: [
      scene('square', 'mint', 'tent', 'lamp', 'teapot', 'socks'),
      scene('wide', 'sky', 'tent', 'bicycle'),
      scene('square', 'lemon', 'kite', 'football'),
    ],
    goods: '全自动帐篷',
    likes: 517,
    talk: [
      ['糖糖妈妈', '多带一双袜子太真实了'],
      ['南风', '帐篷一个人能搭吗？'],
      [['老陈', '能，五分钟。收的时候要练两次']],
    ],
  },
  {
    by: '糖糖妈妈',
    in: '亲子',
    title: '下雨天在家，这三样能安静两小时',
    content:
      '外面下雨，家里有娃，懂的都懂。\n\n水彩、拼图、绘本，轮着来。拼图建议和她一起拼，拼完裱起来挂墙上，她会跟每个客人介绍。',
    images: [scene('tall', 'lemon', 'palette', 'puzzle', 'books'), scene('square', 'rose', 'teddy', 'crayon')],
    goods: '水彩颜料',
    likes: 693,
    talk: [
      ['小鹿乱撞', '两小时！这是什么神仙组合'],
      ['青禾', '水彩好洗吗，怕画到沙发上'],
      [['糖糖妈妈', '湿纸巾一擦就掉，放心']],
    ],
  },
  {
    by: '一颗柠檬',
    in: '美食',
    title: '十分钟早餐，连续吃了一周都没腻',
    content: '全麦吐司烤两分钟，牛油果压成泥，挤一点柠檬汁，加个溏心蛋。\n\n盐和黑胡椒最后放。不用早起，闹钟照旧。',
    images: [scene('square', 'lemon', 'bread', 'avocado', 'egg', 'lemon'), scene('tall', 'cream', 'coffee', 'bread')],
    goods: '牛油果',
    likes: 958,
    talk: [
      ['阿喵', '牛油果怎么挑啊，每次切开都是黑的'],
      [['一颗柠檬', '买即食的，按一下有点软就可以吃']],
      ['Momo', '今天试了，真的十分钟'],
    ],
  },
  {
    by: 'Momo',
    in: '数码',
    title: '桌面只留四样东西，效率真的高了',
    content:
      '把抽屉清空，把线藏起来。键盘、鼠标、耳机、一杯咖啡。\n\n静音键盘同事感谢我，三个设备一键切换，出差也带着。',
    images: [
      scene('wide', 'stone', 'laptop', 'keyboard', 'mouse', 'coffee'),
      scene('square', 'sky', 'headphones', 'keyboard'),
    ],
    goods: '静音无线键盘',
    likes: 274,
    talk: [['南风', '线怎么藏的，求教程']],
  },
  {
    by: '小鹿乱撞',
    in: '穿搭',
    title: '约会出门前的五分钟，我只用这三样',
    content: '口红、小镜子、一点点身体乳。\n\n身体乳抹在手腕和耳后，比香水自然，靠近了才闻得到。',
    images: [scene('tall', 'rose', 'lipstick', 'mirror', 'lotion'), scene('tall', 'peach', 'purse', 'ring')],
    goods: '身体乳',
    likes: 1877,
    talk: [['阿喵', '耳后这个学到了'], ['一颗柠檬', '玫瑰味会不会太甜？'], [['小鹿乱撞', '不会，很淡，像刚洗完澡']]],
  },
  {
    by: '南风',
    in: '户外',
    title: '骑了 40 公里去看海，路线在这里',
    content: '早上六点出发，九点到。沿江那段最舒服，风是推着你走的。\n\n带两瓶水，帽子一定要有，晒伤的是我不是你。',
    images: [scene('wide', 'sky', 'bicycle', 'cap', 'sunglasses'), scene('square', 'lemon', 'coconut', 'sandal')],
    goods: '棒球帽',
    likes: 461,
    talk: [['老陈', '40 公里，膝盖还好吗'], [['南风', '第二天下楼梯是横着走的']]],
  },
  {
    by: '青禾',
    in: '美食',
    title: '奶奶的炖锅方子，周末一锅香一天',
    content:
      '牛腩冷水下锅，焯三分钟。\n番茄去皮，炒出汁。\n小火两个小时，中间不要掀盖。\n\n最后十分钟再放盐，肉才不柴。',
    images: [scene('tall', 'peach', 'pot', 'steak', 'rice'), scene('wide', 'cream', 'bowl', 'chopsticks')],
    goods: '珐琅炖锅',
    likes: 1043,
    talk: [
      ['糖糖妈妈', '不要掀盖！我就是忍不住的那个人'],
      ['Momo', '隔着屏幕闻到了'],
    ],
  },
]
