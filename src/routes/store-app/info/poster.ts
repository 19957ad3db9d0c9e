/*
 * Lays out the poster with which a member recommends a store, as data with places, sizes and
 * styles. text and picture turn a frame and a few settings into view entries, and storePoster
 * arranges them in a box of 686 by 818. The card and the ground, which lie behind the rest, stand
 * last in the view.
 */
import type { posterContext, posterView } from '@/types/poster'

type Frame = [x: number, y: number, width: number, height: number]

/**
 * The caller's own settings come last and so win over the defaults. Without text an entry is just
 * a coloured area, as the card and the ground are. The id is given apart from the name because
 * several entries share the name textLabel.
 */
const text = (
  name: string,
  id: string,
  [x, y, width, height]: Frame,
  own: Partial<posterView['config']>,
): posterView => ({
  name,
  id: `store-poster-${id}`,
  config: { applyType: 'text', x, y, width, height, color: '#fff', textAlign: 'left', maxRow: 1, text: '', ...own },
})

/**
 * A radius of half the side makes a circle, as 35 does for the store icon of 70. The id comes from
 * the name, so the names of pictures have to differ.
 */
const picture = (
  name: string,
  [x, y, width, height]: Frame,
  borderRadius: number,
  imageType: 'face' | 'qrcode' | 'default',
): posterView => ({
  name,
  id: `store-poster-${name}`,
  config: { applyType: 'image', x, y, width, height, borderRadius, imageType, img: '' },
})

/** A member recommends a store to friends. */
export const storePoster: posterContext = {
  box: { width: 686, height: 818, backgroundColor: '#000' },
  view: [
    text('memberNickName', 'member', [120, 38, 539, 33], { fontSize: 28, lineHeight: 33, text: '用户昵称' }),
    text('textLabel', 'words', [120, 80, 539, 33], {
      fontSize: 24,
      lineHeight: 33,
      text: '“发现一家好店，快来看看”',
    }),
    picture('storeQrCode', [478, 588, 161, 161], 0, 'qrcode'),
    text('storeName', 'store', [67, 428, 552, 56], { fontSize: 40, lineHeight: 56 }),
    text('storeAddress', 'address', [67, 487, 552, 42], { fontSize: 30, lineHeight: 42 }),
    picture('storeIcon', [307, 209, 70, 70], 35, 'default'),
    text('textLabel', 'hint', [41, 677, 204, 72], {
      color: '#B2B2B2',
      fontSize: 25,
      lineHeight: 36,
      maxRow: 2,
      text: '长按识别小程序码查看商家活动',
    }),
    picture('img', [49, 170, 582, 378], 0, 'default'),
    picture('memberIcon', [23, 38, 76, 76], 38, 'face'),
    text('textLabel', 'card', [23, 144, 639, 650], { backgroundColor: '#fff', borderRadius: 19 }),
    text('textLabel', 'ground', [0, 0, 686, 818], { backgroundColor: '#FF605F', borderRadius: 24 }),
  ],
}
