import { storage } from '@/libs/storage'

const halfHour = 1_800_000

const notes = () => storage.get('confirmNote') || {}

/** What the member noted for an order that is not placed yet. */
export const noteOf = (key: string) => notes()[key]?.value ?? ''

/** The notes that are still good. */
export function freshNotes() {
  const now = Date.now()
  return Object.fromEntries(Object.entries(notes()).filter(([, { time }]) => !(time < now)))
}

export const keepNote = (key: string, value: string) =>
  storage.set('confirmNote', { ...freshNotes(), [key]: { value, time: Date.now() + halfHour } })
