import { fileOf } from '../localFile'
import { showToast } from '../notices'
import { download } from '../request'
import { inSystemDialog } from './dialog'
import type { SharedContent } from './types'

export async function share({ title, text, url }: SharedContent): Promise<boolean> {
  if (!navigator.share) return false
  try {
    await inSystemDialog(() => navigator.share({ title, text, url }))
    return true
  } catch (error) {
    return error instanceof DOMException && error.name === 'AbortError' // the member changed their mind
  }
}

export async function copyText(text: string): Promise<void> {
  // Missing on plain http, refused when the tap was too long ago.
  const copied = await navigator.clipboard?.writeText(text).then(
    () => true,
    () => false,
  )
  if (!copied && !copyBySelection(text)) throw new Error('the text was not copied')
  showToast({ title: '内容已复制' })
}

function copyBySelection(text: string) {
  const focused = document.activeElement
  const field = document.createElement('textarea')
  field.value = text
  field.readOnly = true // keeps the keyboard away
  field.style.cssText = 'position:fixed;top:0;opacity:0'
  document.body.append(field)
  field.select()
  const copied = document.execCommand('copy')
  field.remove()
  if (focused instanceof HTMLElement) focused.focus({ preventScroll: true })
  return copied
}

export async function readText(): Promise<string> {
  if (!navigator.clipboard?.readText) throw new Error('this browser keeps the clipboard to itself')
  return navigator.clipboard.readText()
}

/** Always as a download: opened in a window, a page among the files could read what the app has stored. */
export async function saveFile(address: string): Promise<void> {
  const file = await fileOf(await toLocal(address))
  const link = document.createElement('a')
  link.href = URL.createObjectURL(file)
  link.download = file.name
  link.click()
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
}

/** The same address when it is a local one, else that of a copy. */
export async function toLocal(address: string): Promise<string> {
  if (!/^https?:/i.test(address)) return address
  const { statusCode, filePath } = await download({ url: address })
  if (statusCode !== 200) throw new Error(`status ${statusCode}`)
  return filePath
}
