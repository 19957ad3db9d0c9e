import { place, shadow, svg } from './svg'

/** The picture of the human check: a house in a garden, turned clockwise by so many degrees. */
export const drawTilted = (degrees: number) =>
  svg(
    400,
    400,
    `<g transform="rotate(${degrees} 200 200)"><circle cx="200" cy="200" r="290" fill="#cfe8fb"/><path fill="#a8d8a0" d="M-90 262c90-34 190-34 290-12s200 16 290-6v250H-90z"/>${place({ thing: 'cloud', x: 100, y: 92, size: 92 })}${place({ thing: 'cloud', x: 306, y: 66, size: 62 })}${shadow(200, 296, 240)}${place({ thing: 'house', x: 200, y: 205, size: 200 })}${place({ thing: 'tulip', x: 92, y: 300, size: 66 })}</g>`,
  )
