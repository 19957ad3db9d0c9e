import type { courseChapter } from '@/types/course'
import { type Clip, clip } from '../pictures/clip'
import { scene } from '../pictures/scene'
import type { Thing } from '../pictures/things'

export const courseCategories = [
  { id: 1, name: '美食烘焙' },
  { id: 2, name: '生活美学' },
  { id: 3, name: '户外运动' },
]

interface Plan {
  category: number
  name: string
  introduce: string
  price: number
  /** Buyers from before the demo began. */
  buyers: number
  film: Clip
  things: [Thing, Thing]
  /** A text, two films, a recording and another text, as they follow one another. */
  lessons: [string, string, string, string, string]
  /** Of the last lesson. */
  notes: string[]
}

export const plans: Plan[] = [
  {
    category: 1,
    name: '手冲咖啡入门：从一颗豆子开始',
    introduce: '不用贵设备，在家冲出干净、甜的一杯',
    price: 59,
    buyers: 1286,
    film: 'coffee',
    things: ['coffee', 'cookie'],
    lessons: ['开课前要准备什么', '认识你的豆子', '三段式注水', '边听边冲：四分钟跟练', '一张能照着做的参数表'],
    notes: [
      '粉 15 克，水 225 克，水温 92℃。',
      '第一段 30 克闷蒸 30 秒，之后每 30 秒注水约 65 克。',
      '偏酸就磨细一点，偏苦就降两度水温。',
    ],
  },
  {
    category: 1,
    name: '零失败家庭蛋糕课',
    introduce: '六款蛋糕，一只电动打蛋器就够',
    price: 99,
    buyers: 842,
    film: 'cake',
    things: ['cake', 'egg'],
    lessons: ['工具和原料清单', '蛋白打到什么程度', '戚风不塌的三个关键', '老师答疑：烤箱温度', '六款配方汇总'],
    notes: ['六寸戚风：鸡蛋 3 个，低筋面粉 50 克，糖 40 克。', '上下火 140℃ 烤 50 分钟，出炉立刻倒扣。'],
  },
  {
    category: 1,
    name: '一碗好面：汤底与浇头',
    introduce: '二十分钟，工作日晚上也吃得好',
    price: 39,
    buyers: 517,
    film: 'noodles',
    things: ['noodles', 'bowl'],
    lessons: ['面条怎么选', '十分钟葱油', '番茄浓汤底', '边听边煮：掌握火候', '七天不重样的搭配'],
    notes: ['葱油一次熬一罐，冷藏可放两周。', '煮面水要宽，点两次冷水更筋道。'],
  },
  {
    category: 2,
    name: '阳台绿植养护课',
    introduce: '浇水、换盆、修剪，新手也能养活',
    price: 49,
    buyers: 963,
    film: 'plant',
    things: ['plant', 'sunflower'],
    lessons: ['先看你家的光照', '浇水：见干见湿', '换盆全过程', '老师答疑：黄叶怎么办', '十二个月养护日历'],
    notes: ['春：换盆、追肥。', '夏：避开正午阳光，早晚浇水。', '秋：修剪、控水。', '冬：停肥，叶面擦灰。'],
  },
  {
    category: 2,
    name: '十分钟通勤淡妆',
    introduce: '五件产品，出门前的从容',
    price: 69,
    buyers: 734,
    film: 'lipstick',
    things: ['lipstick', 'mirror'],
    lessons: ['妆前护肤顺序', '底妆只要薄薄一层', '唇色怎么挑', '跟着声音化一遍', '五件产品清单'],
    notes: ['防晒、气垫、眉笔、腮红、口红。', '腮红和口红同色系，整张脸更协调。'],
  },
  {
    category: 2,
    name: '登机箱收纳术',
    introduce: '七天行程，只带一个箱子',
    price: 0.01,
    buyers: 2051,
    film: 'suitcase',
    things: ['suitcase', 't-shirt'],
    lessons: ['列一张不会忘的清单', '衣服卷着放', '箱子分区', '出发前十分钟检查', '七天穿搭公式'],
    notes: ['上衣 4 件，下装 2 条，外套 1 件，可以搭出七套。'],
  },
  {
    category: 3,
    name: '新手露营第一课',
    introduce: '选营地、搭帐篷、安全过一夜',
    price: 79,
    buyers: 608,
    film: 'tent',
    things: ['tent', 'lamp'],
    lessons: ['第一次去哪里露营', '三分钟搭好帐篷', '风绳和地钉', '夜里听到的那些声音', '装备清单与预算'],
    notes: ['帐篷、防潮垫、睡袋、头灯是必需品，其余都可以先借。'],
  },
  {
    category: 3,
    name: '篮球基本功三十天',
    introduce: '每天二十分钟，运球投篮都有进步',
    price: 59,
    buyers: 431,
    film: 'basketball',
    things: ['basketball', 'sneaker'],
    lessons: ['热身与护踝', '原地运球', '投篮手型', '跟着口令练脚步', '三十天训练计划'],
    notes: ['第 1 至 10 天：运球。', '第 11 至 20 天：投篮。', '第 21 至 30 天：组合动作。'],
  },
]

const html = (lines: string[], picture: string) =>
  `<img src="${picture}">${lines.map(line => `<p>${line}</p>`).join('')}`

export const pictures = ({ things: [first, second] }: Plan) => [
  scene('wide', 'cream', first, second),
  scene('wide', 'mint', first),
  scene('wide', 'sky', second),
]

export const description = (plan: Plan) =>
  html([plan.introduce, '课程永久有效，可以反复看；每一课都配了清单，照着做就行。'], pictures(plan)[1] ?? '')

/** The first text is free, films and recordings can be tried, and the rest is for whoever has bought the course. */
export function chaptersOf(plan: Plan, course: number): courseChapter[] {
  const [hello, first, second, sound, notes] = plan.lessons
  const { url, cover } = clip(plan.film)
  const [, picture = '', other = ''] = pictures(plan)
  const film = { type: 0, cover, upload_content: url }
  const paid = { is_gratis: 0, is_try: 1 }
  const chapters: Omit<courseChapter, 'id'>[] = [
    {
      name: hello,
      type: 2,
      is_gratis: 1,
      upload_content: html(['先不急着买东西，家里有的就够用。', '建议按顺序学，每课之后动手做一次。'], picture),
    },
    { name: first, ...film, is_gratis: 1 },
    { name: second, ...film, ...paid, try_duration: 3 },
    {
      name: sound,
      type: 1,
      ...paid,
      try_duration: 5,
      upload_content: `/media/melody/${course % 2 ? 'morning' : 'evening'}.wav`,
    },
    { name: notes, type: 2, is_gratis: 0, upload_content: html(plan.notes, other) },
  ]
  return chapters.map((chapter, at) => ({ id: course * 100 + at + 1, ...chapter }))
}

export const opinions = [
  { name: '糖糖妈妈', score: 5, content: '讲得很细，跟着做一遍就会了。' },
  { name: '南风知意', score: 4, content: '内容实在，希望再多几节进阶课。' },
  { name: '阿橘', score: 5, content: '买了两门课，都很值。' },
]
