/*
 * Draws an endless invented town, one map tile at a time. Nothing is stored: streets, parks and
 * lanes follow from a hash of absolute column and row numbers, so neighbouring tiles work out the
 * same lines and meet without a seam. The zoom level is read but plays no part.
 */
import { svg } from './svg'

/** The same number from 0 to 1 for the same place each time. */
function chance(...place: number[]) {
  // The final shift mixes high bits into the low ones, and `>>> 0` makes the result unsigned; 1
  // itself is never reached.
  const mixed = place.reduce((seed, one) => Math.imul(seed ^ (one + 0x9e3779b9), 2654435761), 97)
  return ((mixed ^ (mixed >>> 15)) >>> 0) / 2 ** 32
}

const size = 256

/** Where a main street runs, in tiles. They are never quite as far apart. */
const street = (at: number, direction: number) => at + (chance(at, direction) - 0.5) * 0.5

const line = (x1: number, y1: number, x2: number, y2: number, width: number, colour: string) =>
  `<path d="M${x1} ${y1}L${x2} ${y2}" stroke="${colour}" stroke-width="${width}"/>`

/** What lies between four main streets: water, a park, or houses along lanes. */
function quarter(column: number, row: number, toX: (x: number) => number, toY: (y: number) => number) {
  const [left, right] = [toX(street(column, 0)), toX(street(column + 1, 0))]
  const [top, bottom] = [toY(street(row, 1)), toY(street(row + 1, 1))]
  // The last argument keeps the draws apart: 2 picks the kind, 3 and 4 the lanes.
  const kind = chance(column, row, 2)
  const [x, y, width, height] = [left + 14, top + 14, right - left - 28, bottom - top - 28]
  if (kind < 0.08) return `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="40" fill="#b5d9ee"/>`
  if (kind < 0.22) return `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="14" fill="#cbe6bd"/>`

  const lanes = (direction: number, from: number, to: number) => {
    const count = 1 + Math.floor(chance(column, row, direction) * 3)
    // Spaces the lanes evenly and leaves out both ends: three between 0 and 200 lie at 50, 100 and
    // 150.
    return Array.from({ length: count }, (_, index) => Math.round(from + ((to - from) * (index + 1)) / (count + 1)))
  }
  const down = lanes(3, left, right).map(at => line(at, top, at, bottom, 5, '#fff'))
  const across = lanes(4, top, bottom).map(at => line(left, at, right, at, 5, '#fff'))
  return [...down, ...across].join('')
}

/** A town that goes on for ever: tile "17/109841/54036.svg" of the usual web maps. */
export function drawMapTile(name: string): string | undefined {
  const [, , column, row] = /^(\d+)\/(\d+)\/(\d+)\.svg$/.exec(name)?.map(Number) ?? []
  if (column === undefined || row === undefined) return undefined

  const toX = (x: number) => Math.round((x - column) * size)
  const toY = (y: number) => Math.round((y - row) * size)
  const near = [-1, 0, 1]
  // Streets stray up to a quarter tile from their grid line, so quarters of the neighbouring tiles
  // can reach into this one.
  const quarters = near.flatMap(x => near.map(y => quarter(column + x, row + y, toX, toY)))
  const streets = [0, 1].flatMap(direction =>
    [...near, 2].map(step => {
      // Counts in absolute numbers, so a street keeps its width across tiles.
      const isWide = (direction ? row + step : column + step) % 3 === 0
      const at = direction ? toY(street(row + step, 1)) : toX(street(column + step, 0))
      const [x, y] = direction ? [size, at] : [at, size]
      return line(direction ? 0 : at, direction ? at : 0, x, y, isWide ? 18 : 12, isWide ? '#fbe3a4' : '#fff')
    }),
  )
  return svg(size, size, `<path fill="#efeae4" d="M0 0h${size}v${size}H0z"/>${quarters.join('')}${streets.join('')}`)
}
