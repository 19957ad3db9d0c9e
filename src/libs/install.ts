import { appValues } from './appValues'
import { envConfig } from './envConfig'
import { $oFN, $vFN, type GlobalTools, type Side } from './facade'
import { createMemberHttp } from './http/shop'
import { createMerchantHttp } from './http/store'
import { createDesignTools } from './tools/global/design'
import { createDomainTools } from './tools/global/domain'
import { createGetTools } from './tools/global/get'
import { createInitTools, styleBars } from './tools/global/init'
import { createMediaTools } from './tools/global/media'
import { createPosterTools } from './tools/global/poster'
import { createRecommenderTools } from './tools/global/recommender'
import { createJssdkTools, createShareTools } from './tools/global/share'
import { createSystemTools } from './tools/global/system'
import { createTemplateTools } from './tools/global/template'
import { createAddressTools } from './tools/shop/address'
import { createShopGetTools } from './tools/shop/get'
import { createShopInitTools } from './tools/shop/init'
import { createShopLoginTools } from './tools/shop/login'
import { createPosterTemplateTools } from './tools/shop/posterTemplate'
import { createShopSystemTools } from './tools/shop/system'
import { createStoreGetTools } from './tools/store/get'
import { createStoreInitTools } from './tools/store/init'
import { createStoreLoginTools } from './tools/store/login'
import { createStoreSystemTools } from './tools/store/system'

const globalTools = (side: Side): GlobalTools => ({
  ...createDesignTools(),
  ...createDomainTools(side),
  ...createGetTools(side),
  ...createInitTools(side),
  ...createJssdkTools(side),
  ...createMediaTools(side),
  ...createPosterTools(side),
  ...createRecommenderTools(side),
  ...createShareTools(side),
  ...createSystemTools(side),
  ...createTemplateTools(side),
})

/** Fills both facades and the app-wide values. Runs once, before the first page. */
export function install() {
  $vFN.Http = createMemberHttp($vFN)
  $vFN.Tools = {
    ...globalTools($vFN),
    ...createAddressTools($vFN),
    ...createPosterTemplateTools($vFN),
    ...createShopGetTools($vFN),
    ...createShopInitTools($vFN),
    ...createShopLoginTools($vFN),
    ...createShopSystemTools($vFN),
  }
  $oFN.Http = createMerchantHttp($oFN)
  $oFN.Tools = {
    ...globalTools($oFN),
    ...createStoreGetTools($oFN),
    ...createStoreInitTools($oFN),
    ...createStoreLoginTools($oFN),
    ...createStoreSystemTools($oFN),
  }
  $vFN.Tools.initDevConfig()
  $vFN.Tools.followOtherWindows()
  appValues.$appEditionMode = envConfig.appEditionMode
  styleBars()
}
