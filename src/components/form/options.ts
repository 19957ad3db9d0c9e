import { listOf, textOf } from '@/libs/utils/values'

/** What a field may hold. The server's 1 and a form's "1" are the same. */
export type FieldValue = string | number | boolean | null | undefined

export const isSame = (one: FieldValue, other: FieldValue): boolean => keyOf(one) === keyOf(other)

const keyOf = (value: FieldValue) => textOf(typeof value === 'boolean' ? Number(value) : value)

type Option = string | number | object

/** Options are the values themselves, or records that hold value and text under the names given here. */
export interface OptionProps {
  rangeOptions?: readonly Option[] | null
  rangeKey?: string
  rangeLabel?: string
}

const read = (option: Option, name?: string) =>
  name && typeof option === 'object' ? Reflect.get(option, name) : option

export const optionsOf = <Value extends FieldValue>({ rangeOptions, rangeKey, rangeLabel }: OptionProps) =>
  listOf(rangeOptions).map(option => ({
    value: read(option, rangeKey) as Value,
    label: textOf(read(option, rangeLabel)),
  }))
