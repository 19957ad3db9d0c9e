import type { responseEnvelope } from '@/libs/http/types'
import { sendFor } from '@/libs/mixins/request'
import { storage } from '@/libs/storage'
import type { Page } from '@/runtime/page'

/**
 * Takes the invitation code that the member has typed: each later call names it, which is how the platform learns who
 * brought them in. The page says what is wrong with it.
 */
export async function takeInvite(page: Page, memberCode: string): Promise<responseEnvelope> {
  const answer = await sendFor(page, {
    url: 'mall-portal-api/api/login/verifyMemberCode',
    data: { memberCode },
    isToken: false,
    isErrorAlert: false,
  })
  if (answer._ok && !answer.data) return { _ok: false, _failType: true, _failMessage: '邀请码不正确' }
  if (answer._ok) storage.set('recomMemberCode', memberCode)
  return answer
}
