import { $vFN } from '@/libs/facade'
import { showToast } from '@/runtime/notices'
import { services } from '@/runtime/services'
import type { PayWay } from './way'

/** Alipay's own app. */
export const alipay: PayWay = {
  icon: 'alipay',

  fault: () => $vFN.Tools.getChannelType() === 'H5' && '请在App内使用支付宝支付',

  async outside({ outTrade }) {
    if (!outTrade) {
      showToast({ title: '支付ToutTrade参数错误', mask: true })
      return false
    }
    return services.requestPayment({ provider: 'alipay', orderInfo: outTrade }).then(
      () => true,
      () => {
        showToast({ title: '支付被取消！' })
        return false
      },
    )
  },
}
