import { type Services, servicesAt } from '@/libs/http/services'

/** A provider that members sign up with on a single form. */
export interface EmployedChannel {
  service: Services
  /** Answers how far the member has come, under the field `statusField`. */
  check: string
  statusField: string
  /** The status in which the member has yet to sign up. */
  openStatus: number
  /** Signs up, and then looks whether that has worked. */
  register: string
  query: string
  /** Answers the agreement that the member has to accept. */
  agreement?: string
  hasBankCard?: boolean
  titles: { form: string; done: string; failed: string }
}

export const pavk: EmployedChannel = {
  service: servicesAt('APP_MAIN_DOMAIN', 'mall-portal-api/api/member/pavk/account/'),
  check: 'settleCheckUser',
  statusField: 'signStatus',
  openStatus: 1,
  register: 'settleRegister',
  query: 'signQuery',
  agreement: 'getAgreement',
  titles: { form: '灵活用工 - 认证', done: '灵活用工 - 完成', failed: '灵活用工 - 失败' },
}

export const pavkSd: EmployedChannel = {
  service: servicesAt('APP_MAIN_DOMAIN', 'mall-portal-api/api/member/sdpavk/account/'),
  check: 'sdPavkCheckUser',
  statusField: 'sdSignStatus',
  openStatus: 3,
  register: 'sdPavkSign',
  query: 'sdPavkSignQuery',
  hasBankCard: true,
  titles: { form: 'SOHO签约', done: 'SOHO签约 - 结果查询', failed: 'SOHO签约 - 失败' },
}
