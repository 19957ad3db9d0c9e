import type { InjectionKey, Ref } from 'vue'
import type { GlobalTools } from '@/libs/facade'
import type { PageFrame } from '@/libs/tools/global/get'
import type { Page } from '@/runtime/page'

type Ask<Name extends 'getPosterBase64' | 'getQrcodeBase64' | 'getShareQrcode' | 'openDigitalKeyboardPopup'> = (
  request: Parameters<GlobalTools[Name]>[0],
) => ReturnType<GlobalTools[Name]>

/** What a page asks of the frame around it, once it is drawn. */
export interface AppFrame extends PageFrame {
  /** The address of the picture. Nothing when it can't be drawn. */
  getPosterBase64: Ask<'getPosterBase64'>
  getQrcodeBase64: Ask<'getQrcodeBase64'>
  getShareQrcode: Ask<'getShareQrcode'>
  /** On merchant pages. No answer when the keyboard is closed. */
  openDigitalKeyboardPopup: Ask<'openDigitalKeyboardPopup'>
}

export const appFrame = (page: Page) => page.tAppRef as AppFrame

/** The frame's element, once it stands. Popups lie in it, wherever they are written: a bar around them would hold them. */
export const frameKey: InjectionKey<Readonly<Ref<HTMLElement | null>>> = Symbol('frame')
