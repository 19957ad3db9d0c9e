import { $vFN } from '@/libs/facade'

/** The login that this device remembers follows a change of the member's mobile or password. */
export function renewRememberedLogin(mobile = '', changed: { mobile?: string; password?: string }) {
  const kept = $vFN.Tools.getRememberPasswordStorageData()
  if (!kept || kept.mobile !== mobile) return

  const login = { ...kept, ...changed }
  $vFN.Tools.setRememberPasswordStorageData(login.mobile, kept.password && login.password)
}
