import type { Plugin } from 'postcss'
import { rpxToRem } from '../src/runtime/rpx.ts'

/** Sizes in rpx, vw and vh of every style sheet follow the phone-sized box instead of the window. */
export const rpx: Plugin = {
  postcssPlugin: 'rpx',
  Once(sheet, { AtRule }) {
    sheet.walkDecls(line => {
      line.value = rpxToRem(line.value)
      // iOS 15 learns this unit only with an update, and to clip with iOS 16.
      const older = line.value.replace(/dvh\b/g, 'vh')
      if (older !== line.value) line.cloneBefore({ value: older })
      if (line.prop === 'overflow' && line.value === 'clip') {
        const rule = line.parent?.clone({ nodes: [line.clone({ value: 'hidden' })] })
        line.parent?.after(new AtRule({ name: 'supports', params: 'not (overflow: clip)', nodes: rule && [rule] }))
      }
    })
  },
}
