import { isEmpty } from './check'
import { toMoneyCount } from './data'
import type { Entry } from './values'

/** In place of a sum that the service left out or that can't be read: nobody may take it for 0. */
export const unknownSum = '--'

/** `toMoneyCount` for a sum of the server's, which may be unknown. */
export const sumText = (value: Entry, sign?: string | null): string =>
  isEmpty(value) || !Number.isFinite(Number(value)) ? unknownSum : toMoneyCount(value, sign)
