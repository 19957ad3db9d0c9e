import type { designComponentRecord } from '@/types/design'

/** What tells the boxes of a list apart when its template comes anew. Copies of a box may have its id. */
export function recordKeys(records: readonly (designComponentRecord | null)[]): string[] {
  const found = new Map<unknown, number>()
  return records.map(record => {
    const count = found.get(record?.id) ?? 0
    found.set(record?.id, count + 1)
    return `${record?.id}-${count}`
  })
}
