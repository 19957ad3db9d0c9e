import { onScopeDispose } from 'vue'
import { localFile } from '@/runtime/localFile'

/**
 * Serves a page's requests one after another, also while the page is covered. Each is answered once, a failed one with
 * `none`. When the page closes, so is everything still open: the loading indicator stays until the answer.
 */
export function useRequestLine() {
  const open = new Set<() => void>()
  let line = Promise.resolve()

  onScopeDispose(() => {
    for (const drop of open) drop()
  })

  return <Answer>(make: () => Promise<Answer>, none: Answer, callback: (answer: Answer) => void) => {
    const answer = (result: Answer) => {
      if (open.delete(drop)) callback(result)
    }
    const drop = () => answer(none)
    const serve = async () => {
      if (open.has(drop)) answer(await make())
    }

    open.add(drop)
    line = line.then(serve).catch(error => {
      console.error(error)
      drop()
    })
  }
}

/** Answers the local address of a picture of the canvas, or nothing when the browser can't make one. */
export async function exportCanvas(canvas: HTMLCanvasElement) {
  const picture = await new Promise<Blob | null>(resolve => canvas.toBlob(resolve))
  return picture ? localFile(picture) : undefined
}
