import { isEmpty } from './check'
import { type Entry, textOf } from './values'

/** A value with its label and unit around it, as one text. Without a value there is none. */
export const labelled = (label: string, value: Entry | false, unit: Entry = '') =>
  value === false || isEmpty(value) || !textOf(value) ? '' : `${label}${value}${textOf(unit)}`

/** Texts one after another. What is missing leaves no gap. */
export const joined = (texts: readonly (Entry | false)[], between = '') =>
  texts
    .map(text => textOf(text || ''))
    .filter(Boolean)
    .join(between)
