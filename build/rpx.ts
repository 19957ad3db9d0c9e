import type { Declaration, Plugin } from 'postcss'
import { rpxToRem } from '../src/runtime/rpx.ts'

/** Sizes in rpx, vw and vh of every style sheet follow the phone-sized box instead of the window. */
export const rpx: Plugin = {
  postcssPlugin: 'rpx',
  Once(sheet, { AtRule }) {
    const lines: Declaration[] = []
    sheet.walkDecls(line => {
      lines.push(line)
    })
    for (const line of lines) {
      /** For phones that can't read the line. Two lines in one rule would become one again when the sheet is packed. */
      const otherwise = (value: string, known: string) => {
        const rule = line.parent?.clone({ nodes: [line.clone({ value })] })
        line.parent?.after(new AtRule({ name: 'supports', params: `not (${known})`, nodes: rule && [rule] }))
      }
      line.value = rpxToRem(line.value)
      // iOS 15 learns this unit only with an update, and to clip with iOS 16.
      if (/dvh\b/.test(line.value)) otherwise(line.value.replace(/dvh\b/g, 'vh'), 'height: 1dvh')
      if (line.prop === 'overflow' && line.value === 'clip') otherwise('hidden', 'overflow: clip')
    }
  },
}
