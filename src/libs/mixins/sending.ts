import type { responseEnvelope } from '../http/types'
import { type sending, storage, tokenOwner } from '../storage'
import { isUnanswered } from './request'

/** A day, in ms. Whoever sends the same again after that means another one. */
const lasting = 86_400_000

/** Of all members and all that they have sent, the latest last. */
const all = () => (storage.get('sent') || []).filter(({ at }) => Math.abs(Date.now() - at) < lasting)

/** Those whose answer may still come, by `at`. */
const underWay = new Set<number>()

/**
 * What must not happen twice, and may have happened: over reloads, on all pages and in all windows. `what` names it.
 * - Each sending stands for itself, and an answer speaks for its own. Of those before a refusal says nothing; a success ends
 *   them, for the member has sent it again on purpose.
 * - Where no answer came the doubt lasts until the member has looked for it, which tells nothing while one is under way.
 */
export function sendingOf(what: string) {
  // The login may have ended by the time of the answer. Shortly after it has begun nobody knows yet whose it is.
  const member = tokenOwner()
  const key = `${member} ${what}`
  const isOwn = (one: sending) => one.key === key || one.key === ` ${what}`
  const own = () => all().filter(isOwn)
  const keep = (those: sending[]) =>
    storage.set(
      'sent',
      [...all().filter(one => !isOwn(one)), ...those].sort((a, b) => a.at - b.at),
    )

  return {
    key,
    latest: () => own().at(-1),
    forget: () => keep([]),

    /** The member has looked for it. Answers whether they know by that. */
    seen() {
      const isSame = !member || tokenOwner() === member
      const isKnown = isSame && !own().some(({ at }) => underWay.has(at))
      if (isKnown) keep([])
      return isKnown
    },

    /**
     * `orderNoOf` a success is remembered; without it nothing is. `isFirst`: the platform has been asked, and none of those
     * before has happened.
     */
    async send<Answer extends responseEnvelope | undefined>(
      work: () => Promise<Answer>,
      { orderNoOf, isFirst }: { orderNoOf?(answer: Answer): string; isFirst?: boolean } = {},
    ): Promise<Answer> {
      const at = Math.max(Date.now(), (all().at(-1)?.at ?? 0) + 1)
      // A reload would lose the answer, too.
      keep([...own(), { key, at, orderNo: '' }])
      underWay.add(at)
      const answer = await work().finally(() => underWay.delete(at))
      if (isUnanswered(answer)) return answer

      const endsEarlier = answer?._ok || (answer && isFirst)
      const isOver = (one: sending) => one.at === at || (endsEarlier && one.at < at && !underWay.has(one.at))
      const order = answer?._ok && orderNoOf ? [{ key, at, orderNo: orderNoOf(answer) }] : []
      keep([...own().filter(one => !isOver(one)), ...order])
      return answer
    },
  }
}

/** The order has come to its end: nobody needs to ask about it again, nor about those before. */
export function forgetOrder(orderNo: string) {
  const ended = all().find(one => one.orderNo === orderNo)
  if (!ended) return
  const isOver = ({ key, at }: sending) => key === ended.key && at <= ended.at
  storage.set(
    'sent',
    all().filter(one => !isOver(one)),
  )
}
