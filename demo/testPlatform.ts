/*
 * Calls a freshly made demo platform through its app object, so a test can send requests as a
 * guest or a member. `logIn` yields the token that `call` then takes, and `records` gives access
 * to the data behind the answers.
 */
import type { token } from '@/types/member'
import { createDemoPlatform, type DemoRecords } from '.'

interface Sent {
  domain?: string
  token?: token
  headers?: Record<string, string>
}

/** A platform for tests, and how the app calls its services. */
export function start(own?: Partial<DemoRecords>) {
  const { app, records } = createDemoPlatform(own)

  async function call(path: string, data: object = {}, { domain = 'APP_MAIN_DOMAIN', token, headers }: Sent = {}) {
    // Without a token this is undefined and spreads to nothing, leaving a guest's request. The
    // caller's own headers are spread last, so they win over these.
    const login = token && { Authorization: token.tokenHead + token.token }
    // Lists answer their first rows.
    const answer = await app.request(`http://mall.test:81/${domain}/${path}?pageNum=1&pageSize=999`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json', opSiteId: '1001', ...login, ...headers },
      body: JSON.stringify(data),
    })
    return { status: answer.status, ...(await answer.json()) }
  }
  const logIn = async (mobile = '13800000000') =>
    (await call('mall-portal-api/api/login/loginPwd', { mobile, password: '123456' })).data as token

  return { app, records, call, logIn }
}
