/*
 * Turns a withdrawal setting into the lines of text that explain it to the member. rulesOf builds
 * a candidate for each rule, with the day ranges from daysText and the free range from exemption,
 * and drops the empty ones, so the order stays the same whatever is set. daysText needs $vFN.Tools
 * to be in place by the time it is called.
 */
import { $vFN } from '@/libs/facade'
import { isEmpty, toMoneyCount } from '@/libs/utils'
import { isSum } from '@/libs/utils/sumText'
import { listOf } from '@/libs/utils/values'
import type { withdrawSetting } from '@/types/wallet'

/** Days of the month: "1日至3日、10日". */
export const daysText = (days: readonly (number | string)[] = []) =>
  $vFN.Tools.toIndexRange(
    days
      .map(Number)
      .filter(Number.isInteger)
      .sort((one, other) => one - other),
  )
    .map(({ start, end }) => {
      if (start === end) return `${start}日`
      // Two neighbouring days read as a list and only longer runs as a range: 5 and 6 give 5日、6日,
      // while 1, 2 and 3 give 1日至3日.
      return `${start}日${end === start + 1 ? '、' : '至'}${end}日`
    })
    .join('、')

/** From when and up to when no fee is taken. */
function exemption(setting: withdrawSetting) {
  const { minExemptFee, maxExemptFee, minExemptAmount, maxExemptAmount } = setting
  if ([minExemptFee, maxExemptFee, minExemptAmount, maxExemptAmount].every(amount => !isSum(amount))) return ''

  const kinds = [
    ['', '', ''],
    ['手续费', minExemptFee, maxExemptFee],
    ['提现金额', minExemptAmount, maxExemptAmount],
  ] as const
  // A missing or unknown exemptType finds no row here, and the blank row then stands in for it.
  const [what, least, most] = kinds[Number(setting.exemptType)] ?? kinds[0]
  const from = isSum(least) ? `大于${toMoneyCount(least)}` : ''
  const to = isSum(most) ? `小于${toMoneyCount(most)}时免收手续费` : ''
  return what + from + to
}

/** The platform's rules for withdrawals, a line each. The server checks those that the page doesn't. */
export function rulesOf(setting: withdrawSetting): string[] {
  const { withdrawFee, minWithdrawAmount, maxWithdrawAmount, dayLimitNum, radixAmount, withdrawDateLst } = setting
  const days = daysText(listOf(withdrawDateLst))
  return [
    isEmpty(withdrawFee) ? '' : `提现手续费为${withdrawFee}%`,
    exemption(setting),
    isSum(minWithdrawAmount) ? `单次最低提现${toMoneyCount(minWithdrawAmount)}` : '',
    isSum(maxWithdrawAmount) ? `单次最高提现${toMoneyCount(maxWithdrawAmount)}` : '',
    isEmpty(dayLimitNum) ? '' : `每日限提现${dayLimitNum}次`,
    isEmpty(radixAmount) ? '' : `提现金额需为${radixAmount}倍基数`,
    days && `可提现日期为每月${days}`,
  ].filter(Boolean)
}
