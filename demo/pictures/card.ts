/*
 * Draws small posters from a table of named entries, each with a size of its own. The name in an
 * address selects the entry; the ground and shadow are then worked out from its width and height,
 * while the words keep fixed positions at the top left and the things use the coordinates of their
 * entry.
 */
import { font, type Placed, place, shadow, svg } from './svg'

interface Card {
  /**
   * Changing this moves the ground and the shadow along, but not the things: their x and y have to
   * be adjusted by hand.
   */
  size: [width: number, height: number]
  /** Background from the top to the bottom. */
  colours: [string, string]
  ink: string
  /**
   * Set at size 56 from x = 40 without wrapping. A Chinese character is about as wide as the font
   * size, so a card 500 wide holds eight: 40 + 8 * 56 = 488. The ten of `openShop` need its width
   * of 750.
   */
  slogan: string
  line: string
  things: Placed[]
}

const cards = {
  harvest: {
    size: [500, 1012],
    colours: ['#fff3d6', '#fbcf86'],
    ink: '#7a4a0c',
    slogan: '一口鲜甜',
    line: '现摘鲜果 48 小时到家',
    things: [
      { thing: 'grapes', x: 345, y: 420, size: 250, turn: 10 },
      { thing: 'peach', x: 165, y: 560, size: 290, turn: -8 },
      { thing: 'mango', x: 345, y: 735, size: 280, turn: 6 },
      { thing: 'cherry', x: 150, y: 835, size: 210 },
    ],
  },
  sound: {
    size: [500, 500],
    colours: ['#e9f0fc', '#bcd1f3'],
    ink: '#1f3f78',
    slogan: '好声音',
    line: '耳机立减 200 元',
    things: [{ thing: 'headphones', x: 335, y: 335, size: 280, turn: -8 }],
  },
  home: {
    size: [500, 500],
    colours: ['#e8f6ec', '#b9dfc6'],
    ink: '#1f5a3b',
    slogan: '家有绿意',
    line: '盆栽香薰 19.9 元起',
    things: [
      { thing: 'candle', x: 185, y: 385, size: 130 },
      { thing: 'plant', x: 345, y: 335, size: 270 },
    ],
  },
  tryShop: {
    size: [500, 380],
    colours: ['#fff0cf', '#f9d58f'],
    ink: '#74480a',
    slogan: '逛好店',
    line: '周记暖食铺',
    things: [{ thing: 'noodles', x: 350, y: 255, size: 200 }],
  },
  restock: {
    size: [500, 380],
    colours: ['#e8f6ec', '#b9dfc6'],
    ink: '#1f5a3b',
    slogan: '去进货',
    line: '平台好货供应',
    things: [{ thing: 'trolley', x: 350, y: 255, size: 200 }],
  },
  openShop: {
    size: [750, 860],
    colours: ['#fff0cf', '#f7b76a'],
    ink: '#74480a',
    slogan: '把小店开到邻居手机里',
    line: '提交资料 · 平台审核 · 上架商品 · 到店自提',
    things: [
      { thing: 'shop', x: 390, y: 570, size: 470 },
      { thing: 'plant', x: 645, y: 715, size: 210 },
      { thing: 'parcel', x: 130, y: 730, size: 180, turn: -4 },
    ],
  },
  help: {
    size: [500, 380],
    colours: ['#e9f0fc', '#bcd1f3'],
    ink: '#1f3f78',
    slogan: '问客服',
    line: '开店有人帮',
    things: [{ thing: 'headphones', x: 350, y: 255, size: 200 }],
  },
} satisfies Record<string, Card>

export const card = (name: keyof typeof cards) => `/media/card/${name}.svg`

/** A small poster: words at the top, what it is about below. */
export function drawCard(file: string): string | undefined {
  const name = file.replace(/\.svg$/, '')
  // Rejects unknown names and also inherited ones such as "toString".
  if (!Object.hasOwn(cards, name)) return

  const { size, colours, ink, slogan, line, things }: Card = cards[name as keyof typeof cards]
  const [width, height] = size
  // Measured from the bottom edge, so the pale circle stays behind the things on tall and low
  // cards alike: 500 by 1012 puts its centre at 330, 842.
  const ground = `<linearGradient id="ground" x2="0" y2="1"><stop stop-color="${colours[0]}"/><stop offset="1" stop-color="${colours[1]}"/></linearGradient><path fill="url(#ground)" d="M0 0h${width}v${height}H0z"/><circle cx="${width * 0.66}" cy="${height - 170}" r="210" fill="#fff" fill-opacity=".3"/>`
  const words = `<g font-family="${font}" fill="${ink}"><text x="40" y="94" font-size="56" font-weight="700">${slogan}</text><text x="42" y="148" font-size="30" fill-opacity=".8">${line}</text></g>`
  // Later parts cover earlier ones, so the words come last and no thing can hide them.
  return svg(width, height, ground + shadow(width * 0.64, height - 36, 300) + things.map(place).join('') + words)
}
