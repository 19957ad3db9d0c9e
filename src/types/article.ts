/** What the mall writes for its members. */
export interface articleRecord {
  id: number
  title: string
  /** A summary. */
  desc?: string
  /** In lists. */
  thumb?: string
  /** Of its video. */
  url?: string
  cover?: string
  /** How often it was read. */
  num?: number | string
  /** In seconds. */
  created_at?: number
  /** As HTML, on its own page alone. */
  content?: string
}
