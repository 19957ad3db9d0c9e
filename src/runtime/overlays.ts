import { shallowReactive } from 'vue'

/**
 * What lies over all pages and takes the next step back for itself: a dialog, a sheet, a preview, the scanner.
 * The browser's back button and Escape close the latest one and leave the page alone.
 * While any is open the pages take no input.
 */
const open = shallowReactive<{ close(): void; drop(): void }[]>([])

/**
 * `close` runs when the member steps back, `drop` when the page under the layer has gone. Answers the function to call once
 * the layer is gone.
 */
export function coverPages(close: () => void, drop = close): () => void {
  const layer = { close, drop }
  open.push(layer)
  return () => {
    const at = open.indexOf(layer)
    if (at >= 0) open.splice(at, 1)
  }
}

export const latestLayer = () => open.at(-1)
export const isCovered = () => open.length > 0

/** Answers false when nothing was open. */
export function closeLatest(): boolean {
  const layer = latestLayer()
  layer?.close()
  return layer !== undefined
}

/** The page under them has gone. */
export function closeAll() {
  for (const { drop } of [...open].reverse()) drop()
}

let outside = 0

/**
 * While a file chooser, a camera, a permission question or a payment sheet of the system is open, the window loses the
 * member's eyes though they have not left the app. Call before opening it, and call the answer when it has closed.
 */
export function enterSystemDialog(): () => void {
  let done = false
  outside += 1
  return () => {
    if (done) return
    done = true
    // The window becomes visible again in the same turn or shortly after the dialog's answer.
    setTimeout(() => {
      outside -= 1
    }, 300)
  }
}

export const isInSystemDialog = () => outside > 0
