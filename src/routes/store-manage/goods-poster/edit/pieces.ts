import { wrapText } from '@/components/tools/t-canvas-poster/wrapText'
import type { posterView, posterViewConfig } from '@/types/poster'

/** A label, a text or a sticker on the picture. */
export interface Piece extends posterView {
  /** Of a text, as the picture breaks it. */
  rows?: string[]
}

export interface Size {
  width: number
  height: number
}

export interface Sticker extends Size {
  path: string
}

/** What the merchant writes. */
export interface Writing {
  text: string
  color: string
  fontSize: number
  lineHeight: number
}

/** A writing without another choice. */
export const plain = (): Writing => ({ text: '', color: '#FFFFFF', fontSize: 14, lineHeight: 21 })

/** As large as fits into the room. */
export function fitted({ width, height }: Size, room: Size): Size {
  const scale = Math.min(room.width / width, room.height / height)
  return { width: width * scale, height: height * scale }
}

/** The nearest place within the box. What is larger than the box covers it. */
export function inside({ x, y, width, height }: posterViewConfig, box: Size) {
  const along = (at: number, rest: number) => Math.min(Math.max(at, Math.min(0, rest)), Math.max(0, rest))
  return { x: along(x, box.width - width), y: along(y, box.height - height) }
}

export const centred = ({ width, height }: Size, box: Size) => ({
  x: (box.width - width) / 2,
  y: (box.height - height) / 2,
})

const padding: posterViewConfig['padding'] = [6, 8, 6, 8]
const rounded = (length: number) => Math.round((length + 1) * 100) / 100

/** What a piece has on both sides of its text. */
export const margins = 17

/** A writing as a piece: its rows, `most` px wide, and how large it is with the ground around them. */
export function written(writing: Writing, measure: (text: string, fontSize: number) => number, most: number) {
  const { text, fontSize, lineHeight } = writing
  const widthOf = (row: string) => measure(row, fontSize)
  const rows = wrapText(text, { width: most, fontSize, maxRow: 999 }, widthOf)
  return {
    rows,
    config: {
      ...writing,
      applyType: 'text' as const,
      width: rounded(Math.max(0, ...rows.map(widthOf))) + 16,
      height: rounded(Math.max(1, rows.length) * lineHeight) + 12,
      editText: true,
      textAlign: 'left' as const,
      maxRow: 999,
      borderRadius: 8,
      padding,
    },
  }
}

/** With the font that pictures are drawn in, at the size that they are drawn at. */
export function measureText(text: string, fontSize: number) {
  const pen = document.createElement('canvas').getContext('2d')
  if (!pen) return 0
  pen.font = `${fontSize * 2}px ${getComputedStyle(document.body).fontFamily}`
  return pen.measureText(text).width / 2
}
