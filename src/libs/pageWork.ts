import type { Page } from '@/runtime/page'

/** Counts the work of one kind that is under way on each page. */
function workOnPages() {
  const counts = new WeakMap<Page, number>()
  const count = (page: Page, by: number) => counts.set(page, (counts.get(page) ?? 0) + by)
  return {
    isOn: (page?: Page) => page !== undefined && Boolean(counts.get(page)),
    async during<T>(page: Page | undefined, work: () => Promise<T>): Promise<T> {
      if (page) count(page, 1)
      try {
        return await work()
      } finally {
        if (page) count(page, -1)
      }
    },
  }
}

const sending = workOnPages()
const renewing = workOnPages()
const forms = new WeakMap<Page, (() => boolean)[]>()

/** The page is sending something. Its refusal is told wherever the member is by then. */
export const isSending = sending.isOn
export const asSending = sending.during

/** Something has just changed, or may have, and the page reads what is known of it now. */
export const isRenewing = renewing.isOn
export const asRenewing = renewing.during

/** The page has a form, which tells whether the member has put something in. */
export const addForm = (page: Page, isFilledIn: () => boolean) => {
  forms.set(page, [...(forms.get(page) ?? []), isFilledIn])
}

/** The member's own work stands on the page. A login opens over it, so that it is all there afterwards. */
export const isInUse = (page?: Page) =>
  isSending(page) || Boolean(page && forms.get(page)?.some(isFilledIn => isFilledIn()))
