/** A member as the search finds them. */
export interface Receiver {
  id: number | string
  icon?: string | null
  nickName?: string | null
  mobile?: string | null
  memberCode?: string | null
}
