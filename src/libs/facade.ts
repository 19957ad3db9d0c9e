import type { HttpClient, MemberHttp, MerchantHttp } from './http/types'
import type { DesignTools } from './tools/global/design'
import type { DomainTools } from './tools/global/domain'
import type { GetTools } from './tools/global/get'
import type { InitTools } from './tools/global/init'
import type { MediaTools } from './tools/global/media'
import type { PosterTools } from './tools/global/poster'
import type { RecommenderTools } from './tools/global/recommender'
import type { JssdkTools, ShareTools } from './tools/global/share'
import type { SystemTools } from './tools/global/system'
import type { TemplateTools } from './tools/global/template'
import type { AddressTools } from './tools/shop/address'
import type { ShopGetTools } from './tools/shop/get'
import type { ShopInitTools } from './tools/shop/init'
import type { ShopLoginTools } from './tools/shop/login'
import type { PosterTemplateTools } from './tools/shop/posterTemplate'
import type { ShopSystemTools } from './tools/shop/system'
import type { StoreGetTools } from './tools/store/get'
import type { StoreInitTools } from './tools/store/init'
import type { StoreLoginTools } from './tools/store/login'
import type { StoreSystemTools } from './tools/store/system'
import { Utils } from './utils'

/** Tools that stand on both sides. */
export interface GlobalTools
  extends DesignTools,
    DomainTools,
    GetTools,
    InitTools,
    JssdkTools,
    MediaTools,
    PosterTools,
    RecommenderTools,
    ShareTools,
    SystemTools,
    TemplateTools {}

export interface MemberTools
  extends GlobalTools,
    AddressTools,
    ShopGetTools,
    ShopInitTools,
    ShopLoginTools,
    ShopSystemTools,
    PosterTemplateTools {}

export interface MerchantTools extends GlobalTools, StoreGetTools, StoreInitTools, StoreLoginTools, StoreSystemTools {}

/** What each side answers in its own way, so that a global tool reaches the version of the side it was called on. */
type SideTools = Pick<MemberTools & MerchantTools, 'toLink' | 'goHome' | 'getMyMemberCode'>

/** What a global tool sees of the side it stands on. Its own server calls go through the member client. */
export interface Side {
  Http: HttpClient
  Tools: GlobalTools & SideTools
  Utils: typeof Utils
}

export interface MemberFacade {
  Http: MemberHttp
  Tools: MemberTools
  Utils: typeof Utils
}

export interface MerchantFacade {
  Http: MerchantHttp
  Tools: MerchantTools
  Utils: typeof Utils
}

/**
 * The two sides of the app. Clients and tools call one another through these records, which the installer fills before
 * the first page: so look a member up when it is called, never while a module loads.
 */
export const $vFN = { Utils } as MemberFacade
export const $oFN = { Utils } as MerchantFacade
