import { nextTick, type Ref } from 'vue'

interface TypingOptions {
  maxLength: number
  /** What of a text the field takes. */
  clean(typed: string): string
}

/**
 * Listeners of a field that may clean what is typed or filled in; lay them on with `v-bind`. The browser's own limit
 * would count what is cleaned away.
 */
export function useTyping(text: Ref<string>, options: () => TypingOptions) {
  async function take(event: Event) {
    if ((event as InputEvent).isComposing) return

    const input = event.target as HTMLInputElement
    const { maxLength, clean } = options()
    // A text that came longer than that keeps its end.
    const taken = clean(input.value).slice(0, Math.max(maxLength, text.value.length))
    text.value = taken
    show(input, taken)
    // Whoever holds the text may have kept another one.
    await nextTick()
    show(input, text.value)
  }

  /** The caret jumps to the end with each writing, also of the same text. */
  function show(input: HTMLInputElement, shown: string) {
    if (input.value !== shown) input.value = shown
  }

  /** A full field takes no further letter: typed into the middle, it would push out the last one. */
  function refuse(event: Event) {
    const { value, selectionStart, selectionEnd } = event.target as HTMLInputElement
    const isFull = value.length >= options().maxLength && selectionStart === selectionEnd
    if (isFull && (event as InputEvent).inputType === 'insertText') event.preventDefault()
  }

  return { onBeforeinput: refuse, onInput: take, onCompositionend: take }
}
