import { isEmpty } from './check'
import { type Entry, textOf } from './values'

/** A value with its label and unit around it, as one text. Without a value there is none. */
export const labelled = (label: string, value: Entry | false, unit = '') =>
  value === false || isEmpty(value) || !textOf(value) ? '' : `${label}${value}${unit}`
