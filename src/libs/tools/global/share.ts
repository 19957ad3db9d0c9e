import { isEmpty } from '@/libs/utils'
import type { ShareContent } from '@/runtime/page'
import type { linkRecord, pageLink } from '@/types/link'
import type { shareSetting } from '@/types/platform'
import { $vFN, type Side } from '../../facade'
import type { PageFrame } from './get'

export interface shareTarget extends pageLink {
  /** 1: a mini-program code; anything else a QR code of the web address. */
  type?: number
}

export interface shareOverride {
  title?: string
  desc?: string
  link?: string
  imageUrl?: string
}

export interface ShareTools {
  /** The page's link with the member's own code as `mid`. */
  getShareUrl(target?: pageLink): Promise<string>
  setShareConfig(own?: shareOverride): Promise<ShareContent>
  setShareConfigWxapp(content: shareOverride): ShareContent
  setPageShare(isOn: boolean): void
  getShareQrcode(target: shareTarget, frame: PageFrame): Promise<string | undefined>
  getshareH5Qrcode(scene: string | number, frame: PageFrame): Promise<string | undefined>
  getWebShareUrl(scene: string | number): string
  setShareConfigWxweb(content: shareOverride): void
}

export interface jssdkConfig {
  debug: boolean
  appId: string
  timestamp: number | string
  nonceStr: string
  signature: string
  jsApiList: string[]
}

export interface JssdkTools {
  getJsapiTicket(url: string): Promise<jssdkConfig | undefined>
  wxwebJSSDKConfig(): Promise<void>
}

export function createShareTools(fn: Side): ShareTools {
  /** What the platform's settings let a shared page lead to; nothing stands for the page itself. */
  function sharedLink({ shareType, shareUrl }: Partial<shareSetting>): pageLink | undefined {
    if (String(shareType) === '1') return undefined
    const link: linkRecord = String(shareType) === '2' ? fn.Tools.parseLink(shareUrl) : {}
    return { path: link.path || '/', query: link.path ? link.query : {} }
  }

  return {
    async getShareUrl(target) {
      const page = fn.Tools.getCurrentPageParams()
      const query: Record<string, unknown> = { ...(isEmpty(target?.query) ? page.query : target?.query) }
      const code = isEmpty(target?.query?.mid) && (await fn.Tools.getMyMemberCode())
      if (code) query.mid = code
      return fn.Tools.urlEncode({ origin: page.origin, path: target?.path || page.path, query })
    },

    async setShareConfig(own) {
      const platform = fn.Tools.getShopInfo()
      const setting: Partial<shareSetting> = platform?.shareSetting ?? {}
      return fn.Tools.setShareConfigWxapp({
        title: own?.title || setting.shareTitle || platform?.name || '',
        link: own?.link || (await fn.Tools.getShareUrl(sharedLink(setting))),
        imageUrl: own?.imageUrl || '',
      })
    },

    setShareConfigWxapp: ({ title, link, imageUrl }) => ({ title, path: link, imageUrl }),
    setPageShare() {},

    async getShareQrcode({ type, path, query }, frame) {
      const scene = await fn.Tools.generateCode({ path, query })
      // Without a scene a code would lead nowhere.
      if (!scene) return undefined
      return type === 1 ? fn.Tools.getshareWxappQrcodeCopy(scene) : fn.Tools.getshareH5Qrcode(scene, frame)
    },

    getshareH5Qrcode: (scene, frame) =>
      fn.Tools.getQrcodeBase64({ text: fn.Tools.getWebShareUrl(scene), width: 500 }, frame),
    getWebShareUrl: scene => fn.Tools.getLocationUrl({ path: 'pages/index/index', query: { scene } }),

    // The app never runs inside WeChat's browser, where this would have a meaning.
    setShareConfigWxweb() {},
  }
}

// Read while the app loads, when the address is still the one that it was entered by.
const isDebug = /[?&]jssdkdebug=[^&]/.test(globalThis.location?.hash ?? '')

export function createJssdkTools(_fn: Side): JssdkTools {
  return {
    async getJsapiTicket(url) {
      const answer = await $vFN.Http.post<Partial<jssdkConfig> | null>({
        url: 'mall-portal-api/api/login/getJsapiTicket',
        isToken: false,
        data: { url },
      })
      if (!answer._ok) return undefined

      const { appId = '', timestamp = '', nonceStr = '', signature = '' } = answer.data ?? {}
      return {
        debug: isDebug,
        appId,
        timestamp,
        nonceStr,
        signature,
        jsApiList: [
          'scanQRCode',
          'chooseWXPay',
          'updateAppMessageShareData',
          'onMenuShareAppMessage',
          'updateTimelineShareData',
          'onMenuShareTimeline',
          'getLocation',
          'hideAllNonBaseMenuItem',
          'showAllNonBaseMenuItem',
        ],
      }
    },
    async wxwebJSSDKConfig() {},
  }
}
