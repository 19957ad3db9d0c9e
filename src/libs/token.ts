import type { token } from '@/types/member'
import { readJson } from './json'
import { storage } from './storage'

/** The login on this device, if there is one. */
export function storedToken(): token | undefined {
  const record = readJson<token>(storage.get('token'))
  return record?.token ? record : undefined
}

/** How calls name the login. */
export const authorization = ({ tokenHead, token }: token) => `${tokenHead ?? ''}${token}`
