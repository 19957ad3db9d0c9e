import { $vFN } from '@/libs/facade'
import type { AppPath, linkQuery, pageLink } from '@/types/link'

/** Leads to where the member confirms a pre-order. Without one there is nothing to confirm, and they are told. */
export const toConfirm =
  (path: AppPath, query: linkQuery = {}) =>
  (answer?: { confirmOrderKey?: string } | null): pageLink | undefined => {
    const key = answer?.confirmOrderKey
    if (key) return { path, query: { key, ...query } }
    $vFN.Http.showToast()
    return undefined
  }
