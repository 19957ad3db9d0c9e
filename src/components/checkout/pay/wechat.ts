import { $vFN } from '@/libs/facade'
import { readJson } from '@/libs/json'
import { isPlainRecord } from '@/libs/utils/values'
import { showToast } from '@/runtime/notices'
import { services } from '@/runtime/services'
import type { PayWay } from './way'

/** WeChat's web pages and its apps name the same things differently. */
function orderInfo(given: Record<string, unknown>, packageValue: unknown) {
  const { appId, nonceStr, timeStamp, partnerId, prepayId, sign, signType, paySign } = given
  return $vFN.Tools.getChannelType() === 'JSAPI'
    ? { debug: false, appId, timestamp: timeStamp, nonceStr, package: packageValue, signType, paySign }
    : {
        appid: appId,
        noncestr: nonceStr,
        package: packageValue,
        partnerid: partnerId,
        prepayid: prepayId,
        timestamp: timeStamp,
        sign,
      }
}

/** Why WeChat Pay can't be taken: browsers can't open it. */
export const outsideWechat = () => $vFN.Tools.getChannelType() === 'H5' && '请在微信内使用'

/** WeChat Pay, in its own app. `field` is where the mall's answer keeps the package. */
export const wechat = (icon: string, field: 'packageValue' | 'package', isOrder?: boolean): PayWay => ({
  icon,

  fault: outsideWechat,

  async outside({ outTrade }, desk) {
    const given = readJson(outTrade)
    if (!isPlainRecord(given)) {
      showToast({ title: '支付ToutTrade参数错误', mask: true })
      return false
    }
    const isPaid = await services
      .requestPayment({ provider: 'wxpay', orderInfo: orderInfo(given, given[field]), isOrder })
      .then(
        () => true,
        () => false,
      )
    await desk.ask(isPaid ? 'queryWxPayOrder' : 'cancelWxPayOrder')
    if (!isPaid) showToast({ title: '支付被取消！' })
    return isPaid
  },
})
