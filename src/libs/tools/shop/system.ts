import { isEmpty } from '@/libs/utils'
import { type Entry, fixedText, leadingNumber } from '@/libs/utils/values'
import type { ShareContent } from '@/runtime/page'
import { services } from '@/runtime/services'
import type { designComponentRecord, templateContext } from '@/types/design'
import type { linkRecord } from '@/types/link'
import type { MemberFacade } from '../../facade'
import type { Route } from '../../pageRoutes'
import { $store } from '../../store'
import { linkTarget, openPage } from '../openLink'

export interface ShopSystemTools {
  /** Opens a link: a page, an outside address, the customer service. Asks for a login where the page needs one. */
  toLink(link: linkRecord): void
  navigateToMiniProgram(appid?: string, type?: string, url?: string): void
  isTabbarPage(url?: string): boolean
  goHome(): void
  /** Is the design box to be drawn where a renderer offers the box name `name`? */
  isShowDesignComponents(box: designComponentRecord, name: string, options?: { typeInMode?: string }): boolean
  /** Nothing when the template has no say on what is shared. */
  pageDesignShareInitConfig(template?: templateContext | null): Promise<ShareContent | undefined>
  /** Never answers when the member reads no code. */
  scanCode(): Promise<{ value: string; result: unknown }>
  scanCodeOther(): Promise<{ value: string; result: unknown }>
  scanCodeWxweb(): Promise<{ value: string; result: unknown }>
  /** The crossed-out price, or null. */
  getOriginalPrice(price: Entry, salePrice?: Entry, costPrice?: Entry): number | string | null
  toMoneyFormatShow(value: Entry): string
  createMobileCode(): { createTime: number; code: string }
}

const tabPages = ['pages/home/index', 'pages/classify/index', 'pages/mine/index', 'pages/cart/index']

/** What opens without a member. */
const loginFree: (`/${Route}` | '/packSub/location/index')[] = [
  '/pages/index/index',
  '/packSub/serveError/index',
  '/pages/home/index',
  '/pages/classify/index',
  '/pages/mine/index',
  '/pages/cart/index',
  '/pack-seed-grass/detail/index',
  '/pack-seed-grass/detail-text/index',
  '/pack-seed-grass/userInfo/index',
  '/packShortVideo/detail/index',
  '/packShortVideo/userInfo/index',
  '/packCustom/dealer/giftDetail/index',
  '/packGoodsDetail/commentList/index',
  '/packGoodsDetail/dealerGoods/index',
  '/packGoodsDetail/discount-reward-appoint/index',
  '/packGoodsDetail/discount-reward-power/index',
  '/packGoodsDetail/groupBookingRole/index',
  '/packGoodsDetail/groupBooking/index',
  '/packGoodsDetail/lucklyBuying/index',
  '/packGoodsDetail/rose-conversion-exchange/index',
  '/packGoodsDetail/rose-conversion-for/index',
  '/packGoodsDetail/rose-conversion-vip/index',
  '/packGoodsDetail/doctor-store/index',
  '/packGoodsDetail/shop/index',
  '/packGoodsDetail/store/index',
  '/packOrder/groupBooking/invitation/index',
  '/packOrder/lucklyBuying/invitation/index',
  '/packOrder/paySuccess/index',
  '/packOrder/payError/index',
  '/packShop/goodsList/index',
  '/packShop/goodsSearch/index',
  '/packStore/goodsSearch/index',
  '/packStore/home/index',
  '/packStore/multipleSearch/index',
  '/packStore/storeInsideSearch/index',
  '/packStore/storeList/index',
  '/packSub/bindForce/index',
  '/packSub/bindMobile/index',
  '/packSub/location/index',
  '/packSub/login/index',
  '/packSub/login-wxapp/index',
  '/packSub/login-wxweb/index',
  '/packSub/register/index',
  '/packSub/wxwebAuthor/index',
  '/packSource/microPage/index',
  '/packSource/webview/index',
  '/packSource/vrqf/index',
  '/store-app/home/index',
  '/plugins/suppliers/home/index',
  '/plugins/article-manage/detail/index',
  '/plugins/article-manage/home/index',
  '/tool-page/video-play/index',
  '/tool-page/audio-play/index',
  '/plugins/device-scan/home/index',
  '/plugins/integral-shop/home/index',
  '/plugins/dou-drainage/liveList/index',
  '/plugins/dou-drainage/goodsList/index',
]

const isTabPage = (address: string) => tabPages.some(page => address.includes(page))
const isListed = (list: unknown, value: unknown) => Array.isArray(list) && list.includes(value)
const isFilled = (list: unknown) => Array.isArray(list) && list.length > 0

export function createShopSystemTools(fn: MemberFacade): ShopSystemTools {
  function toLink(link: linkRecord) {
    if (!link.url && link.path === 'ONLINE_CUSTOMER') {
      const url = fn.Tools.getShopInfo('customerUrl')
      if (url) toLink({ ...link, url })
      else fn.Tools.showToast({ title: '客服链接未配置，请前往管理后台进行配置' })
      return
    }
    if (link.type === 'navigateToMiniProgram') {
      fn.Tools.navigateToMiniProgram(link.config?.appid, link.config?.type, link.url || link.path)
      return
    }

    const { path, query } = linkTarget(link)
    const isOpen =
      loginFree.some(page => page === path) ||
      $store.get_userInfo !== null ||
      fn.Tools.getUrlString().startsWith('/pages/index/index')
    if (isOpen) openPage(isTabPage(path) && link.type !== 'reLaunch' ? 'switchTab' : link.type, path, query)
    else fn.Tools.showLoginBox({ isForce: false })
  }

  async function scanCode() {
    const scanned = services.scanCode({ types: ['qrCode', 'barCode'] })
    const value = await scanned.catch(() => new Promise<never>(() => {}))
    return { value, result: value }
  }

  return {
    toLink,

    navigateToMiniProgram() {
      fn.Tools.showModal({
        title: '提示',
        content: '应用内暂不支持跳转小程序',
        showCancel: false,
        confirmText: '知道了',
      })
    },

    isTabbarPage: (url = fn.Tools.getUrlString()) => isTabPage(url),
    goHome: () => fn.Tools.toLink({ path: '/pages/home/index', type: 'switchTab' }),

    isShowDesignComponents(box, name, options) {
      if (box.name !== name) return false

      const { isShow, memberLevelShow, channelShow, toExclusive } = box.modeConfig ?? {}
      // A box made for one sales programme shows on that programme's pages and only there.
      if (isFilled(toExclusive?.value) && options?.typeInMode) return isListed(toExclusive?.value, options.typeInMode)

      const suits = (list: unknown, value: unknown) => !isFilled(list) || isListed(list, value)
      return (
        Boolean(isShow) &&
        suits(memberLevelShow, fn.Tools.getUserInfo('memberLevelId')) &&
        suits(channelShow, fn.Tools.getChannelType())
      )
    },

    async pageDesignShareInitConfig(template) {
      const share = template?.page?.[0]?.config?.pageShare
      if (!share) return undefined

      const { path, query } = fn.Tools.parseLink(share.pageSharelinkPath)
      return fn.Tools.setShareConfig({
        title: share.pageShareTitle,
        desc: share.pageShareDesc,
        link: path ? await fn.Tools.getShareUrl({ path, query }) : '',
      })
    },

    scanCode,
    scanCodeOther: scanCode,
    scanCodeWxweb: scanCode,

    getOriginalPrice(price, salePrice, costPrice) {
      const candidate = [costPrice, salePrice].find(value => !isEmpty(value))
      // biome-ignore lint/suspicious/noDoubleEquals: prices come as numbers and as texts.
      return candidate == price ? null : (candidate ?? null)
    },

    toMoneyFormatShow: value => fixedText(leadingNumber(value), 2),

    createMobileCode: () => ({
      createTime: Date.now(),
      code: Array.from({ length: 6 }, () => Math.floor(Math.random() * 10)).join(''),
    }),
  }
}
