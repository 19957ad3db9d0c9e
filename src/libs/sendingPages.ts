import type { Page } from '@/runtime/page'

const sending = new WeakMap<Page, number>()

/** The page is sending what the member has put in there. A login opens over it, so that it is all there afterwards. */
export const isSending = (page?: Page) => page !== undefined && Boolean(sending.get(page))

export async function asSending<T>(page: Page | undefined, work: () => Promise<T>): Promise<T> {
  const count = (by: number) => page && sending.set(page, (sending.get(page) ?? 0) + by)
  count(1)
  try {
    return await work()
  } finally {
    count(-1)
  }
}
