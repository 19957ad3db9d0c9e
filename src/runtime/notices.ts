import { reactive, watch } from 'vue'
import { returnFocus, takeFocus } from './focus'
import { coverPages, isCovered } from './overlays'
import type { Page } from './page'

/** Toast, dialog and action sheet: one layer for the app, which outlives the page that asked. */
export interface ToastOptions {
  title?: string
  icon?: 'none' | 'success' | 'loading'
  /** Blocks taps while it shows. */
  mask?: boolean
  /** In ms; 2000 when absent or 0. */
  duration?: number
}

export interface LoadingOptions {
  title?: string
  mask?: boolean
  /** Whose it is, where others may wait on the same page. */
  by?: unknown
}

export interface ModalOptions {
  title?: string
  /** Plain text; "\n" breaks the line. */
  content?: string
  showCancel?: boolean
  confirmText?: string
  cancelText?: string
  confirmColor?: string
  cancelColor?: string
}

/** Neither of the two where nobody has answered, because the page had gone. */
export interface ModalAnswer {
  confirm: boolean
  cancel: boolean
}

interface Question extends ModalOptions {
  answer(isConfirmed: boolean): void
  drop(): void
}

interface Sheet {
  texts: string[]
  answer(index?: number): void
}

export const notices = reactive({
  toast: null as ToastOptions | null,
  /** The first one shows, the others wait for it. */
  questions: [] as Question[],
  sheet: null as Sheet | null,
})

let toastTimer: ReturnType<typeof setTimeout> | undefined
/** Whoever taps on has read the toast. */
let isRead = false
const read = () => {
  isRead = true
}

export function showToast(options: ToastOptions = {}) {
  clearTimeout(toastTimer)
  notices.toast = options
  isRead = false
  addEventListener('click', read, { capture: true, once: true })
  toastTimer = setTimeout(() => {
    notices.toast = null
  }, options.duration || 2000)
}

/** `then` follows once neither a toast nor a dialog shows. */
export function onceQuiet(then: () => void) {
  const isQuiet = () => !notices.toast && !notices.questions.length
  if (isQuiet()) return then()

  const stop = watch(isQuiet, () => {
    stop()
    then()
  })
}

/** What the member can read elsewhere needs no toast, which might lie on it. */
export function dropToast(title: string) {
  if (notices.toast?.title === title) notices.toast = null
}

/** Told wherever something could not be fetched that the member asked for. */
export const tellNoNetwork = () => showToast({ title: '网络不正常，请稍后重试！' })

/**
 * Shows while the page is on top, and lies below toasts: what the member is told is read to its end. Whoever shows it
 * hides it.
 */
export function showLoading(page: Page | undefined, options: LoadingOptions = {}) {
  if (isRead) notices.toast = null
  if (page) page.loading = options
}

/** What somebody else has shown meanwhile stays. */
export function hideLoading(page: Page | undefined, by?: unknown) {
  if (page && page.loading?.by === by) page.loading = undefined
}

export function showModal(options: ModalOptions): Promise<ModalAnswer> {
  // It would lie on the words of the dialog.
  notices.toast = null
  return new Promise(resolve => {
    function end(given: ModalAnswer) {
      if (!notices.questions.some(({ drop }) => drop === question.drop)) return
      notices.questions = notices.questions.filter(({ drop }) => drop !== question.drop)
      uncover()
      resolve(given)
    }
    const question: Question = {
      ...options,
      answer: isConfirmed => end({ confirm: isConfirmed, cancel: !isConfirmed }),
      drop: () => end({ confirm: false, cancel: false }),
    }
    const uncover = coverPages(() => notices.questions[0]?.answer(false), question.drop)
    notices.questions = [...notices.questions, question]
  })
}

/** The page that asked has gone, and with it what it asked. What only tells something stays until it is read. */
export function dropQuestions() {
  for (const { showCancel, drop } of notices.questions) if (showCancel !== false) drop()
  notices.sheet?.answer()
}

/** Answers the index of the chosen text, nothing when the member cancels. An empty list doesn't open. */
export function showActionSheet(texts: string[]): Promise<number | undefined> {
  notices.sheet?.answer()
  if (!texts.length) return Promise.resolve(undefined)

  return new Promise(resolve => {
    const uncover = coverPages(() => notices.sheet?.answer())
    notices.sheet = {
      texts,
      answer(index) {
        notices.sheet = null
        uncover()
        resolve(index)
      },
    }
  })
}

/** A cover alone would let Enter press the button that has the focus, so the pages take no input at all. */
export function blockWhileCovered(pages: HTMLElement, top: () => Page | undefined) {
  watch(
    () => Boolean(top()?.loading?.mask || notices.toast?.mask) || isCovered(),
    blocked => {
      pages.inert = blocked
      if (blocked) takeFocus(pages)
      else returnFocus()
    },
    { flush: 'sync', immediate: true },
  )
}
