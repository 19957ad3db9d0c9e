import { servicesAt } from '@/libs/http/services'

export const courseService = servicesAt('KNOWLEDGE_PAYMENT_DOMAIN', 'plugin/knowledge-payment/frontend/')

/** The course that a page was opened for. */
export const courseRequest = (id?: string) => courseService('course-detail', { id }, { isErrorAlert: false })
