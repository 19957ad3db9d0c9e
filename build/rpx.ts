import type { Declaration, Plugin } from 'postcss'
import { rpxToRem } from '../src/runtime/rpx.ts'

/** Sizes in rpx, vw and vh of every style sheet follow the phone-sized box instead of the window. */
export const rpx: Plugin = {
  postcssPlugin: 'rpx',
  Declaration(rule: Declaration) {
    const value = rpxToRem(rule.value)
    if (value !== rule.value) rule.value = value
  },
}
