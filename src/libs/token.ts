import type { token } from '@/types/member'
import { readJson } from './json'
import { storage } from './storage'
import { textOf } from './utils/values'

/** The login on this device, if there is one. */
export function storedToken(): token | undefined {
  const record = readJson<token>(storage.get('token'))
  return record?.token ? record : undefined
}

/** Answers a question for later: is the login still the one of now? What was asked for under another is about somebody else. */
export function sameLogin() {
  const sent = storage.get('token')
  return () => storage.get('token') === sent
}

/** How calls name the login. */
export const authorization = ({ tokenHead, token }: token) => `${tokenHead ?? ''}${token}`

/** Links are written by anybody: what is longer is no member's code, and services refuse calls with so long a header. */
export const isMemberCode = (code: unknown) => textOf(code).length <= 100

/** Whoever has brought the member here, as calls name them. */
export function recommenderHeader(): { memberCode?: string } {
  const memberCode = textOf(storage.get('recomMemberCode'))
  return memberCode && isMemberCode(memberCode) ? { memberCode } : {}
}
