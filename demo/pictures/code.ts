/*
 * Draws a short text as a QR code, an SVG of 600 by 600 with one unit square per dark module.
 */
import { create } from 'qrcode'
import { svg } from './svg'

/** Address of a code to scan that says `text`. */
export const scanCode = (text: string) => `/media/code/${text}.svg`

export function drawCode(file: string): string | undefined {
  const text = file.replace(/\.svg$/, '')
  if (!/^[\w-]{1,40}$/.test(text)) return

  const { size, data } = create(text).modules
  const dots = Array.from(data, (isDark, at) => (isDark ? `M${at % size} ${Math.floor(at / size)}h1v1h-1z` : ''))
  // Eight extra modules make the blank margin of four on each side that scanners rely on: 21
  // modules give 600 / 29.
  const scale = 600 / (size + 8)
  const ground = '<path fill="#fff" d="M0 0h600v600H0z"/>'
  return svg(
    600,
    600,
    `${ground}<path transform="scale(${scale}) translate(4 4)" shape-rendering="crispEdges" d="${dots.join('')}"/>`,
  )
}
