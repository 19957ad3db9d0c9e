/*
 * Draws wide grounds of 750 by 300 for cards, chosen by name from a table, with things on the
 * right and no text. The address builder accepts just the table's keys, and drawing returns
 * undefined for other names.
 */
import { type Placed, place, svg } from './svg'

interface Pass {
  /** Background from the left to the right. */
  colours: [string, string]
  /**
   * Entries keep x at 520 or more, which leaves the left free for the words.
   */
  things: Placed[]
}

const passes = {
  noodles: {
    colours: ['#8c2a1c', '#d9603a'],
    things: [{ thing: 'noodles', x: 620, y: 122, size: 190 }],
  },
  coffee: {
    colours: ['#3d2a20', '#8a6248'],
    things: [
      { thing: 'coffee', x: 640, y: 124, size: 180 },
      { thing: 'cookie', x: 520, y: 176, size: 80, turn: -14 },
    ],
  },
  breakfast: {
    colours: ['#1f5a46', '#4fa07c'],
    things: [
      { thing: 'milk', x: 660, y: 116, size: 165 },
      { thing: 'bread', x: 556, y: 152, size: 120, turn: -8 },
    ],
  },
  friends: {
    colours: ['#2b3a78', '#6c7fd0'],
    things: [{ thing: 'gift', x: 630, y: 120, size: 170, turn: 6 }],
  },
} satisfies Record<string, Pass>

export const pass = (name: keyof typeof passes) => `/media/pass/${name}.svg`

/** The ground of a card for several visits. Its words are laid over the left. */
export function drawPass(file: string): string | undefined {
  const name = file.replace(/\.svg$/, '')
  if (!Object.hasOwn(passes, name)) return

  const { colours, things }: Pass = passes[name as keyof typeof passes]
  // The gradient has no direction set, so it runs from left to right, SVG's default.
  const ground = `<linearGradient id="ground"><stop stop-color="${colours[0]}"/><stop offset="1" stop-color="${colours[1]}"/></linearGradient><path fill="url(#ground)" d="M0 0h750v300H0z"/><circle cx="620" cy="150" r="190" fill="#fff" fill-opacity=".12"/>`
  return svg(750, 300, ground + things.map(place).join(''))
}
