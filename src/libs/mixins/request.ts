import type { Page } from '@/runtime/page'
import { $oFN, $vFN } from '../facade'
import type { requestOptions, responseEnvelope } from '../http/types'
import { cloneLoop } from '../utils'
import { coreOf } from './pageCore'

/**
 * No word from the platform came: the connection or something on the way failed. What was asked for may have happened all
 * the same.
 */
export const isUnanswered = ({ _failType, strContent }: responseEnvelope) =>
  _failType === 'SystemError' || strContent !== undefined

/** Sends a page's request through the client of its side. That writes into what it gets, so it gets a copy. */
export function sendFor<Data>(page: Page, request: requestOptions): Promise<responseEnvelope<Data>> {
  const { Http } = coreOf(page).isMerchant ? $oFN : $vFN
  return Http.post<Data>(cloneLoop(request))
}
