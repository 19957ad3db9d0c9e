import { isEmpty } from './check'

/** The fields that hold something. */
export const filledFields = (record: object | null | undefined) =>
  Object.fromEntries(Object.entries(record ?? {}).filter(([, value]) => !isEmpty(value)))
