import { dropToast, notices, showToast, tellNoNetwork } from '@/runtime/notices'
import type { Page } from '@/runtime/page'
import type { linkRecord } from '@/types/link'
import { $oFN, $vFN } from '../facade'
import type { FailType, requestOptions, responseEnvelope } from '../http/types'
import { isSending } from '../pageWork'
import { cloneLoop } from '../utils'
import { textOf } from '../utils/values'
import { coreOf } from './pageCore'

export type Refusal = Extract<responseEnvelope, { _ok: false }>

/**
 * No word from the platform came: the connection or something on the way failed. What was asked for may have happened all
 * the same.
 */
export const isUnanswered = (answer?: responseEnvelope) =>
  answer !== undefined &&
  ((answer._failType === 'SystemError' && answer._status !== 200) || answer.strContent !== undefined)

/** Why the platform refused it, for the page to say in its place. Empty where another try may help. */
export const reasonOf = (answer: Refusal) =>
  isUnanswered(answer) || answer._failType === 'NotLogin' ? '' : textOf(answer.message) || textOf(answer._failMessage)

/** Why a page couldn't read something, with that page: on another one it is of no interest. */
const failedReadings = new WeakMap<Refusal, Page>()

/** The client tells of refusals itself, but not always of calls that no service has answered. */
export function tellFailure(answer: Refusal) {
  const { _failType, _failMessage } = answer
  if (failedReadings.get(answer)?.isTop() === false) return
  if (_failType === true || _failType === 'NotLogin' || notices.toast) return
  if (_failType === 'SystemError') tellNoNetwork()
  else showToast({ title: _failMessage })
}

/** Takes the client's toast of a failure away: it has turned out that all is well. */
export const dropFailure = () => ['系统异常 500', '请求错误！！！！'].forEach(dropToast)

/** Services send some empty fields as null. To a page they are absent, so that its defaults take their place. */
function dropNulls<Answer extends responseEnvelope>(answer: Answer): Answer {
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

/** Opens a link as pages of this one's side do. */
export const followLink = (page: Page, link: linkRecord) =>
  (coreOf(page).side === 'merchant' ? $oFN : $vFN).Tools.toLink(link)

const refusedCodes: Record<string, FailType> = { 401: 'NotLogin', 403: 'NotOpenedChannel' }

/** Sends a page's request through the client of its side. That writes into what it gets, so it gets a copy. */
export async function sendFor<Data>(page: Page, request: requestOptions): Promise<responseEnvelope<Data>> {
  const { side: ownSide, isCustomer } = coreOf(page)
  const { side = ownSide, ...options } = cloneLoop(request)
  if (isCustomer) options.statusMode ??= 'user'
  const { Http } = side === 'merchant' ? $oFN : $vFN
  const answer = withKind(dropNulls(await Http.post<Data>(options, page)))
  if (!answer._ok && !isSending(page)) failedReadings.set(answer, page)
  return answer
}

function withKind<Data>(answer: responseEnvelope<Data>): responseEnvelope<Data> {
  if (answer._ok || answer._failType) return answer

  // The merchant client names no kind of refusal, and has none for calls that it didn't send.
  const wasSent = answer.code !== undefined || answer.strContent !== undefined
  const _failType = wasSent ? (refusedCodes[String(answer.code)] ?? true) : 'NotLogin'
  return { ...answer, _failType, _failMessage: textOf(answer.message) }
}
