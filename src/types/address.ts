import type { regionAddress } from '@/libs/tools/region'
import type { Flag } from './member'

/** Where a member has things delivered. */
export interface memberReceiveAddress extends regionAddress {
  /** Absent until it has been created. */
  id?: number | string
  name: string
  mobile: string
  /** Street, house and door. */
  detailAddress: string
  /** 1: proposed for each new order. */
  defaultStatus: Flag
}
