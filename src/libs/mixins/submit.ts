import { readonly, ref } from 'vue'
import { hideLoading, type ModalOptions, showLoading, showModal, showToast, type ToastOptions } from '@/runtime/notices'
import { currentPage } from '@/runtime/page'
import { showAnew } from '@/runtime/stack'
import type { requestOptions, responseEnvelope } from '../http/types'
import { asSending } from '../sendingPages'
import { isUnanswered, type Refusal, sendFor, tellFailure } from './request'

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
  /** Follows a success. */
  done?(data: Data): unknown
  /** Follows a refusal, and a call that brought no answer: its `_failType` is "SystemError" then. */
  refused?(answer: Refusal): unknown
  /** The toast of a success; `true` shows what the service says. */
  success?: string | true | ToastOptions
  /** The page is left so many ms after the success. */
  leaveAfter?: number
  /** A dialog says it after the success, and the page is left once it closes. */
  farewell?: string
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
    isBusy.value = true
    showLoading({ title: waiting, mask: true })
    try {
      return await asSending(page, async () => {
        const given = typeof request === 'function' ? await request() : request
        return given && ('_ok' in given ? given : sendFor<Data>(page, given))
      })
    } finally {
      hideLoading()
      isBusy.value = false
    }
  }

  async function run<Data>(given: Submission<Data>) {
    const { fault, question, done, refused, success, leaveAfter, farewell } = given
    if (fault) showToast({ title: fault })
    if (fault || (question && !(await isConfirmed(question)))) return false

    const answer = await send(given)
    // The client tells of refusals, but not always that no answer came.
    if (answer?._failType === 'SystemError') tellFailure(answer)
    const isLeft = !page.isTop()
    if (!answer?._ok) {
      const following = answer && refused?.(answer)
      if (isLeft && answer && isUnanswered(answer)) showAnew()
      await following
      return false
    }

    // The toast comes second: a loading indicator of what follows would take its place.
    const following = done?.(answer.data)
    // The page that shows now was read before the change.
    if (isLeft) showAnew()
    const isLast = leaveAfter !== undefined
    const title = success === true ? answer.message : success
    if (title) showToast(typeof title === 'string' ? { title, mask: isLast } : title)
    if (farewell) {
      await showModal({ title: '提示', content: farewell, showCancel: false })
      page.back()
    }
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
