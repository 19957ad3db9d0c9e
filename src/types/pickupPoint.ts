import type { Flag } from './member'

/** Where customers of a store collect their orders. */
export interface pickupPoint {
  /** Empty while the point is not stored yet. */
  id: number | string
  name: string
  detailAddress: string
  /** The contact person. */
  realName: string
  mobile: string
  isOpen: Flag
}
