import type { responseEnvelope } from '../http/types'
import { type sending, storage, tokenOwner } from '../storage'
import { isUnanswered } from './request'

/** Their answers may still come. Records that don't show them yet tell nothing. */
const underWay = new Set<number>()

/** A day, in ms. Whoever sends it again later means another one. */
const lasting = 86_400_000
const all = () => (storage.get('sent') || []).filter(({ at }) => Math.abs(Date.now() - at) < lasting)

/**
 * What the member may not send again unasked; over reloads, on all pages and in all windows. Each sending stands for itself, the
 * latest last, and its answer speaks for it alone. Without an answer the doubt lasts until the member has seen what has
 * become of it, or sends it again on purpose.
 */
export function sendingOf(what: string) {
  // A login may end before the answer comes. Shortly after it nobody knows yet whose it is.
  const member = tokenOwner()
  const key = `${member} ${what}`
  const isOwn = (one: sending) => one.key === key || one.key === ` ${what}`
  const own = () => all().filter(isOwn)
  const put = (now: sending[]) => storage.set('sent', [...all().filter(one => !isOwn(one)), ...now])

  return {
    key,
    latest: () => own().at(-1),
    forget: () => put([]),

    /** Somebody has looked for it. Answers whether that tells. */
    seen() {
      const isKnown = (!member || tokenOwner() === member) && !own().some(({ at }) => underWay.has(at))
      if (isKnown) put([])
      return isKnown
    },

    /** `ended` is what a success leaves to be remembered. `isSettled`: earlier ones are known not to have happened. */
    async send<Answer extends responseEnvelope | undefined>(
      work: () => Promise<Answer>,
      { ended, isSettled }: { ended?(answer: Answer): string; isSettled?: boolean } = {},
    ): Promise<Answer> {
      const at = Math.max(Date.now(), (own().at(-1)?.at ?? 0) + 1)
      // A reload would lose the answer, too.
      put([...own(), { key, at, orderNo: '' }])
      underWay.add(at)
      const answer = await work().finally(() => underWay.delete(at))
      if (isUnanswered(answer)) return answer

      // Of those before, a refusal says nothing.
      const endsThem = answer?._ok || (answer && isSettled)
      const before = own().filter(one => one.at < at && (!endsThem || underWay.has(one.at)))
      const later = own().filter(one => one.at > at)
      put([...before, ...(answer?._ok && ended ? [{ key, at, orderNo: ended(answer) }] : []), ...later])
      return answer
    },
  }
}

/** The order has come to its end: nobody needs to ask about it again, nor about those before. */
export function forgetOrder(orderNo: string) {
  const ended = all().find(one => one.orderNo === orderNo)
  if (ended)
    storage.set(
      'sent',
      all().filter(one => one.key !== ended.key || one.at > ended.at),
    )
}
