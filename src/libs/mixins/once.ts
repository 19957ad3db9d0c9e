import { currentPage } from '@/runtime/page'
import type { requestOptions, responseEnvelope } from '../http/types'
import { isUnanswered, sendFor } from './request'

/**
 * For what must not happen twice, such as an application. The function sends it, as `request` of `submit`. Without an
 * answer `isDone` asks the platform whether it has happened all the same, which then counts as a success; as long as
 * that can't be told (undefined), nothing more is sent and the lost answer stands. `about` names what it is about, where
 * one page sends it for several things, such as orders.
 */
export function useOnce(isDone: () => Promise<boolean | undefined>) {
  const page = currentPage()
  let lost: responseEnvelope | undefined
  let lostAbout: unknown

  return async <Data>(request: requestOptions, about?: unknown): Promise<responseEnvelope<Data>> => {
    if (about !== lostAbout) lost = undefined
    lostAbout = about
    let isThere = lost && (await isDone())
    if (lost && isThere === undefined) return lost as responseEnvelope<Data>

    if (!isThere) {
      const answer = await sendFor<Data>(page, request)
      lost = isUnanswered(answer) ? answer : undefined
      isThere = lost && (await isDone())
      if (!isThere) return answer
    }
    lost = undefined
    return { _ok: true, data: undefined as Data }
  }
}
