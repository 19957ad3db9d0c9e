import { $vFN } from '@/libs/facade'
import { isOn } from '@/libs/utils/values'

/** The platform may keep older movements of a ledger to itself. */
export const shownSince = (setting: 'isShowMoneyDay' | 'isShowIntegralDay' | 'isShowTransferDay') =>
  isOn($vFN.Tools.getShopInfo(`memberSetting.${setting}`))
    ? { createdStartTime: $vFN.Tools.getShopInfo('memberSetting.showStartTime') }
    : {}
