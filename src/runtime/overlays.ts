import { shallowReactive } from 'vue'

/**
 * What lies over all pages and takes the next step back for itself: a dialog, a sheet, a preview, the scanner.
 * The browser's back button and Escape close the latest one and leave the page alone.
 * While any is open the pages take no input.
 */
const open = shallowReactive<(() => void)[]>([])

/** `close` runs when the member steps back. Answers the function to call once the layer is gone. */
export function coverPages(close: () => void): () => void {
  open.push(close)
  return () => {
    const at = open.lastIndexOf(close)
    if (at >= 0) open.splice(at, 1)
  }
}

export const isCovered = () => open.length > 0

/** Answers false when nothing was open. */
export function closeLatest(): boolean {
  const close = open.at(-1)
  close?.()
  return close !== undefined
}

/** The page under them has gone. */
export function closeAll() {
  for (const close of [...open].reverse()) close()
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
