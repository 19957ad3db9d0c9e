import type { responseEnvelope } from '../http/types'
import { type sending, storage, tokenOwner } from '../storage'
import { isUnanswered } from './request'

/** A day, in ms. Whoever sends the same again after that means another one. */
const lasting = 86_400_000

const ageOf = ({ at, since = at }: sending) => Date.now() - since

/** Of all members and all that they have sent, the latest last. */
function all() {
  const kept = (storage.get('sent') || []).filter(one => ageOf(one) < lasting)
  const isAhead = (one: sending) => ageOf(one) < 0
  if (!kept.some(isAhead)) return kept

  // The clock was set back. How long ago they were sent can't be told any more, so it counts from now.
  const timed = kept.map(one => (isAhead(one) ? { ...one, since: Date.now() } : one))
  storage.set('sent', timed)
  return timed
}

/** Those that this window waits for, by `at`. */
const awaited = new Set<number>()
/** A call has ended so many ms after it was sent, whoever waits for it. */
const longest = 60_000
/** The same for what this window waits for: uploads and payment apps take longer, and some apps never answer. */
const longestHere = 600_000

const paymentKey = (orderNo: string) => `payment ${orderNo}`

/** Something may still come of it. What has become an order is on its way for as long as that is being paid. */
function isUnderWay(sent: sending): boolean {
  const { at, isOver, orderNo } = sent
  if (!isOver) return ageOf(sent) < (awaited.has(at) ? longestHere : longest)
  return orderNo !== '' && all().some(one => one.key.endsWith(` ${paymentKey(orderNo)}`) && isUnderWay(one))
}

/**
 * What must not happen twice, and may have happened: over reloads, on all pages and in all windows. `what` names it.
 * - Each sending stands for itself. A refusal says nothing of those before. A success ends the doubt about them, for the
 *   member has sent it again on purpose; but not about those that are still on their way.
 * - Without an answer the doubt lasts until the member has looked for it. That tells nothing while one is on its way.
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

  function begin() {
    const at = Math.max(Date.now(), (all().at(-1)?.at ?? 0) + 1)
    // A reload would lose the answer, too.
    keep([...own(), { key, at, orderNo: '' }])
    awaited.add(at)
    return at
  }

  return {
    key,
    latest: () => own().at(-1),
    /** Something may still come of one of them. */
    isUnderWay: () => own().some(isUnderWay),

    /** The member has looked for it, which ends the doubt. Answers false while it can't, as something may still come. */
    seen() {
      const isSame = !member || tokenOwner() === member
      const tells = isSame && !own().some(isUnderWay)
      if (tells) keep([])
      return tells
    },

    /**
     * `orderNoOf` tells what to remember of a success, if anything. `isFirst`: the platform is asked before this one goes out,
     * and says that none has happened.
     */
    async send<Answer extends responseEnvelope | undefined>(
      work: () => Promise<Answer>,
      { orderNoOf, isFirst }: { orderNoOf?(answer: Answer): string; isFirst?: boolean } = {},
    ): Promise<Answer> {
      const at = begin()
      const answer = await work().finally(() => awaited.delete(at))

      const isLost = isUnanswered(answer)
      const endsEarlier = answer?._ok || (answer && isFirst && !isLost)
      const others = own().filter(one => one.at !== at && !(endsEarlier && one.at < at && !isUnderWay(one)))
      const orderNo = isLost ? '' : answer?._ok ? orderNoOf?.(answer) : undefined
      keep(orderNo === undefined ? others : [...others, { key, at, orderNo, isOver: true }])
      return answer
    },

    /** For work that itself finds out how it has ended: `isUnderWay` tells of it, and afterwards nothing is remembered. */
    async during<Result>(work: () => Promise<Result>): Promise<Result> {
      const at = begin()
      try {
        return await work()
      } finally {
        awaited.delete(at)
        keep(own().filter(one => one.at !== at))
      }
    },
  }
}

/** The payments of an order. */
export const payingOf = (orderNo: string) => sendingOf(paymentKey(orderNo))

/**
 * The member has heard how the order has ended: nobody needs to ask about it again, nor about those before, unless they are
 * still on their way.
 */
export function forgetOrder(orderNo: string) {
  const ended = orderNo && all().find(one => one.orderNo === orderNo)
  if (!ended) return
  const isOver = (one: sending) =>
    one.at === ended.at || (one.key === ended.key && one.at < ended.at && !isUnderWay(one))
  storage.set(
    'sent',
    all().filter(one => !isOver(one)),
  )
}
