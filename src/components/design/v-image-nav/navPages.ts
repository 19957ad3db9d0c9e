import type { navEntry } from '@/types/designBoxes'

/** Cuts the entries into pages of so many columns and rows. */
export function navPages(entries: readonly navEntry[] = [], colNum?: number, rowNum?: number): navEntry[][] {
  const size = Math.floor(Number(colNum) * Number(rowNum)) || entries.length
  return Array.from({ length: Math.ceil(entries.length / size) || 0 }, (_, page) =>
    entries.slice(page * size, (page + 1) * size),
  )
}
