import type { ShareContent } from '@/runtime/page'
import type { Side } from '../../facade'
import type { PageFrame } from './get'

export interface shareTarget {
  path?: string
  query?: Record<string, unknown>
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
  getShareUrl(target?: shareTarget): Promise<string>
  setShareConfig(own?: shareOverride): Promise<ShareContent>
  setShareConfigWxapp(content: shareOverride): ShareContent
  setPageShare(isOn: boolean): void
  getShareQrcode(target: shareTarget, frame: PageFrame): Promise<string | undefined>
  getshareH5Qrcode(scene: unknown, frame: PageFrame): Promise<string | undefined>
  getWebShareUrl(scene: unknown): string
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

export declare function createShareTools(fn: Side): ShareTools
export declare function createJssdkTools(fn: Side): JssdkTools
