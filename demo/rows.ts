/** A row of those that are there from the start. Counted round and round, so that each number names one. */
export function rowAt<Row>(rows: readonly Row[], at: number): Row {
  const row = rows[at % rows.length]
  if (row === undefined) throw new Error(`no row ${at} of ${rows.length}`)
  return row
}

/** A member's own rows, which begin empty. */
export function rowsOf<Row>(lists: Record<string, Row[]>, key: string | number): Row[] {
  const rows = lists[key] ?? []
  lists[key] = rows
  return rows
}
