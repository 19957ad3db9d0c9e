import { notices, showToast, tellNoNetwork } from '@/runtime/notices'
import type { Page } from '@/runtime/page'
import { $oFN, $vFN } from '../facade'
import type { requestOptions, responseEnvelope } from '../http/types'
import { cloneLoop } from '../utils'
import { coreOf } from './pageCore'

export type Refusal = Extract<responseEnvelope, { _ok: false }>

/**
 * No word from the platform came: the connection or something on the way failed. What was asked for may have happened all
 * the same.
 */
export const isUnanswered = ({ _failType, _status, strContent }: responseEnvelope) =>
  (_failType === 'SystemError' && _status !== 200) || strContent !== undefined

/** The client tells of refusals itself, but not always of calls that no service has answered. */
export function tellFailure({ _failType, _failMessage }: Refusal) {
  if (_failType === true || _failType === 'NotLogin' || notices.toast) return
  if (_failType === 'SystemError') tellNoNetwork()
  else showToast({ title: _failMessage })
}

/** Services send some empty fields as null. To a page they are absent, so that its defaults take their place. */
export function dropNulls<Answer extends responseEnvelope>(answer: Answer): Answer {
  dropIn(answer.data)
  return answer
}

function dropIn(record: unknown) {
  if (typeof record !== 'object' || record === null) return
  const fields = record as Record<string, unknown>
  for (const name in fields) {
    if (fields[name] === null) fields[name] = undefined
    else dropIn(fields[name])
  }
}

/** Sends a page's request through the client of its side. That writes into what it gets, so it gets a copy. */
export async function sendFor<Data>(page: Page, request: requestOptions): Promise<responseEnvelope<Data>> {
  const { isMerchant, isCustomer } = coreOf(page)
  const { side = isMerchant ? 'merchant' : 'member', ...options } = cloneLoop(request)
  if (isCustomer) options.statusMode ??= 'user'
  return dropNulls(await (side === 'merchant' ? $oFN : $vFN).Http.post<Data>(options))
}
