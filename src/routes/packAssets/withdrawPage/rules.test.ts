/*
 * Checks how withdrawal days and rules are turned into Chinese text, with the system tools placed
 * on the facade first because daysText reads them from there.
 */
import { expect, it } from 'vitest'
import { $vFN } from '@/libs/facade'
import { createSystemTools } from '@/libs/tools/global/system'
import type { withdrawSetting } from '@/types/wallet'
import { daysText, rulesOf } from './rules'

$vFN.Tools = createSystemTools($vFN) as typeof $vFN.Tools

it.each([
  [[15, 1, 2, 3, 10, 16], '1日至3日、10日、15日、16日'],
  [[5, 6], '5日、6日'],
  [[], ''],
])('names the days %j', (days, text) => expect(daysText(days)).toBe(text))

it('names the rules that are set, a fee of 0 too', () => {
  // The empty minimum and the absent fields yield no line, so three of the rules remain.
  const setting = { withdrawFee: 0, exemptType: 2, minExemptAmount: 1000, minWithdrawAmount: '', dayLimitNum: 3 }
  expect(rulesOf(setting as unknown as withdrawSetting)).toEqual([
    '提现手续费为0%',
    '提现金额大于￥1,000.00',
    '每日限提现3次',
  ])
})
