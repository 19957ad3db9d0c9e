/*
 * Sets up the app and hands it to the runtime, together with the page records, the global facades
 * and the hooks that the runtime calls back. The bare import stands first because modules are
 * evaluated in the order of their imports. `install` and the map tiles are done before
 * `startRuntime`.
 */
import '@/runtime/older'
import { loadPage, records } from 'virtual:pages'
import { envConfig } from '@/libs/envConfig'
import { $oFN, $vFN } from '@/libs/facade'
import { maskQuery } from '@/libs/http/log'
import { install } from '@/libs/install'
import { entryPage, windowDefaults } from '@/libs/pageRoutes'
import { $store } from '@/libs/store'
import { mapTiles } from '@/runtime/services'
import { startRuntime } from '@/runtime/start'
import '@/components/style/index.css'
import '@/static/iconfont/iconfont.css'

install()
mapTiles.value = envConfig.mapTiles

/**
 * The cast hides a null, so the HTML page must contain both elements.
 */
const element = (id: string) => document.getElementById(id) as HTMLElement
const merchantHome = 'store-app/home/index'

startRuntime({
  host: element('app'),
  cover: element('cover'),
  globals: { $vFN, $oFN, $store },
  records,
  loadPage,
  windowDefaults,
  entryPage,

  launch(query) {
    // The query may carry private values, so it is masked before it reaches the console.
    console.log('App Launch1', maskQuery(query))
    $vFN.Tools.toRecomMemberCode(query)
  },
  hide: () => console.log('App Hide'),

  goHome({ route }) {
    // A `store-` page goes home by `$oFN`. The merchant home itself would only lead to itself that
    // way, so it leaves by `$vFN` like the remaining pages.
    const isMerchants = route.startsWith('store-') && route !== merchantHome
    const side = isMerchants ? $oFN : $vFN
    side.Tools.goHome()
  },

  /** The code on a shop's counter leads to its cashier: `/pay-cashier-<platformId>?storeId=5`. */
  readEntry({ pathname, href }) {
    // The whole path has to match: a further segment or a slash at the end makes it no entry.
    if (!/^\/pay-cashier-\w+$/.test(pathname)) return undefined
    // The full address travels as one value. Encoded, its own "?storeId=5" becomes
    // "%3FstoreId%3D5" and can't be mistaken for parameters of the route.
    return { route: 'store-app/pay-cashier/index', query: { q: encodeURIComponent(href) } }
  },
})
