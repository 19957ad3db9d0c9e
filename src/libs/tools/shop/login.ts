import type { linkRecord } from '@/types/link'
import type { MemberFacade } from '../../facade'

export interface authPrompt {
  content?: string
  confirm?: () => void
  cancel?: () => void
}

export interface ShopLoginTools {
  authIdCard(options?: authPrompt): void
  toAuthIdCard(): void
  authIdCardPhoto(options?: authPrompt): void
  toAuthIdCardPhoto(): void
  /** Stores a login's answer, as JSON text, and reads the member. */
  setToken(text: string): Promise<void>
  /** Opens the login page that fits. */
  jumpLogin(options?: { type?: linkRecord['type'] }): void
  /** Asks a logged-in member to authorise WeChat. */
  jumpAuth(): void
  /** Forced: the login page. Else the prompt over the page. */
  showLoginBox(options?: { isForce?: boolean }): void
  login_wxweb(type?: 'login' | 'auth'): Promise<void>
  login_appwx(): Promise<void>
  login_auth_wxapp(): Promise<void>
  /** Never answers when the runtime has no code. */
  getCode_wxapp(): Promise<string>
  login_iphone(options?: { type?: linkRecord['type'] }): void
  logoutLogin(): Promise<void>
  cancelAccount(): Promise<void>
}

export declare function createShopLoginTools(fn: MemberFacade): ShopLoginTools
