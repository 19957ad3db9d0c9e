import { onScopeDispose } from 'vue'
import { isCovered } from '@/runtime/overlays'
import { currentPage } from '@/runtime/page'

interface Pad {
  press(key: string): unknown
  removeLast(): unknown
  confirm(): unknown
}

/** On a page that is all keypad a keyboard types too, whatever has the focus. */
export function usePadKeys({ press, removeLast, confirm }: Pad) {
  const page = currentPage()

  function type({ key, target, repeat, ctrlKey, metaKey, altKey }: KeyboardEvent) {
    const focused = target as HTMLElement
    const isBlocked = !page.isTop() || isCovered() || page.element?.closest('[inert]')
    if (isBlocked || ctrlKey || metaKey || altKey || focused.closest('[data-popup], input, textarea')) return

    if (/^[\d.]$/.test(key)) {
      press(key)
      // Enter would press the button that has the focus.
      focused.blur()
    } else if (key === 'Backspace') removeLast()
    else if (key === 'Enter' && !repeat && !focused.closest('button, .pressable')) confirm()
  }
  addEventListener('keydown', type)
  onScopeDispose(() => removeEventListener('keydown', type))
}
