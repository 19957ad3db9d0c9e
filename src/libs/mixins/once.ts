import { showToast } from '@/runtime/notices'
import { currentPage } from '@/runtime/page'
import type { requestOptions, responseEnvelope } from '../http/types'
import { dropFailure, isUnanswered, type Refusal, sendFor } from './request'

/** Asks the platform whether it has happened all the same. Undefined while that can't be told. */
export type IsDone = () => Promise<boolean | undefined>

/** The platform has what was sent first, not what the member has made of it since, however often they try. */
export const onlyFirstArrived: Refusal = {
  _ok: false,
  _failType: true,
  _failMessage: '此前提交的内容已送达，本次修改未提交',
}

/** Says so to the member, and stands for the answer of the platform. */
export function tellFirstArrived() {
  showToast({ title: onlyFirstArrived._failMessage, duration: 3000 })
  return onlyFirstArrived
}

/**
 * For what must not happen twice, such as an application. Without an answer `isDone` decides: what has happened counts as a
 * success, and as long as that can't be told nothing more is sent and the lost answer stands. `about` names what it is
 * about, where one page sends it for several things, such as orders.
 */
export function useOnce() {
  const page = currentPage()
  let lost: { answer: responseEnvelope; sent: string; about: unknown } | undefined

  function succeed<Data>(): responseEnvelope<Data> {
    lost = undefined
    dropFailure()
    return { _ok: true, data: undefined as Data }
  }

  async function once<Data>(request: requestOptions, isDone: IsDone, about?: unknown): Promise<responseEnvelope<Data>> {
    const sent = JSON.stringify(request)
    if (lost && asksFirst(about)) {
      const hasArrived = await isDone()
      if (hasArrived === undefined) return lost.answer as responseEnvelope<Data>
      if (hasArrived && lost.sent === sent) return succeed()
      if (hasArrived) return tellFirstArrived()
    }

    const answer = await sendFor<Data>(page, request)
    lost = isUnanswered(answer) ? { answer, sent, about } : undefined
    return lost && (await isDone()) ? succeed() : answer
  }
  /** What was sent last about this got no answer: `isDone` is asked before it is sent again. */
  const asksFirst = (about?: unknown) => lost !== undefined && lost.about === about
  return { once, asksFirst }
}
