import { $vFN } from '@/libs/facade'
import { readJson } from '@/libs/json'
import type { PayWay } from './way'

/** A cashier page on the web. The order is read again when the member comes back from it. */
export const link = (icon: string): PayWay => ({
  icon,

  async outside({ outTrade }) {
    const { qrData } = readJson<{ qrData?: string }>(outTrade) ?? {}
    if (!qrData) {
      $vFN.Tools.showToast({ title: '支付ToutTrade参数错误', mask: true })
      return false
    }
    $vFN.Tools.toLink({ url: qrData })
    return undefined
  },
})
