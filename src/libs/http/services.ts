import type { DomainKey } from '../tools/global/domain'
import type { requestOptions } from './types'

type Own = Omit<requestOptions, 'url' | 'domain' | 'data'>

/**
 * Names the services that lie at one address of a domain; `all` goes along with each call to them. After
 * `const quiz = servicesAt('ANSWER_REWARD_DOMAIN', 'plugin/answer-reward/api/')` a call reads `quiz('activity/index', { id })`.
 */
export const servicesAt =
  (domain: DomainKey, address: string, all?: Own) =>
  (service: string, data?: object, own?: Own): requestOptions => ({
    domain,
    url: address + service,
    data,
    ...all,
    ...own,
  })

export type Services = ReturnType<typeof servicesAt>
