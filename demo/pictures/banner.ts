/*
 * Turns a banner's file name into an SVG of 1080 by 492. The names come from one table, which
 * serves both directions: its keys limit which addresses can be built, and the same keys decide
 * which files can be drawn. Drawing looks up the entry and stacks a ground, a shadow, the things
 * and the words, in that order. It keeps no state, so the same name gives the same picture each
 * time.
 */
import { font, type Placed, place, shadow, svg } from './svg'

interface Banner {
  /** Background from the left to the right. */
  colours: [string, string]
  /**
   * Colours the slogan, the line and the pill behind the tag. The tag itself is white on that
   * pill, so this has to be a dark colour.
   */
  ink: string
  /** The small words above the slogan. */
  tag: string
  /**
   * Up to 9 characters are set at size 66, longer ones at 56; spaces and digits count too.
   */
  slogan: string
  line: string
  /**
   * Painted in this order, so a later thing covers an earlier one where they overlap. The words
   * start at the left edge, which is why the entries keep x at 765 or more.
   */
  things: Placed[]
}

/**
 * `satisfies` checks each entry against Banner but keeps the literal keys. Annotated as a Record
 * instead, BannerName would widen to plain string and a misspelt name would compile.
 */
const banners = {
  outfit: {
    colours: ['#fbe3cf', '#f2b98f'],
    ink: '#7a3413',
    tag: '换季上新',
    slogan: '把好天气穿身上',
    line: '外套围巾 6.5 折起',
    things: [
      { thing: 'scarf', x: 925, y: 130, size: 165, turn: 12 },
      { thing: 'coat', x: 800, y: 225, size: 300 },
      { thing: 'boot', x: 960, y: 320, size: 190 },
    ],
  },
  fruit: {
    colours: ['#e2f5dd', '#a9dcb0'],
    ink: '#1f5a35',
    tag: '产地直发',
    slogan: '当季鲜果 现摘现发',
    line: '坏果包赔 · 满 59 元包邮',
    things: [
      { thing: 'grapes', x: 905, y: 125, size: 185, turn: 8 },
      { thing: 'peach', x: 770, y: 215, size: 210, turn: -8 },
      { thing: 'mango', x: 950, y: 300, size: 200 },
      { thing: 'cherry', x: 805, y: 350, size: 150 },
    ],
  },
  beauty: {
    colours: ['#fde6ec', '#f5b3c4'],
    ink: '#8a2543',
    tag: '美妆会场',
    slogan: '今天也要闪闪发光',
    line: '口红美甲 6.5 折起',
    things: [
      { thing: 'mirror', x: 900, y: 160, size: 240 },
      { thing: 'lotion', x: 765, y: 260, size: 200, turn: -8 },
      { thing: 'lipstick', x: 900, y: 330, size: 190, turn: 8 },
    ],
  },
  digital: {
    colours: ['#dfe9fb', '#9dbdf0'],
    ink: '#1d3f7d',
    tag: '数码好物',
    slogan: '好声音 随身带',
    line: '耳机音箱 领券立减 30 元',
    things: [
      { thing: 'headphones', x: 800, y: 215, size: 290, turn: -8 },
      { thing: 'phone', x: 955, y: 280, size: 200, turn: 10 },
      { thing: 'watch', x: 925, y: 110, size: 130, turn: 12 },
    ],
  },
  newcomer: {
    colours: ['#ffe1d6', '#ff9d86'],
    ink: '#9a2414',
    tag: '新人专享',
    slogan: '注册就送 88 元礼包',
    line: '首单立减 · 全场可用',
    things: [
      { thing: 'gift', x: 810, y: 240, size: 270, turn: -6 },
      { thing: 'red-packet', x: 960, y: 180, size: 190, turn: 12 },
      { thing: 'coin', x: 945, y: 345, size: 120 },
    ],
  },
  store: {
    colours: ['#fff0cf', '#f9cd78'],
    ink: '#74480a',
    tag: '掌柜助手',
    slogan: '开一家自己的小店',
    line: '三步开店 · 在线收款 · 会员到家',
    things: [
      { thing: 'shop', x: 830, y: 220, size: 310 },
      { thing: 'plant', x: 975, y: 335, size: 150 },
    ],
  },
  scratch: {
    colours: ['#ffe3c4', '#ffab7a'],
    ink: '#8f2318',
    tag: '福气刮刮乐',
    slogan: '刮一刮 福气到',
    line: '每天 5 次机会 · 张张有惊喜',
    things: [
      { thing: 'ticket', x: 815, y: 235, size: 280, turn: -10 },
      { thing: 'red-packet', x: 965, y: 150, size: 160, turn: 12 },
      { thing: 'coin', x: 950, y: 335, size: 140 },
    ],
  },
  ring: {
    colours: ['#ece0ff', '#b796f5'],
    ink: '#43207f',
    tag: '幸运九宫格',
    slogan: '积分换好运',
    line: '10 积分抽一次 · 最高赢 200 积分',
    things: [
      { thing: 'gift', x: 820, y: 235, size: 270, turn: 6 },
      { thing: 'coin', x: 970, y: 150, size: 130, turn: -12 },
      { thing: 'coffee', x: 960, y: 335, size: 150 },
    ],
  },
  // What store owners see of each kind of campaign.
  'blind-box': {
    colours: ['#efe6ff', '#b79af0'],
    ink: '#43207f',
    tag: '趣味盲盒',
    slogan: '老客带新客来拆',
    line: '付款开盒 · 好友同拆 · 到店领奖',
    things: [
      { thing: 'gift', x: 820, y: 235, size: 280, turn: -6 },
      { thing: 'sparkles', x: 970, y: 140, size: 130 },
    ],
  },
  'invite-prize': {
    colours: ['#fff0e0', '#f7b877'],
    ink: '#7a3d08',
    tag: '邀请有礼',
    slogan: '一份奖品 一群新客',
    line: '好友助力 · 人齐得奖 · 到店领走',
    things: [
      { thing: 'balloon', x: 955, y: 180, size: 200, turn: 10 },
      { thing: 'gift', x: 810, y: 255, size: 250 },
    ],
  },
  'red-packet': {
    colours: ['#ffe5dc', '#ff9d86'],
    ink: '#9a2414',
    tag: '消费红包',
    slogan: '发到群里 用在店里',
    line: '随手一领 · 付款抵扣 · 自动到账',
    things: [
      { thing: 'red-packet', x: 820, y: 225, size: 270, turn: -8 },
      { thing: 'coin', x: 965, y: 320, size: 140 },
    ],
  },
  'secondary-card': {
    colours: ['#e0f5f0', '#93d3c5'],
    ink: '#155448',
    tag: '消费次卡',
    slogan: '一次付款 常来常往',
    line: '分次到店 · 随时核销 · 可送好友',
    things: [
      { thing: 'ticket', x: 825, y: 225, size: 280, turn: -10 },
      { thing: 'coffee', x: 965, y: 320, size: 150 },
    ],
  },
  recharge: {
    colours: ['#fff6d8', '#f3cb6a'],
    ink: '#74480a',
    tag: '会员储值',
    slogan: '充得多 送得多',
    line: '先收款 · 再消费 · 留住回头客',
    things: [
      { thing: 'money', x: 820, y: 230, size: 270 },
      { thing: 'coin', x: 965, y: 320, size: 140 },
    ],
  },
  clinic: {
    colours: ['#dff3ee', '#9ad6c6'],
    ink: '#155448',
    tag: '在线问诊',
    slogan: '不出门也能问医生',
    line: '图文、电话随时咨询',
    things: [
      { thing: 'stethoscope', x: 820, y: 225, size: 280 },
      { thing: 'leaf', x: 965, y: 320, size: 160 },
    ],
  },
} satisfies Record<string, Banner>

export type BannerName = keyof typeof banners

/**
 * The last part of the address, such as "fruit.svg", is what drawBanner expects as its argument.
 */
export const banner = (name: BannerName) => `/media/banner/${name}.svg`

export function drawBanner(file: string): string | undefined {
  const name = file.replace(/\.svg$/, '')
  // Own keys only: a name like "constructor" would otherwise find an inherited member and fail
  // further down. Unknown names give undefined instead of an error.
  if (!Object.hasOwn(banners, name)) return

  const { colours, ink, tag, slogan, line, things }: Banner = banners[name as BannerName]
  const [from, to] = colours
  // `y2=".5"` tilts the gradient slightly downwards from left to right. Two translucent circles
  // share one centre, so their whites add up to a brighter core behind the things.
  const ground = `<linearGradient id="ground" y2=".5"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient><path fill="url(#ground)" d="M0 0h1080v492H0z"/><circle cx="870" cy="230" r="270" fill="#fff" fill-opacity=".28"/><circle cx="870" cy="230" r="190" fill="#fff" fill-opacity=".28"/>`
  // The pill grows with its tag: 30 per character, the font size, plus 22 of padding at both ends,
  // so four characters give 4 * 30 + 44 = 164. The texts enter the markup as they are; an
  // ampersand or angle bracket in the table would have to be written as an entity.
  const words = `<g font-family="${font}" fill="${ink}"><rect x="64" y="88" width="${tag.length * 30 + 44}" height="52" rx="26"/><text x="86" y="125" font-size="30" fill="#fff">${tag}</text><text x="62" y="230" font-size="${slogan.length > 9 ? 56 : 66}" font-weight="700">${slogan}</text><text x="64" y="300" font-size="34" fill-opacity=".8">${line}</text></g>`
  // The ground stays outside the shifted group. Moved down by 16 with the rest, it would leave a
  // bare strip along the top.
  return svg(
    1080,
    492,
    `${ground}<g transform="translate(0 16)">${shadow(870, 412, 420)}${things.map(place).join('')}${words}</g>`,
  )
}
