import { fileOf, localFile } from '../localFile'
import { hideLoading, showLoading } from '../notices'
import { enterSystemDialog } from '../overlays'
import { topPage } from '../stack'
import { toLocal } from './handover'
import type { ImageInfo, PickedFile, PickedVideo } from './types'

/** More than any page shows, and less than what phones refuse to draw. */
const mostPixels = 4_000_000

export async function chooseImages({ count }: { count: number }): Promise<PickedFile[]> {
  const files = (await chooseFiles('image/*', count > 1)).slice(0, count)
  const picked: PickedFile[] = []
  const page = topPage()
  const telling = setTimeout(() => showLoading(page, { title: '正在处理图片', mask: true }), 300)
  try {
    // One after another: a phone has no room for nine open photographs.
    for (const file of files) picked.push(await compress(file))
    return picked
  } finally {
    clearTimeout(telling)
    hideLoading(page)
  }
}

export async function chooseVideo(): Promise<PickedVideo> {
  const [file] = await chooseFiles('video/*', false)
  const path = localFile(file)
  return { path, size: file.size, ...(await measureVideo(path)) }
}

export async function getImageInfo(address: string): Promise<ImageInfo> {
  // Another site may keep its files to itself, but shows them.
  const path = await toLocal(address).catch(() => address)
  const { naturalWidth, naturalHeight } = await readImage(path)
  const { type } = path === address && /^https?:/i.test(path) ? { type: '' } : await fileOf(path)
  return { width: naturalWidth, height: naturalHeight, type: type.replace('image/', ''), path }
}

/** No answer when the member cancels. */
function chooseFiles(accept: string, multiple: boolean): Promise<[File, ...File[]]> {
  // The browser would open nothing, and say nothing.
  if (navigator.userActivation?.isActive === false) return Promise.reject(new Error('请再点一次'))

  return new Promise(resolve => {
    const leave = enterSystemDialog()
    const input = document.createElement('input')
    const waiting = new AbortController()
    const end = () => {
      leave()
      waiting.abort()
    }
    const close = () => {
      end()
      input.remove()
    }
    // Older phones don't tell of a cancelled choice. The files of another one may still be on their way.
    const lookBack = () => document.visibilityState === 'visible' && end()
    for (const sign of ['focus', 'visibilitychange', 'pointerdown']) {
      addEventListener(sign, lookBack, { signal: waiting.signal })
    }
    Object.assign(input, { type: 'file', accept, multiple, hidden: true })
    input.addEventListener('cancel', close)
    input.addEventListener('change', () => {
      close()
      const [first, ...others] = input.files ?? []
      if (first) resolve([first, ...others])
    })
    document.body.append(input) // some browsers forget a chooser whose field stands nowhere
    input.click()
  })
}

/** Drawn anew, a photograph stands upright whatever the camera noted. */
async function compress(file: File): Promise<PickedFile> {
  const source = URL.createObjectURL(file)
  try {
    const image = await readImage(source)
    const { naturalWidth: width, naturalHeight: height } = image
    const scale = Math.min(1, Math.sqrt(mostPixels / (width * height)))
    const mayBeClear = /png|webp|svg/.test(file.type)
    if (file.type === 'image/gif' || (mayBeClear && scale === 1)) {
      return { path: localFile(file), size: file.size, width, height }
    }

    const canvas = document.createElement('canvas')
    canvas.width = Math.round(width * scale)
    canvas.height = Math.round(height * scale)
    canvas.getContext('2d')?.drawImage(image, 0, 0, canvas.width, canvas.height)
    const kind = mayBeClear ? file.type : 'image/jpeg'
    const drawn = await new Promise<Blob | null>(done => canvas.toBlob(done, kind, 0.8))
    if (!drawn) throw new Error(unreadable)
    return { path: localFile(drawn), size: drawn.size, width: canvas.width, height: canvas.height }
  } finally {
    URL.revokeObjectURL(source)
  }
}

const unreadable = '图片无法读取，请换一张'

async function readImage(path: string) {
  const image = new Image()
  image.src = path
  await image.decode().catch(cause => {
    throw new Error(unreadable, { cause })
  })
  return image
}

function measureVideo(path: string) {
  return new Promise<{ width: number; height: number; seconds: number }>((resolve, reject) => {
    const video = document.createElement('video')
    const answer = () => {
      // Recordings may not know their length until they have been searched to the end.
      if (video.duration === Number.POSITIVE_INFINITY) video.currentTime = Number.MAX_SAFE_INTEGER
      else resolve({ width: video.videoWidth, height: video.videoHeight, seconds: video.duration })
    }
    video.onloadedmetadata = answer
    video.ondurationchange = () => video.readyState && answer()
    video.onerror = () => reject(new Error('视频无法读取，请换一个'))
    video.preload = 'metadata'
    video.src = path
  })
}
