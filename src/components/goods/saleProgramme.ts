import type { OrderProgrammeKey } from '@/components/order/programmes'
import type { requestOptions } from '@/libs/http/types'
import type { AppPath } from '@/types/link'

/**
 * How a sales programme shows a goods and orders it, up to the confirm page. Its order programme takes over there.
 * Whatever is as in the mall stays out of the record.
 */
export interface SaleProgramme {
  orderType: OrderProgrammeKey
  /** Where the goods comes from: the service, and the field of its body that takes the id. */
  detail: Pick<requestOptions, 'url' | 'domain' | 'isToken'> & { key: string }
  /** The goods lies in the answer's `product`, not in the answer itself. */
  isInProduct?: boolean
  /** Which boxes of the goods template show, and the text of its buttons. */
  typeInMode?: string
  fromPage?: string
  /** The purchase popup: its pre-order service, and the cart's where there is a cart button. */
  preOrder: Pick<requestOptions, 'url' | 'domain'> & { orderForm?: number }
  cartSubmit?: Pick<requestOptions, 'url' | 'domain'>
  /** No quantity row: always one. */
  isHideAmount?: boolean
  /** Cross-border goods ask for real-name data first. */
  isRealName?: boolean
  buyText?: string
  /** If not the confirm page of `orderType`. */
  confirmPath?: AppPath
}
