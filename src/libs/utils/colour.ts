import { isEmpty } from './check'
import { leadingNumber } from './values'

export type Rgba = [red: number, green: number, blue: number, alpha: number]

const hexPair = (channel: number) => channel.toString(16).padStart(2, '0')

/** Any text but "#" with three or six hexadecimal digits comes back in lower case. */
export function toColorRgba(colour: string, alpha?: number | null): Rgba | string {
  const text = colour.toLowerCase()
  if (!/^#([\da-f]{3}|[\da-f]{6})$/.test(text)) return text

  const digits = text.length === 4 ? text.replace(/[\da-f]/g, '$&$&') : text
  const channel = (at: number) => Number.parseInt(digits.slice(at, at + 2), 16)
  return [channel(1), channel(3), channel(5), isEmpty(alpha) ? 1 : Number(alpha)]
}

export function toColorRgbaStr(colour: string, alpha?: number | null): string {
  const rgba = toColorRgba(colour, alpha)
  return typeof rgba === 'string' ? rgba : `RGBA(${rgba.join(',')})`
}

/** Whether a colour is nearer to white or to black for the eye. */
export const isColorHue = ([red, green, blue]: readonly [number, number, number, ...number[]]): 'white' | 'black' =>
  299 * red + 587 * green + 114 * blue >= 192_000 ? 'white' : 'black'

/** The one of the two that can be read on a colour. Texts that name no colour count as dark. */
export function frontOn(colour: unknown): 'white' | 'black' {
  const rgba = toColorRgba(String(colour))
  return typeof rgba !== 'string' && isColorHue(rgba) === 'white' ? 'black' : 'white'
}

/** How much of a channel's light reaches the eye, from 0 to 1. */
const lightOf = (channel: number) => {
  const share = channel / 255
  return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4
}

/** What pages have for a ground where there is no white block. */
const ground = lightOf(242)

/** The colour, darkened until small text in it can be read on any page (4.5 to 1). Names of colours stay as they are. */
export function readable(colour: unknown): string {
  const rgba = toColorRgba(toColorHex(String(colour)))
  if (typeof rgba === 'string') return String(colour)

  let channels = rgba.slice(0, 3)
  const contrast = () => {
    const [red = 0, green = 0, blue = 0] = channels.map(lightOf)
    return (ground + 0.05) / (0.2126 * red + 0.7152 * green + 0.0722 * blue + 0.05)
  }
  if (contrast() >= 4.5) return String(colour)

  while (contrast() < 4.5) channels = channels.map(channel => Math.floor(channel * 0.98))
  return `#${channels.map(hexPair).join('')}`
}

export function toColorHex(colour: string): string {
  if (!/^(rgb|RGB)/.test(colour)) return colour

  const channels = colour.replace(/rgba?|[()]/gi, '').split(',')
  return `#${channels
    .slice(0, 3)
    .map(channel => hexPair(Math.round(Number(channel))))
    .join('')}`
}

/** The colour as it looks on white. */
export function hexify(colour: string): string {
  const parts = colour
    .replace(/rgba?\(/, '')
    .replace(')', '')
    .replace(/[\s+]/g, '')
    .split(',')
  const alpha = parts[3] ? leadingNumber(parts[3]) : 1
  // Counted down from white, so that white stays white whatever the alpha.
  const onWhite = (channel: string) => Math.floor(255 - alpha * (255 - Number(channel)))
  return `#${parts
    .slice(0, 3)
    .map(channel => hexPair(onWhite(channel)))
    .join('')}`
}
