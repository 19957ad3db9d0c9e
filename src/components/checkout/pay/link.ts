import { $vFN } from '@/libs/facade'
import { readJson } from '@/libs/json'
import { showToast } from '@/runtime/notices'
import type { PayWay } from './way'

/** A cashier page on the web. The order is read again when the member comes back from it. */
export const link = (icon: string): PayWay => ({
  icon,

  async outside({ outTrade }) {
    const { qrData } = readJson<{ qrData?: string }>(outTrade) ?? {}
    if (!qrData) {
      showToast({ title: '支付ToutTrade参数错误', mask: true })
      return false
    }
    // Links to other apps lead nowhere from here.
    if (!/^https?:/i.test(qrData)) {
      showToast({ title: '此支付方式暂时无法打开，请选择其他方式', mask: true })
      return false
    }
    $vFN.Tools.toLink({ url: qrData })
    return undefined
  },
})
