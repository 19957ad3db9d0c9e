import { $vFN } from '@/libs/facade'
import { storage } from '@/libs/storage'
import type { savedStoreForm } from '@/types/localStore'

const memberCode = () => $vFN.Tools.getUserInfo()?.memberCode ?? ''
const ownKey = () => `formBase${memberCode()}` as const

export const saveForm = (form: savedStoreForm) => storage.set('formBase', { ...form, memberCode: memberCode() })

/** What the member has saved. That of whoever held the phone before stays theirs. */
export function savedForm(): savedStoreForm | undefined {
  const code = memberCode()
  if (!code) return undefined
  const shared = storage.get('formBase')
  return storage.get(ownKey()) || (shared && shared.memberCode === code && shared) || undefined
}

export function dropSavedForm() {
  storage.remove('formBase')
  storage.remove(ownKey())
}
