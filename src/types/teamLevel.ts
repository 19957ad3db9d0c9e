/** A member's application for a team level. */
export interface teamLevelAudit {
  id: number | string
  /** 0 in review, 1 approved, -1 rejected. */
  status: number
  /** Why it was rejected. */
  remark?: string
  real_name: string
  mobile: string
  company: string
  position: string
  /** The business licence. */
  thumb: string
  /** The contract. */
  img?: string[]
}
