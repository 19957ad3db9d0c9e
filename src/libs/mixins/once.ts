import { showToast } from '@/runtime/notices'
import { currentPage } from '@/runtime/page'
import type { requestOptions, responseEnvelope } from '../http/types'
import { dropFailure, isUnanswered, sendFor } from './request'

/** Asks the platform whether it has happened all the same. Undefined while that can't be told. */
export type IsDone = () => Promise<boolean | undefined>

/**
 * For what must not happen twice, such as an application. Without an answer `isDone` decides: what has happened counts as a
 * success, and as long as that can't be told nothing more is sent and the lost answer stands. `about` names what it is
 * about, where one page sends it for several things, such as orders.
 */
export function useOnce() {
  const page = currentPage()
  let lost: { answer: responseEnvelope; sent: string; about: unknown } | undefined

  return async <Data>(request: requestOptions, isDone: IsDone, about?: unknown): Promise<responseEnvelope<Data>> => {
    if (about !== lost?.about) lost = undefined
    const sent = JSON.stringify(request)
    let isThere = lost && (await isDone())
    if (lost && isThere === undefined) return lost.answer as responseEnvelope<Data>

    if (!isThere) {
      const answer = await sendFor<Data>(page, request)
      lost = isUnanswered(answer) ? { answer, sent, about } : undefined
      isThere = lost && (await isDone())
      if (!isThere || !lost) return answer
    }
    // The platform has what was sent then, not what the member has made of it since, however often they try.
    if (lost && lost.sent !== sent) {
      const _failMessage = '此前提交的内容已送达，本次修改未提交'
      showToast({ title: _failMessage, duration: 3000 })
      return { _ok: false, _failType: true, _failMessage }
    }
    lost = undefined
    dropFailure()
    return { _ok: true, data: undefined as Data }
  }
}
