import { computed, ref } from 'vue'
import {
  hideLoading,
  type ModalOptions,
  notices,
  showLoading,
  showModal,
  showToast,
  type ToastOptions,
} from '@/runtime/notices'
import { currentPage } from '@/runtime/page'
import { showAnew } from '@/runtime/stack'
import type { linkRecord } from '@/types/link'
import type { requestOptions, responseEnvelope } from '../http/types'
import { asSending, lostOn, noteChange } from '../pageWork'
import { storage, tokenOwner } from '../storage'
import { type IsDone, useOnce } from './once'
import { followLink, isUnanswered, type Refusal, sendFor, tellFailure } from './request'

export interface Submission<Data> {
  /** What is missing or wrong, as the member reads it. Nothing is sent then. */
  fault?: string | false
  /** Asked first; a text stands under the title "提示". */
  question?: string | ModalOptions
  /**
   * A function prepares it, by uploads for example, or sends all there is itself and hands on the answer that decides.
   * When it returns nothing, nothing more is sent.
   */
  request: requestOptions | (() => Promise<requestOptions | responseEnvelope<Data> | undefined>)
  /**
   * What a lost answer means. "repeat": the member may simply try again, as with a setting or a deletion. What must not
   * happen twice tells the member of it, or asks the platform whether it has happened.
   */
  lost: 'repeat' | LostAnswer | IsDone
  /** The loading text. */
  waiting?: string
  /**
   * Reads anew what the page shows of it: after a success, unless the page is being left, and when no answer has come. Other
   * pages do so by themselves.
   */
  renew?(): unknown
  /** Follows a success. */
  done?(data: Data): unknown
  /** Where a success leads. Whoever has left the page meanwhile stays where they are. */
  next?: linkRecord | ((data: Data) => linkRecord | undefined)
  /** Follows a refusal, and a call that brought no answer: `isUnanswered` tells them apart. */
  refused?(answer: Refusal): unknown
  /** The toast of a success; `true` shows what the service says. */
  success?: string | true | ToastOptions
  /** The page is left so many ms after the success. */
  leaveAfter?: number
  /** A dialog says it after the success, and the page is left once it closes. */
  farewell?: string
}

/**
 * The member is told that nobody knows, also after a reload. Nothing more is sent before they have looked, or want it all the
 * same: what they have typed must not be lost for it.
 */
export interface LostAnswer {
  /** In a word: "提现". */
  what: string
  /** Where the member sees whether it has happened all the same, if not on the page itself. */
  records?: linkRecord | (() => unknown)
  /** Asked first. The member is told only if it doesn't know either. */
  isDone?: IsDone
  /** What it is about, where one page sends it for several things, such as orders. Of the others the member isn't told. */
  about?: number | string
}

/** One that fails doesn't keep the others from their turn. */
const together = (...steps: ((() => unknown) | undefined)[]) => Promise.all(steps.map(async step => step?.()))

interface Memory {
  /** Names it. */
  mine: string
  isThere(): boolean
  keep(): void
  forget(): void
}

/** Whatever a page sends to change something, one at a time. */
export function useSubmit() {
  const page = currentPage()
  const once = useOnce()
  const lostReadings = lostOn(page)
  const busy = ref(0)
  let isLocked = false
  /** A tap has come too early, and the member sees that the page is still at the last one. */
  let isAwaited = false
  /** What was done, while the page still reads what has come of it: a second tap would do it again. */
  const settling = new Set<string>()
  /** What was sent last, if no answer came: of that `isDone` can tell. */
  let lostLast = ''
  /** The member has read here that nobody knows of it, and has gone on without a look. */
  let told = ''
  /** The toast of the latest success. A finger that taps on, on a form that is empty by now, doesn't take it away. */
  let praise = ''

  async function leave(ms: number) {
    await new Promise<void>(resolve => page.later(ms, resolve))
    page.back()
  }

  async function isConfirmed(question: string | ModalOptions) {
    const asked = typeof question === 'string' ? { content: question } : question
    return (await showModal({ title: '提示', ...asked })).confirm
  }

  /** Answers whether the page is still on top, and the member who tapped still the one who is logged in. */
  function asker() {
    const [member, token] = [tokenOwner(), storage.get('token')]
    return () => {
      const isSame = storage.get('token') === token || (member !== '' && tokenOwner() === member)
      // Somebody else has logged in from another window: the page is theirs from now on.
      if (!isSame) showAnew()
      return isSame && page.isTop()
    }
  }

  async function whileBusy<Result>(work: () => Result) {
    busy.value += 1
    try {
      return await work()
    } finally {
      busy.value -= 1
    }
  }

  async function send<Data>({ request, lost, waiting = '加载中...' }: Submission<Data>, isAsked: () => boolean) {
    const wait = () => showLoading(page, { title: waiting, mask: true })
    const { isDone, about }: Partial<LostAnswer> =
      typeof lost === 'function' ? { isDone: lost } : lost === 'repeat' ? {} : lost
    wait()
    try {
      return await asSending(page, async () => {
        const given = typeof request === 'function' ? await request() : request
        if (!given || '_ok' in given) return given
        if (typeof request === 'function' && !isAsked()) return undefined
        // Uploads have taken it down.
        wait()
        return isDone ? once<Data>(given, isDone, about) : sendFor<Data>(page, given)
      })
    } finally {
      hideLoading(page)
    }
  }

  async function tellLost({ what, records }: LostAnswer, { mine, forget }: Memory) {
    told = mine
    const { confirm } = await showModal({
      title: '提示',
      content: `没有收到${what}结果，请先${records ? `查看${what}记录` : '确认是否已成功'}，以免重复${what}`,
      ...(records
        ? { confirmText: `${what}记录`, cancelText: '知道了' }
        : { confirmText: '知道了', showCancel: false }),
    })
    // Without records nobody knows more than before.
    if (!confirm || !records) return
    forget()
    if (typeof records === 'function') await records()
    else followLink(page, records)
  }

  /** What was sent and not heard of, for this member and this page, however often it opens. */
  function memoryOf({ what, about = '' }: LostAnswer): Memory {
    const mine = [tokenOwner(), page.route, what, about].join(' ')
    const others = () => (storage.get('unheard') || []).filter(one => one !== mine)
    return {
      mine,
      isThere: () => (storage.get('unheard') || []).includes(mine),
      keep: () => storage.set('unheard', [...others(), mine].slice(-50)),
      forget: () => storage.set('unheard', others()),
    }
  }

  /** Answers whether it may be sent, though nobody knows what became of it before. */
  async function isWanted(lost: LostAnswer, memory: Memory) {
    if (lost.records && told !== memory.mine) {
      await tellLost(lost, memory)
      return false
    }
    told = ''
    const { what } = lost
    return isConfirmed({ content: `仍没有收到上次${what}的结果，继续可能会重复${what}`, confirmText: `继续${what}` })
  }

  async function fail<Data>({ renew, refused }: Submission<Data>, answer: Refusal, tell?: () => Promise<void>) {
    const isLost = isUnanswered(answer)
    // The client tells of refusals, but not always that no answer came.
    if (answer._failType === 'SystemError' && !tell) tellFailure(answer)
    const isLeft = !page.isTop()
    if (isLost) noteChange()
    const following = together(isLost ? renew : undefined, () => refused?.(answer))
    if (isLost && isLeft) showAnew()
    if (isLost) await tell?.()
    await following
  }

  async function run<Data>(given: Submission<Data>, settle: (following: Promise<unknown>) => void) {
    const { fault, question, lost, renew, done, next, success, leaveAfter, farewell } = given
    if (fault && !(praise && notices.toast?.title === praise)) showToast({ title: fault })
    if (fault) return false

    const isAsked = asker()
    const untold = typeof lost === 'object' ? lost : undefined
    const memory = untold && memoryOf(untold)
    const tell = untold && memory ? () => tellLost(untold, memory) : undefined
    const wasLost = memory?.isThere()
    if (untold && memory && wasLost && !(untold.isDone && lostLast === memory.mine)) {
      if (!((await isWanted(untold, memory)) && isAsked())) return false
    }
    if (question && !((await isConfirmed(question)) && isAsked())) return false

    if (memory) memory.keep()
    const answer = await whileBusy(() => send(given, isAsked))
    const isLost = isUnanswered(answer)
    if (memory) lostLast = isLost ? memory.mine : ''
    // Of what was lost before, a refusal says nothing.
    if (answer?._ok || (!isLost && (!wasLost || untold?.isDone))) memory?.forget()
    if (!answer?._ok) {
      if (answer) await whileBusy(() => fail(given, answer, tell))
      return false
    }

    noteChange()
    const isLeft = !page.isTop()
    const link = typeof next === 'function' ? next(answer.data) : next
    const isLast = leaveAfter !== undefined
    const stays = !isLast && !farewell && !link
    const following = together(stays ? renew : undefined, done && (() => whileBusy(() => done(answer.data))))
    if (stays) settle(following)
    // The page that shows now was read before the change.
    if (isLeft) showAnew()
    const title = success === true ? answer.message : (success ?? (isLeft && farewell))
    if (title) showToast(typeof title === 'string' ? { title, mask: isLast && !isLeft } : title)
    praise = (title && notices.toast?.title) || ''
    if (farewell && !isLeft) {
      await showModal({ title: '提示', content: farewell, showCancel: false })
      page.back()
    }
    if (link && page.isTop()) followLink(page, link)
    if (isLast) await leave(leaveAfter)
    await following
    // What would have shown the success has not come.
    if (!title && stays && page.isTop() && lostReadings.value.length) showToast({ title: '操作成功' })
    return true
  }

  return {
    /** Another try would come too early. */
    isBusy: computed(() => busy.value > 0),

    /** Answers whether the service has taken it. */
    async submit<Data = unknown>(given: Submission<Data>): Promise<boolean> {
      // What is prepared first may be anything: it waits for all that was done before it.
      const sent = typeof given.request === 'function' ? '' : JSON.stringify(given.request)
      const isRepeated = sent ? settling.has(sent) : settling.size > 0
      // While the next page's code is on its way this one still shows.
      if (!page.isTop()) return false
      if (isLocked || isRepeated) {
        if (!page.loading && !notices.toast) {
          showLoading(page, { title: '加载中...' })
          isAwaited = true
        }
        return false
      }
      isLocked = true
      let isSettling = false
      try {
        return await run(given, following => {
          // Free for other things.
          isLocked = false
          isSettling = true
          settling.add(sent)
          const settled = following.finally(() => settling.delete(sent)).catch(() => {})
          if (!sent) whileBusy(() => settled)
        })
      } finally {
        if (!isSettling) isLocked = false
        // What is being sent now hides its own.
        if (isAwaited && !isLocked) {
          hideLoading(page)
          isAwaited = false
        }
      }
    },
  }
}
