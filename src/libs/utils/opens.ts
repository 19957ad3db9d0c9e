import { isEmpty } from './check'
import type { Entry } from './values'

/** For `v-bind` on a card that opens the page of a record. Without an id there is no page, and nothing to tap. */
export const opens = (id: Entry, open: () => unknown) =>
  isEmpty(id) ? {} : { class: 'pressable', role: 'link', onClick: open }
