import { onScopeDispose } from 'vue'
import { events } from '@/libs/events'

const forms: symbol[] = []

/** Forms may lie below one another. What the editor hands back is for the newest. */
export function onDetailsWritten(take: (text: string) => void) {
  const self = Symbol('form')
  forms.push(self)
  onScopeDispose(() => forms.splice(forms.indexOf(self), 1))
  events.on('createdFormRichTextData', text => {
    if (forms.at(-1) === self) take(text)
  })
}
