import { openByMiddleClick, pressByKeys } from './focus'
import { createApp } from './renderer'
import Screen from './Screen.vue'
import { fetchScript } from './scripts'
import { type StackOptions, startStack } from './stack'
import { dropSecondTaps } from './taps'

export interface RuntimeOptions extends Omit<StackOptions, 'firstPageDrawn' | 'firstPageFailed'> {
  host: Element
  /**
   * Covers the window from the first byte until a page stands. It offers to try again when it has "failed" and after a
   * wait, which is longer once the app has "started".
   */
  cover: Element
  /** Values that every template can read. */
  globals: Record<string, unknown>
}

/** Draws the screen and opens the first page. */
export function startRuntime({ host, cover, globals, ...options }: RuntimeOptions) {
  const app = createApp(Screen)
  app.config.errorHandler = (error, _, where) => console.error(where, error)
  Object.assign(app.config.globalProperties, globals)
  app.mount(host)
  cover.classList.add('started')
  pressByKeys()
  openByMiddleClick()
  dropSecondTaps()

  startStack({
    ...options,
    loadPage: route => fetchScript(() => options.loadPage(route)),
    firstPageDrawn: () => cover.remove(),
    firstPageFailed: () => cover.classList.add('failed'),
  })
  return app
}
