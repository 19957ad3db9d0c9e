import { backdrop, place, shadow, svg } from './svg'
import { isThing, type Thing } from './things'

/** Studio backgrounds: the wall and the table. */
export const tones = {
  cream: ['#fbf5ea', '#f0e3cd'],
  rose: ['#fdf0f0', '#f6d9da'],
  peach: ['#fff2e8', '#fbdcc6'],
  lemon: ['#fffbe6', '#f8ecb8'],
  mint: ['#eefaf3', '#cfecdc'],
  sky: ['#eff7fd', '#cfe4f5'],
  lilac: ['#f5f1fd', '#dfd5f4'],
  stone: ['#f7f7f6', '#e2e3e4'],
} as const
export type Tone = keyof typeof tones

const looks = {
  /** On the table. */
  front: placeFront,
  /** On a low round stand. */
  stand: placeOnStand,
  /** So near that the edges are cut. */
  near: placeNear,
  /** Two of them, one further back. */
  pair: placePair,
  /** Alone on white, for small pictures. */
  plain: placePlain,
  /** A portrait. */
  face: placeFace,
}
export type Look = keyof typeof looks

/** Address of a photograph; `hue` turns the thing's own colours around the colour circle. */
export const photo = (thing: Thing, tone: Tone = 'cream', look: Look = 'front', hue = 0) =>
  `/media/photo/${thing}.${tone}.${look}${hue ? `.${hue}` : ''}.svg`

/** The photograph of that name, or nothing when there is no such thing, tone or look. */
export function drawPhoto(name: string): string | undefined {
  const [thing = '', tone = '', look = '', hue = ''] = name.replace(/\.svg$/, '').split('.')
  if (!isThing(thing) || !Object.hasOwn(tones, tone) || !Object.hasOwn(looks, look)) return

  return svg(800, 800, looks[look as Look](thing, tones[tone as Tone], Number(hue) || 0))
}

export type Colours = readonly [wall: string, table: string]

export const studio = ([wall, table]: Colours) =>
  `${backdrop('wall', wall, table)}${backdrop('table', table, wall)}<radialGradient id="light" cy=".4"><stop stop-color="#fff" stop-opacity=".85"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient><path fill="url(#wall)" d="M0 0h800v800H0z"/><path fill="url(#table)" d="M0 600h800v200H0z"/><circle cx="400" cy="370" r="380" fill="url(#light)"/>`

function placeFront(thing: Thing, colours: Colours, hue: number) {
  return studio(colours) + shadow(400, 690, 580) + place({ thing, x: 400, y: 405, size: 580, hue })
}

function placeOnStand(thing: Thing, colours: Colours, hue: number) {
  const stand = `<path d="M130 610v70c0 40 121 72 270 72s270-32 270-72v-70z" fill="${colours[1]}"/><path d="M130 610v70c0 40 121 72 270 72s270-32 270-72v-70z" fill="#5a3d2b" fill-opacity=".07"/><ellipse cx="400" cy="610" rx="270" ry="72" fill="${colours[0]}"/>`
  return studio(colours) + stand + shadow(400, 622, 450) + place({ thing, x: 400, y: 358, size: 530, hue })
}

function placeNear(thing: Thing, colours: Colours, hue: number) {
  return studio(colours) + place({ thing, x: 450, y: 440, size: 860, turn: -12, hue })
}

function placePair(thing: Thing, colours: Colours, hue: number) {
  const behind = shadow(535, 560, 330) + place({ thing, x: 545, y: 395, size: 320, turn: 8, hue })
  return studio(colours) + behind + shadow(310, 668, 430) + place({ thing, x: 300, y: 460, size: 420, turn: -6, hue })
}

function placePlain(thing: Thing, _colours: Colours, hue: number) {
  return place({ thing, x: 400, y: 400, size: 720, hue })
}

function placeFace(thing: Thing, [wall, table]: Colours, hue: number) {
  return `${backdrop('wall', wall, table)}<path fill="url(#wall)" d="M0 0h800v800H0z"/>${place({ thing, x: 400, y: 430, size: 620, hue })}`
}
