import type { Page } from '@/runtime/page'

/** Pages that are sending what the member has typed. A login opens over them, so that it is all there afterwards. */
export const sendingPages = new WeakSet<Page>()
