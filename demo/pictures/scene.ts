/*
 * Composes a picture of one to four things on a studio background, entirely from what its address
 * says: size, tone and a list joined by "+". The number of things selects the layout, given in
 * fractions so that it fits each size.
 */
import { type Colours, studio, type Tone, tones } from './photo'
import { type Placed, place, shadow, svg } from './svg'
import { isThing, type Thing } from './things'

const sizes = { tall: [900, 1200], wide: [1200, 900], square: [1000, 1000] } as const
export type SceneSize = keyof typeof sizes

/** Where things stand by their number: left to right and top to bottom in parts of the picture, and how wide. */
const spots: [x: number, y: number, size: number, turn: number][][] = [
  [[0.5, 0.54, 0.72, 0]],
  [
    [0.34, 0.4, 0.54, -6],
    [0.68, 0.68, 0.46, 8],
  ],
  [
    [0.32, 0.34, 0.5, -6],
    [0.72, 0.5, 0.42, 8],
    [0.38, 0.76, 0.4, 4],
  ],
  [
    [0.3, 0.3, 0.42, -8],
    [0.72, 0.32, 0.4, 8],
    [0.32, 0.72, 0.4, 6],
    [0.72, 0.74, 0.38, -6],
  ],
]

/** Address of a member's own photograph of up to four things. */
export const scene = (size: SceneSize, tone: Tone, ...things: Thing[]) =>
  `/media/scene/${size}.${tone}.${things.join('+')}.svg`

/**
 * Reads the size back out of an address; an unknown one counts as square.
 */
export const sceneSize = (address: string) => {
  const [width, height] = sizes[address.split('/').at(-1)?.split('.')[0] as SceneSize] ?? sizes.square
  return { width, height }
}

export function drawScene(name: string): string | undefined {
  const [size = '', tone = '', list = ''] = name.split('.')
  const things = list.split('+').filter(isThing)
  // Names that are no things are already dropped here; none left, or more than four, finds no
  // layout.
  const places = spots[things.length - 1]
  if (!places || !Object.hasOwn(sizes, size) || !Object.hasOwn(tones, tone)) return

  const [width, height] = sizes[size as SceneSize]
  // Sizes follow the shorter side: one thing on 900 by 1200 is 0.72 * 900 = 648 wide.
  const side = Math.min(width, height)
  const placed = things.map((thing, at): Placed => {
    const [x, y, part, turn] = places[at] as (typeof places)[0]
    return { thing, x: x * width, y: y * height, size: part * side, turn }
  })
  // The studio is drawn for 800 by 800 and stretched to fit.
  const ground = `<g transform="scale(${width / 800} ${height / 800})">${studio(tones[tone as Tone] as Colours)}</g>`
  const stands = placed.map(one => shadow(one.x, one.y + one.size * 0.47, one.size * 0.9) + place(one))
  return svg(width, height, ground + stands.join(''))
}
