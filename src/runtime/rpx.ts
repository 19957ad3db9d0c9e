const sizes = /(^|[^\w.])(-?(?:\d+\.?\d*|\.\d+))(rpx|vw|vh)\b/g
const strings = /(url\([^)]*\)|"[^"]*"|'[^']*')/

/** iOS 15 learns the other one only with an update. */
const vh = globalThis.CSS?.supports('height: 1dvh') === false ? 'vh' : 'dvh'

/** 750 rpx are the width of the app's box, 1 rem is 100 rpx of it. Addresses and quoted texts stay as they are. */
export function rpxToRem(value: string): string {
  if (!/rpx|vw|vh/.test(value)) return value

  const convert = (part: string) =>
    part.replace(sizes, (_, before: string, number: string, unit: string) => {
      if (unit === 'vh') return before + number + vh
      const rpx = Number(number) * (unit === 'vw' ? 7.5 : 1)
      // Zero keeps its unit too: in a sum of lengths a bare 0 is an error.
      return `${before}${Number((rpx / 100).toFixed(5))}rem`
    })
  return value
    .split(strings)
    .map((part, at) => (at % 2 ? part : convert(part)))
    .join('')
}

/** The same for what Vue takes as `style`: a text, a record or a list of them. Records keep their own texts. */
export function rpxStyle(style: unknown): unknown {
  if (typeof style === 'string') return rpxToRem(style)
  if (Array.isArray(style)) return style.map(rpxStyle)
  if (typeof style !== 'object' || style === null) return style
  return Object.fromEntries(
    Object.entries(style).map(([name, value]) => [name, typeof value === 'string' ? rpxToRem(value) : value]),
  )
}

/** For what draws in px: canvases, sliders, crop frames. */
export function rpxToPx(rpx: number): number {
  return (rpx / 100) * Number.parseFloat(getComputedStyle(document.documentElement).fontSize)
}
