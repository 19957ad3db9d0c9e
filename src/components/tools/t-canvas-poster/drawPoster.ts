import { textOf } from '@/libs/utils/values'
import type { posterTemplate, posterViewConfig } from '@/types/poster'
import { exportCanvas } from '../requestLine'
import { wrapText } from './wrapText'

type Pen = CanvasRenderingContext2D

/** In canvas pixels. */
interface Area {
  x: number
  y: number
  width: number
  height: number
  radius: number
}

/** Draws a filled poster, `scaleRatio` canvas pixels to the design pixel. Answers a local address, or false. */
export async function drawPoster(poster: posterTemplate, scaleRatio: number): Promise<string | false> {
  const canvas = document.createElement('canvas')
  const pen = canvas.getContext('2d')
  // A template that could not be fetched has neither box nor views.
  if (!pen || !poster?.box || !Array.isArray(poster.view)) return false

  canvas.width = poster.box.width * scaleRatio
  canvas.height = poster.box.height * scaleRatio
  pen.fillStyle = poster.box.backgroundColor ?? 'transparent'
  pen.fillRect(0, 0, canvas.width, canvas.height)

  // The first view lies on top.
  for (const view of [...poster.view].reverse()) {
    const config = view?.config
    if (!config) continue

    const px = (length: unknown) => (Number(length) || 0) * scaleRatio
    const area = {
      x: px(config.x),
      y: px(config.y),
      width: px(config.width),
      height: px(config.height),
      radius: px(config.borderRadius),
    }
    pen.save()
    if (config.applyType === 'text') drawText(pen, config, area, px)
    if (config.applyType === 'image') await drawImage(pen, config, area)
    pen.restore()
  }
  return (await exportCanvas(canvas)) ?? false
}

function outline(pen: Pen, { x, y, width, height, radius }: Area) {
  const corner = Math.max(0, Math.min(radius, width / 2, height / 2))
  const [right, bottom] = [x + width, y + height]
  pen.beginPath()
  pen.moveTo(x + corner, y)
  pen.arcTo(right, y, right, bottom, corner)
  pen.arcTo(right, bottom, x, bottom, corner)
  pen.arcTo(x, bottom, x, y, corner)
  pen.arcTo(x, y, right, y, corner)
  pen.closePath()
}

function drawText(pen: Pen, config: posterViewConfig, area: Area, px: (length: unknown) => number) {
  if (config.backgroundColor) {
    outline(pen, area)
    pen.fillStyle = config.backgroundColor
    pen.fill()
  }

  const { x, y, width } = area
  const [top = 0, right = 0, , left = 0] = (config.padding ?? [0, 0, 0, 0]).map(px)
  const [fontSize, lineHeight] = [px(config.fontSize), px(config.lineHeight)]
  let anchor = x + left
  if (config.textAlign === 'center') anchor += width / 2
  if (config.textAlign === 'right') anchor += width

  pen.font = `${fontSize}px ${getComputedStyle(document.body).fontFamily}`
  pen.textBaseline = 'middle'
  pen.textAlign = config.textAlign ?? 'left'
  pen.fillStyle = config.color ?? '#000'
  const room = { width: Math.floor(width - left - right), fontSize, maxRow: config.maxRow ?? 2 }
  const rows = wrapText(textOf(config.text), room, text => pen.measureText(text).width)
  for (const [at, row] of rows.entries()) pen.fillText(row, anchor, y + top + lineHeight * (at + 0.5))
}

async function drawImage(pen: Pen, { img }: posterViewConfig, area: Area) {
  const picture = img && (await loadPicture(img))
  if (!picture) return

  outline(pen, area)
  pen.clip()
  pen.drawImage(picture, area.x, area.y, area.width, area.height)
}

function loadPicture(address: string) {
  return new Promise<HTMLImageElement | undefined>(resolve => {
    const picture = new Image()
    // One picture of a site that doesn't lend it would keep the whole canvas from being exported.
    picture.crossOrigin = 'anonymous'
    picture.onload = () => resolve(picture)
    picture.onerror = () => resolve(undefined)
    picture.src = address
  })
}
