import { currentPage } from '@/runtime/page'
import type { requestOptions, responseEnvelope } from '../http/types'
import { isUnanswered, sendFor } from './request'

/**
 * For what must not happen twice, such as an application. The function sends it, as `request` of `submit`. Without an
 * answer `isDone` asks the platform whether it has happened all the same, which then counts as a success; as long as
 * that can't be told (undefined), nothing more is sent.
 */
export function useOnce(isDone: () => Promise<boolean | undefined>) {
  const page = currentPage()
  let isUnsure = false

  return async <Data>(request: requestOptions): Promise<responseEnvelope<Data> | undefined> => {
    let isThere = isUnsure && (await isDone())
    if (isThere === undefined) return undefined

    if (!isThere) {
      const answer = await sendFor<Data>(page, request)
      isUnsure = isUnanswered(answer)
      isThere = isUnsure && (await isDone())
      if (!isThere) return answer
    }
    isUnsure = false
    return { _ok: true, data: undefined as Data }
  }
}
