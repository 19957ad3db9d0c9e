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
import { showAnew, topPage } from '@/runtime/stack'
import type { linkRecord } from '@/types/link'
import type { requestOptions, responseEnvelope } from '../http/types'
import { asSending, lostOn, noteChange } from '../pageWork'
import { storage, tokenOwner } from '../storage'
import { type LostAnswer, useLostAnswers } from './lostAnswer'
import { type IsDone, onlyFirstArrived, useOnce } from './once'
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
   * happen twice takes a `LostAnswer`, so that the member is told, or a function that asks the platform whether it has
   * happened. Only a `LostAnswer` outlasts the page.
   */
  lost: 'repeat' | LostAnswer | IsDone
  /** The loading text. */
  waiting?: string
  /**
   * Reads anew what the page shows of it: after a success, unless the page is being left, and when an answer got lost. Other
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

/** What a tap has set off, until all that follows has ended. */
interface Turn {
  /** What is sent, as text. Empty where it is prepared first: that may be anything. */
  sent: string
  /** It has succeeded, and the page only reads what has come of it. */
  isSettling: boolean
}

/** How long after a tap, in ms, the next one may still mean the same. */
const tapping = 500

/** One that fails doesn't keep the others from their turn. */
const together = (...steps: ((() => unknown) | undefined)[]) => Promise.all(steps.map(async step => step?.()))

/**
 * Whatever a page sends to change something, one at a time. A tap goes through `submit` (is the page free?), `carryOut` (is
 * the form right, is an earlier try in doubt, does the member agree?) and `send`, and ends in `succeed` or `fail`. Two know
 * of a lost answer: `useOnce`, for as long as the page is there, to ask the platform; `useLostAnswers`, also after a reload,
 * to ask the member.
 */
export function useSubmit() {
  const page = currentPage()
  const { once, asksFirst } = useOnce()
  const memoryOf = useLostAnswers(asksFirst)
  const turns = new Set<Turn>()
  /** Counts the work that buttons show: neither the question before it nor the toast of its success. */
  const busy = ref(0)
  /** The toast of the latest success, and until when a finger may still be tapping on. */
  let lastSuccess = { toast: notices.toast, until: 0 }

  async function submit<Data = unknown>(given: Submission<Data>): Promise<boolean> {
    // While the next page's code is on its way this one still shows.
    if (!page.isTop()) return false

    const sent = typeof given.request === 'function' ? '' : JSON.stringify(given.request)
    // A page that only settles is free for other things. The same again would be done twice.
    const inTheWay = [...turns].findLast(turn => !turn.isSettling || !sent || turn.sent === sent)
    if (inTheWay) {
      if (!page.loading && !notices.toast) showLoading(page, { title: '加载中...', by: inTheWay })
      return false
    }

    const turn = { sent, isSettling: false }
    turns.add(turn)
    try {
      return await carryOut(given, turn)
    } finally {
      turns.delete(turn)
      hideLoading(page, turn)
    }
  }

  async function carryOut<Data>(given: Submission<Data>, turn: Turn) {
    const { fault, question, lost } = given
    if (fault) {
      // A tap too many finds the form already emptied. The toast of the success stays.
      const isTappingOn = notices.toast === lastSuccess.toast && Date.now() < lastSuccess.until
      if (isTappingOn) lastSuccess.until = Date.now() + tapping
      else showToast({ title: fault })
      return false
    }

    const isStillHere = presence()
    const memory = typeof lost === 'object' ? memoryOf(lost) : undefined
    if (memory?.isInDoubt && !((await memory.isWanted()) && isStillHere())) return false
    if (question && !((await isConfirmed(question)) && isStillHere())) return false

    const attempt = () => whileBusy(() => send(given, isStillHere))
    const answer = await (memory ? memory.send(attempt) : attempt())
    if (answer?._ok) return succeed(given, answer, turn)
    if (answer) await whileBusy(() => fail(given, answer, memory?.tell))
    return false
  }

  async function send<Data>({ request, lost, waiting = '加载中...' }: Submission<Data>, isStillHere: () => boolean) {
    const { isDone, about }: Partial<LostAnswer> =
      typeof lost === 'function' ? { isDone: lost } : lost === 'repeat' ? {} : lost
    const wait = () => showLoading(page, { title: waiting, mask: true, by: send })
    wait()
    try {
      return await asSending(page, async () => {
        const prepared = typeof request === 'function' ? await request() : request
        if (!prepared || '_ok' in prepared) return prepared
        if (!isStillHere()) return undefined
        // Uploads have shown their own.
        wait()
        return isDone ? once<Data>(prepared, isDone, about) : sendFor<Data>(page, prepared)
      })
    } finally {
      hideLoading(page, send)
    }
  }

  async function succeed<Data>(given: Submission<Data>, answer: { data: Data; message?: string }, turn: Turn) {
    const { renew, done, next, success, leaveAfter, farewell } = given
    noteChange()
    const isLeft = !page.isTop()
    const link = typeof next === 'function' ? next(answer.data) : next
    const leaves = leaveAfter !== undefined
    const stays = !leaves && !farewell && !link
    const following = together(stays ? renew : undefined, done && (() => whileBusy(() => done(answer.data))))
    turn.isSettling = stays
    // What is prepared first may be the same again, so nothing more is sent until this has ended. Buttons show that.
    if (stays && !turn.sent) whileBusy(() => following).catch(() => {})
    // The page that shows now was read before the change.
    if (isLeft) showAnew()

    const title = success === true ? answer.message : (success ?? (isLeft && farewell))
    if (title) {
      const toast = typeof title === 'string' ? { title, mask: leaves && !isLeft } : title
      // On a page of the same kind it would pass for the success of what stands there now.
      const isMistakable = isLeft && topPage()?.route === page.route
      showToast(isMistakable ? { ...toast, title: `上一次操作：${toast.title}` } : toast)
      lastSuccess = { toast: notices.toast, until: Date.now() + tapping }
    }
    if (farewell && !isLeft) {
      await showModal({ title: '提示', content: farewell, showCancel: false })
      page.back()
    }
    if (link && page.isTop()) followLink(page, link)
    if (leaves) await leave(leaveAfter)
    await following
    // What would have shown the success has not come.
    if (!title && stays && page.isTop() && lostOn(page).value.length) showToast({ title: '操作成功' })
    return true
  }

  async function fail<Data>(
    { renew, refused, leaveAfter }: Submission<Data>,
    answer: Refusal,
    tellLost?: () => Promise<void>,
  ) {
    const isLost = isUnanswered(answer)
    const mayHaveChanged = isLost || answer === onlyFirstArrived
    // The client tells of refusals, but not always that no answer came. Where a dialog follows, that says it.
    if (answer._failType === 'SystemError' && !tellLost) tellFailure(answer)
    const isLeft = !page.isTop()
    if (mayHaveChanged) noteChange()
    const following = together(mayHaveChanged ? renew : undefined, () => refused?.(answer))
    if (mayHaveChanged && isLeft) showAnew()
    if (isLost) await tellLost?.()
    await following
    // What stands in the form can't be sent any more.
    if (answer === onlyFirstArrived && leaveAfter !== undefined) await leave(leaveAfter)
  }

  async function leave(ms: number) {
    await new Promise<void>(resolve => page.later(ms, resolve))
    page.back()
  }

  async function isConfirmed(question: string | ModalOptions) {
    const asked = typeof question === 'string' ? { content: question } : question
    return (await showModal({ title: '提示', ...asked })).confirm
  }

  /** Later it answers whether the page is still on top, and the member who tapped still the one who is logged in. */
  function presence() {
    const [member, token] = [tokenOwner(), storage.get('token')]
    return () => {
      const isSame = storage.get('token') === token || (member !== '' && tokenOwner() === member)
      // Somebody else has logged in from another window: the page is theirs from now on.
      if (!isSame) showAnew()
      return isSame && page.isTop()
    }
  }

  async function whileBusy<Result>(work: () => Result | Promise<Result>) {
    busy.value += 1
    try {
      return await work()
    } finally {
      busy.value -= 1
    }
  }

  return {
    /** Another try would come too early. */
    isBusy: computed(() => busy.value > 0),
    /** Answers whether the service has taken it. */
    submit,
  }
}
