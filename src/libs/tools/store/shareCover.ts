/*
 * Draws a store's share picture from a fixed layout and posts the result to the server. The
 * layout's view names match the keys of the values that `drawCover` fills in, so both must change
 * together. `saveCover` reads the store record first, asks for the picture through `fn.Tools`, and
 * posts only when it got one.
 */
import type { Page } from '@/runtime/page'
import type { posterContext, posterView } from '@/types/poster'
import { appValues } from '../../appValues'
import type { MerchantFacade } from '../../facade'
import type { PageFrame } from '../global/get'
import type { coverOptions, coverTexts } from './get'

const picture = { applyType: 'image', imageType: 'default', editImg: true, img: '' } as const

/**
 * One row of white text. It starts at 24 and is 452 wide, ending at 476, which leaves the same 24
 * free on the right of the 500 wide box.
 */
const line = (name: string, y: number, fontSize: number, lineHeight: number, text: string): posterView => ({
  name,
  id: `store-cover-${name}`,
  config: {
    applyType: 'text',
    x: 24,
    y,
    width: 452,
    height: lineHeight,
    fontSize,
    lineHeight,
    color: '#fff',
    backgroundColor: 'rgba(0, 0, 0, 0)',
    textAlign: 'left',
    maxRow: 1,
    padding: [0, 0, 0, 0],
    borderRadius: 0,
    editText: false,
    text,
  },
})

/**
 * The rows fit below each other: the name ends at 281 + 56 = 337, the address begins at 340 and
 * ends at 382, inside the height of 400.
 */
const cover: posterContext = {
  box: { width: 500, height: 400, backgroundColor: 'rgba(0,0,0,0)' },
  view: [
    {
      name: 'storeIcon',
      id: 'store-cover-storeIcon',
      config: { ...picture, x: 222, y: 55, width: 59, height: 59, borderRadius: 29 },
    },
    line('storeName', 281, 40, 56, '门店名称'),
    line('address', 340, 30, 42, '门店地址'),
    {
      name: 'backgroundImage',
      id: 'store-cover-backgroundImage',
      config: { ...picture, x: 0, y: 0, width: 500, height: 400, borderRadius: 0 },
    },
  ],
}

export async function drawCover(fn: MerchantFacade, texts: coverTexts, { isLoad, reType }: coverOptions, page: Page) {
  if (!page.tAppRef) return undefined

  const option = {
    backgroundImage: `${appValues.$STATIC_RESOURCE_DOMAIN}images/app/w-store/store-share-cover-bg.png`,
    storeIcon: texts.storeIcon,
    storeName: texts.storeName,
    address: texts.storeAddress,
  }
  const image = await fn.Tools.getPosterBase64({ config: cover, option, isLoad, reType }, page.tAppRef as PageFrame)
  console.log('getStoreShareCover', image)
  return image
}

export async function saveCover(fn: MerchantFacade, page: Page): Promise<boolean> {
  fn.Tools.showLoading({ title: '加载中' }, page)
  // A null record becomes an empty object, so `store` is undefined, nothing is drawn and the
  // answer is false.
  const { store } = (await fn.Tools.getStoreInfoStorage()) ?? {}
  const texts = { storeIcon: store?.icon, storeName: store?.name, storeAddress: store?.locationAddress }
  const shareCover = store && (await fn.Tools.getStoreShareCover(texts, { isLoad: true, reType: 'online' }, page))
  fn.Tools.hideLoading(page)
  // Without a picture the store keeps the cover it has.
  if (!shareCover) return false

  const answer = await fn.Http.post({
    url: 'mall-portal-api/api/store/updateShareCover',
    data: { shareCover },
    isShowLoad: true,
  })
  return answer._ok
}
