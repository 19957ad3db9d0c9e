export interface NavEntry {
  img?: string
  title?: string
  describe?: string
  /** A link record as JSON text. */
  linkPath?: string
}

/** Which parts of an entry are drawn. */
export type NavType = 'img' | 'text' | 'img-text'

/** Cuts the entries into pages of so many columns and rows. */
export function navPages(entries: readonly NavEntry[] = [], colNum?: number, rowNum?: number): NavEntry[][] {
  const size = Math.floor(Number(colNum) * Number(rowNum)) || entries.length
  return Array.from({ length: Math.ceil(entries.length / size) || 0 }, (_, page) =>
    entries.slice(page * size, (page + 1) * size),
  )
}
