import { type Component, h } from 'vue'
import { coverPages, enterSystemDialog } from '../overlays'
import { createApp } from '../renderer'
import { pageStyle } from '../screen'

/**
 * Draws a view over the pages, as large as the app's box. It goes with a step back, when it asks to be closed, or by
 * the function answered here. Leaving the app for a while doesn't count as leaving the page under it.
 */
export function openLayer<Props extends object>(view: Component<Props>, props: Props): () => void {
  const host = document.createElement('div')
  const app = createApp({ render: () => h(view as Component, { ...props, style: pageStyle.value, onClose: close }) })
  const uncover = coverPages(close)
  const leave = enterSystemDialog()
  let isOpen = true

  function close() {
    if (!isOpen) return
    isOpen = false
    app.unmount()
    host.remove()
    uncover()
    leave()
  }

  document.getElementById('app')?.append(host)
  app.mount(host)
  const dialog = host.firstElementChild as HTMLElement
  dialog.tabIndex = -1
  dialog.focus()
  return close
}
