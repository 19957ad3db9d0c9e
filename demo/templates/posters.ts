import { randomUUID } from 'node:crypto'
import type { posterContext, posterView, posterViewConfig } from '@/types/poster'
import { photo } from '../pictures/photo'
import type { Thing } from '../pictures/things'

type Box = [x: number, y: number, width: number, height: number]
type Look = Partial<posterViewConfig>

const red = '#d03223'

const view = (name: string, applyType: 'text' | 'image', [x, y, width, height]: Box, look: Look): posterView => ({
  name,
  id: randomUUID(),
  config: { applyType, x, y, width, height, borderRadius: 0, ...look },
})

const text = (name: string, box: Box, fontSize: number, look: Look = {}) =>
  view(name, 'text', box, {
    fontSize,
    lineHeight: Math.round(fontSize * 1.4),
    color: '#2b2b2b',
    backgroundColor: 'rgba(0,0,0,0)',
    textAlign: 'left',
    maxRow: 1,
    padding: [0, 0, 0, 0],
    text: '',
    editText: true,
    ...look,
  })

const image = (name: string, box: Box, look: Look = {}) =>
  view(name, 'image', box, { img: '', imageType: 'default', editImg: true, ...look })

const panel = (box: Box, backgroundColor: string, borderRadius = 16) =>
  text('panel', box, 12, { backgroundColor, borderRadius })

/** Who shares, at the bottom left, beside the code at the bottom right. */
const sender = (y: number, code: string, invitation: string) => [
  image('userFace', [36, y + 10, 44, 44], { imageType: 'face', borderRadius: 22 }),
  text('userNickName', [90, y + 10, 130, 22], 15),
  text('invitation', [90, y + 34, 140, 18], 12, { color: '#8c8c8c', text: invitation }),
  image(code, [246, y - 14, 84, 84], { imageType: 'qrcode' }),
  text('hint', [236, y + 74, 104, 16], 11, { color: '#a5a5a5', textAlign: 'center', text: '长按识别二维码' }),
]

const store = () => [
  image('storeLogo', [32, 30, 36, 36], { borderRadius: 18 }),
  text('storeName', [78, 36, 250, 24], 17),
]

/** A goods with its price. `priceView` and `timeView` are what the sales programme fills in. */
const goodsPoster = (priceView: string, timeView?: string, codeView = 'goodsQrCode'): posterContext => ({
  box: { width: 375, height: 632, backgroundColor: '#ffe9e1' },
  view: [
    ...store(),
    image('goodsImage', [32, 82, 311, 311], { borderRadius: 12 }),
    text(priceView, [32, 408, 170, 36], 26, { color: red, beforeText: '￥', afterText: '' }),
    text('goodsPriceOriginal', [206, 418, 136, 22], 14, { color: '#a5a5a5', beforeText: '原价 ￥', afterText: '' }),
    text('goodsName', [32, 450, 311, 46], 16, { maxRow: 2 }),
    ...(timeView ? [text(timeView, [32, 496, 200, 18], 12, { color: red, beforeText: '截止 ', afterText: '' })] : []),
    ...sender(518, codeView, '推荐给你的好物'),
    panel([16, 16, 343, 600], '#ffffff'),
  ],
})

/** A goods that somebody else has paid. */
const presentPoster = (): posterContext => {
  const { box, view: views } = goodsPoster('goodsPrice')
  const title = text('title', [32, 34, 311, 30], 20, { color: red, text: '送你一份礼物，免费领取' })
  return { box, view: [title, ...views.filter(({ name }) => !name.startsWith('store'))] }
}

interface Invitation {
  /** What the poster tells. */
  views?: posterView[]
  /** Of the thing at the top. */
  size?: number
  /** The view that the code is filled into. */
  code?: string
  /** Without the store and the sender the code stands alone. */
  isAnonymous?: boolean
}

const invitation = (
  thing: Thing,
  title: string,
  { views = [], size = 140, code = 'qrCode', isAnonymous }: Invitation,
): posterContext => ({
  box: { width: 375, height: 632, backgroundColor: '#ff9a80' },
  view: [
    ...views,
    ...(isAnonymous
      ? [image(code, [130, 486, 115, 115], { imageType: 'qrcode' })]
      : [...store(), ...sender(518, code, '邀你一起来')]),
    text('title', [32, 84, 311, 40], 26, { color: red, textAlign: 'center', text: title }),
    image('picture', [187 - size / 2, 130, size, size], { img: photo(thing, 'cream', 'plain') }),
    panel([16, 16, 343, 600], '#fffaf6'),
  ],
})

/** The picture on the card of a shared page, 5 by 4. */
const shareCover = (thing: Thing, title: string, views: posterView[] = []): posterContext => ({
  box: { width: 500, height: 400, backgroundColor: '#ff9a80' },
  view: [
    ...views,
    text('title', [36, 44, 300, 56], 38, { color: '#ffffff', text: title }),
    image('picture', [340, 20, 130, 130], { img: photo(thing, 'cream', 'plain') }),
    panel([8, 156, 484, 228], '#fffaf6', 20),
  ],
})

const lines = (box: Box, fontSize: number, words: string) =>
  text('lines', box, fontSize, { textAlign: 'center', maxRow: 2, text: words })

const shareholder = '消费也有分红\n和小店一起成长'

const activity = (hasEnd = false) => [
  text('activityTitle', [40, 282, 295, 30], 19, { textAlign: 'center' }),
  image('activityCover', [111, 318, 152, 152], { borderRadius: 12 }),
  ...(hasEnd
    ? [text('endTime', [40, 480, 295, 20], 13, { color: red, textAlign: 'center', beforeText: '截止 ', afterText: '' })]
    : []),
]

const card = () => [
  image('cardBox', [52, 290, 271, 108], { borderRadius: 12 }),
  text('cardInfo', [40, 420, 295, 26], 17, { textAlign: 'center' }),
  text('salePrice', [40, 450, 295, 34], 24, { color: red, textAlign: 'center', beforeText: '￥', afterText: '' }),
]

const cardCover = () => [
  text('cardInfo', [250, 196, 214, 64], 22, { maxRow: 2 }),
  text('salePrice', [250, 300, 214, 44], 32, { color: red, beforeText: '￥', afterText: '' }),
  image('cardBox', [36, 226, 205, 82], { borderRadius: 12 }),
]

const redPacket = () => [
  text('type', [40, 284, 295, 24], 15, { color: '#8c8c8c', textAlign: 'center' }),
  text('price', [40, 314, 295, 56], 40, { color: red, textAlign: 'center' }),
  text('activityTitle', [40, 380, 295, 28], 18, { textAlign: 'center' }),
  text('receiveDesc', [40, 414, 295, 22], 14, { color: '#8c8c8c', textAlign: 'center' }),
]

const rules = (name: string, x: number, y: number) =>
  text(name, [x, y, 0, 0], 16, {
    boxBorderRadius: 10,
    colorSeat: '#c9a08f',
    backgroundColorSeat: '#fbeee7',
    textSeat: '敬请期待',
    colorRecharge: '#ffffff',
    backgroundColorRecharge: red,
    colorGive: '#ffe9a8',
  })

/** Every tenant's posters until it designs its own, by name. */
const posters: Record<string, () => posterContext> = {
  goods: () => goodsPoster('goodsPricePresent'),
  recom: () =>
    invitation('gift', '邀你一起逛好物', {
      views: [lines([40, 390, 295, 60], 18, '注册就送 88 元新人礼包\n首单立减 全场可用')],
      size: 230,
      code: 'recomQrCode',
    }),
  groupBuying: () => goodsPoster('groupBuyingPrice', 'groupBuyingTime'),
  lucklyBuying: () => goodsPoster('lucklyBuyingPrice', 'lucklyBuyingTime'),
  freeGiving: presentPoster,
  wStoreBlindBoxLaunch: () => invitation('gift', '惊喜盲盒', { views: activity() }),
  wStoreBlindBoxActivity: () => invitation('gift', '惊喜盲盒', { views: activity() }),
  wStoreBlindBoxShare: () =>
    shareCover('gift', '拆盲盒 赢好礼', [image('activityCover', [148, 168, 204, 204], { borderRadius: 12 })]),
  wStoreInvitePrizeLaunch: () => invitation('balloon', '邀请有礼', { views: activity(true) }),
  wStoreInvitePrizeActivity: () => invitation('balloon', '邀请有礼', { views: activity(true) }),
  wStoreInvitePrizeShare: () =>
    shareCover('balloon', '帮我助力 领奖品', [image('activityCover', [148, 168, 204, 204], { borderRadius: 12 })]),
  wStoreRechargeLaunch: () => invitation('money', '充值有礼', { views: [rules('rechargeRuleLaunch', 67, 290)] }),
  wStoreRechargeShare: () => shareCover('money', '充得多 送得多', [rules('rechargeRuleShare', 20, 172)]),
  wStoreCollectionCode: () => ({
    box: { width: 375, height: 520, backgroundColor: '#35b36b' },
    view: [
      ...store(),
      text('title', [32, 84, 311, 36], 22, { textAlign: 'center', text: '扫一扫 向商家付款' }),
      image('qrCode', [67, 140, 240, 240], { imageType: 'qrcode' }),
      text('hint', [32, 410, 311, 24], 14, { color: '#8c8c8c', textAlign: 'center', text: '付款后请向店员出示结果' }),
      panel([16, 16, 343, 488], '#ffffff'),
    ],
  }),
  wStoreConsumerShareholderLaunch: () =>
    invitation('crown', '成为消费股东', {
      views: [
        lines([40, 284, 295, 50], 16, shareholder),
        text('consumerShareholderRights', [56, 352, 0, 0], 10, {
          boxBorderRadius: 0,
          colorName: red,
          colorDesc: '#5c5c5c',
        }),
      ],
    }),
  wStoreConsumerShareholderShare: () =>
    shareCover('crown', '成为消费股东', [lines([40, 236, 420, 76], 26, shareholder)]),
  wStoreSecondaryCardLaunch: () => invitation('ticket', '超值次卡', { views: card() }),
  wStoreSecondaryCardActivity: () => invitation('ticket', '超值次卡', { views: card() }),
  wStoreSecondaryCardShare: () => shareCover('ticket', '超值次卡', cardCover()),
  wStoreSecondaryCardActivityTransfer: () => invitation('ticket', '送你一张次卡', { views: card() }),
  wStoreSecondaryCardShareTransfer: () => shareCover('ticket', '送你一张次卡', cardCover()),
  wStoreConsumeRedPacketLaunch: () => invitation('red-packet', '消费红包', { views: redPacket(), isAnonymous: true }),
  wStoreConsumeRedPacketActivity: () => invitation('red-packet', '消费红包', { views: redPacket() }),
  wStoreConsumeRedPacketShare: () =>
    shareCover('red-packet', '送你一个红包', [
      text('type', [40, 176, 420, 30], 20, { color: '#8c8c8c', textAlign: 'center' }),
      text('price', [40, 208, 420, 70], 50, { color: red, textAlign: 'center' }),
      text('activityTitle', [40, 290, 420, 34], 24, { textAlign: 'center' }),
      text('receiveDesc', [40, 330, 420, 28], 19, { color: '#8c8c8c', textAlign: 'center' }),
    ]),
}

/** The poster that lies at "template-<name>-1/config.json". */
export function builtInPoster(path: string): posterContext | undefined {
  const name = /^template-(\w+)-1\/config\.json$/.exec(path)?.[1] ?? ''
  return Object.hasOwn(posters, name) ? posters[name]?.() : undefined
}
