import { drawingOf, type Thing } from './things'

export const font = "'PingFang SC','Hiragino Sans GB','Microsoft YaHei','Noto Sans SC','Noto Sans CJK SC',sans-serif"

export const svg = (width: number, height: number, content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${content}</svg>`

export interface Placed {
  thing: Thing
  /** Middle of the thing. */
  x: number
  y: number
  size: number
  turn?: number
  /** Turns its colours so many degrees around the colour circle. */
  hue?: number
}

export function place({ thing, x, y, size, turn = 0, hue = 0 }: Placed): string {
  const image = `<image href="${drawingOf(thing)}" x="${x - size / 2}" y="${y - size / 2}" width="${size}" height="${size}" transform="rotate(${turn} ${x} ${y})"/>`
  if (!hue) return image
  return `<filter id="h${hue}" color-interpolation-filters="sRGB"><feColorMatrix type="hueRotate" values="${hue}"/></filter><g filter="url(#h${hue})">${image}</g>`
}

/** The soft shadow of a thing that stands with its foot at `y`. */
export const shadow = (x: number, y: number, width: number) =>
  `<radialGradient id="shadow"><stop stop-color="#3b2a20" stop-opacity=".34"/><stop offset=".55" stop-color="#3b2a20" stop-opacity=".13"/><stop offset="1" stop-color="#3b2a20" stop-opacity="0"/></radialGradient><ellipse cx="${x}" cy="${y}" rx="${width / 2}" ry="${width / 11}" fill="url(#shadow)"/>`

export const backdrop = (id: string, from: string, to: string) =>
  `<linearGradient id="${id}" x2="0" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>`
