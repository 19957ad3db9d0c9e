import type { $oFN, $vFN } from '@/libs/facade'
import type { $store } from '@/libs/store'

declare module 'vue' {
  /** What templates may use without an import. */
  interface ComponentCustomProperties {
    $vFN: typeof $vFN
    $oFN: typeof $oFN
    $store: typeof $store
  }
}
