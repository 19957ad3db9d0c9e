import type { DemoRecords } from './records'

declare module './records' {
  interface DemoRecords {
    lastNumber: number
  }
}

/** The number of something new. None comes twice, whatever is deleted. */
export function nextNumber(records: DemoRecords) {
  records.lastNumber += 1
  return records.lastNumber
}
