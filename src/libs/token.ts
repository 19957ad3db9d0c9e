import type { token } from '@/types/member'
import { readJson } from './json'
import { storage } from './storage'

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
