import { readonly, ref } from 'vue'
import { hideLoading, type ModalOptions, showLoading, showModal, showToast, type ToastOptions } from '@/runtime/notices'
import { currentPage } from '@/runtime/page'
import { showAnew } from '@/runtime/stack'
import type { linkRecord } from '@/types/link'
import type { requestOptions, responseEnvelope } from '../http/types'
import { asRenewing, asSending } from '../pageWork'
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
  /** The loading text. */
  waiting?: string
  /** Reads anew what it changes: after a success, and when no answer has come. */
  renew?(): unknown
  /** Follows a success. */
  done?(data: Data): unknown
  /** Where a success leads. Whoever has left the page meanwhile stays where they are. */
  next?: linkRecord | ((data: Data) => linkRecord | undefined)
  /** Follows a refusal, and a call that brought no answer: `isUnanswered` tells them apart. */
  refused?(answer: Refusal): unknown
  /** For what must not happen twice: what the member is told, and led to, when no answer has come. */
  lost?: LostAnswer
  /** The toast of a success; `true` shows what the service says. */
  success?: string | true | ToastOptions
  /** The page is left so many ms after the success. */
  leaveAfter?: number
  /** A dialog says it after the success, and the page is left once it closes. */
  farewell?: string
}

export interface LostAnswer {
  /** In a word: "提现". */
  what: string
  /** Where the member sees whether it has happened all the same, if not on the page itself. */
  records?: linkRecord | (() => unknown)
}

/** Whatever a page sends to change something, one at a time: locked from the tap until refused, done or left. */
export function useSubmit() {
  const page = currentPage()
  const isBusy = ref(false)
  let isLocked = false

  async function leave(ms: number) {
    await new Promise<void>(resolve => page.later(ms, resolve))
    page.back()
  }

  async function isConfirmed(question: string | ModalOptions) {
    const asked = typeof question === 'string' ? { content: question } : question
    return (await showModal({ title: '提示', ...asked })).confirm
  }

  async function send<Data>({ request, waiting = '加载中...' }: Submission<Data>) {
    const wait = () => showLoading(page, { title: waiting, mask: true })
    isBusy.value = true
    wait()
    try {
      return await asSending(page, async () => {
        const given = typeof request === 'function' ? await request() : request
        if (!given || '_ok' in given) return given
        // Uploads have taken it down.
        wait()
        return sendFor<Data>(page, given)
      })
    } finally {
      hideLoading(page)
      isBusy.value = false
    }
  }

  /** What follows a change. Its readings are about what is true now: see `useRecord`. */
  const renewing = (...steps: (() => unknown)[]) => asRenewing(page, () => Promise.all(steps.map(async step => step())))

  async function tellLost({ what, records }: LostAnswer) {
    const { confirm } = await showModal({
      title: '提示',
      content: `没有收到${what}结果，请先${records ? `查看${what}记录` : '确认是否已成功'}，以免重复${what}`,
      ...(records
        ? { confirmText: `${what}记录`, cancelText: '知道了' }
        : { confirmText: '知道了', showCancel: false }),
    })
    if (!confirm || !records) return
    if (typeof records === 'function') await records()
    else followLink(page, records)
  }

  async function fail<Data>({ renew, refused, lost }: Submission<Data>, answer: Refusal) {
    const isLost = isUnanswered(answer)
    // The client tells of refusals, but not always that no answer came.
    if (answer._failType === 'SystemError' && !lost) tellFailure(answer)
    const isLeft = !page.isTop()
    const following = isLost
      ? renewing(
          () => renew?.(),
          () => refused?.(answer),
        )
      : refused?.(answer)
    if (isLost && isLeft) showAnew()
    if (isLost && lost) await tellLost(lost)
    await following
  }

  async function run<Data>(given: Submission<Data>) {
    const { fault, question, renew, done, next, success, leaveAfter, farewell } = given
    if (fault) showToast({ title: fault })
    if (fault || (question && !(await isConfirmed(question)))) return false

    const answer = await send(given)
    if (!answer?._ok) {
      if (answer) await fail(given, answer)
      return false
    }

    const isLeft = !page.isTop()
    const following = renewing(
      () => renew?.(),
      () => done?.(answer.data),
    )
    // The page that shows now was read before the change.
    if (isLeft) showAnew()
    const isLast = leaveAfter !== undefined
    const title = success === true ? answer.message : (success ?? (isLeft && farewell))
    if (title) showToast(typeof title === 'string' ? { title, mask: isLast && !isLeft } : title)
    if (farewell && !isLeft) {
      await showModal({ title: '提示', content: farewell, showCancel: false })
      page.back()
    }
    const link = typeof next === 'function' ? next(answer.data) : next
    if (link && page.isTop()) followLink(page, link)
    await Promise.all([following, isLast && leave(leaveAfter)])
    return true
  }

  return {
    /** Something is being sent. */
    isBusy: readonly(isBusy),

    /** Answers whether the service has taken it. */
    async submit<Data = unknown>(given: Submission<Data>): Promise<boolean> {
      // While the next page's code is on its way this one still shows.
      if (isLocked || !page.isTop()) return false
      isLocked = true
      try {
        return await run(given)
      } finally {
        isLocked = false
      }
    },
  }
}
