import type { requestOptions } from '@/libs/http/types'

export const courseService = (name: string, own?: Omit<requestOptions, 'url'>): requestOptions => ({
  domain: 'KNOWLEDGE_PAYMENT_DOMAIN',
  url: `plugin/knowledge-payment/frontend/${name}`,
  ...own,
})

/** The course that a page was opened for. */
export const courseRequest = (id?: string) => courseService('course-detail', { data: { id }, isErrorAlert: false })
