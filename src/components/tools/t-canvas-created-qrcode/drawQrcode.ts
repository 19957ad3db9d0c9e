import { onFirstUse } from '@/libs/firstUse'
import { exportCanvas } from '../requestLine'

/** Light modules on each side of the code, by which cameras find it. */
const margin = 2

/** Answers the local address of a square picture, `width` px wide whatever the text. */
export async function drawQrcode(text: string, width: number) {
  const encoder = await onFirstUse(() => import('qrcode'))
  if (!encoder) return undefined

  const { modules } = encoder.create(text, { errorCorrectionLevel: 'M' })
  // Whole pixels keep the edges sharp; what is left over widens the margin.
  const module = Math.floor(width / (modules.size + 2 * margin))
  const start = Math.floor((width - module * modules.size) / 2)

  const canvas = document.createElement('canvas')
  canvas.width = width
  canvas.height = width
  const pen = canvas.getContext('2d')
  if (!pen) return undefined

  pen.fillStyle = '#fff'
  pen.fillRect(0, 0, width, width)
  pen.fillStyle = '#000'
  for (let row = 0; row < modules.size; row += 1) {
    for (let column = 0; column < modules.size; column += 1) {
      if (modules.get(row, column)) pen.fillRect(start + column * module, start + row * module, module, module)
    }
  }
  return exportCanvas(canvas)
}
