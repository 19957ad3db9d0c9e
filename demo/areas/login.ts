import { randomInt, randomUUID } from 'node:crypto'
import { logIn, openAccount, seededAccounts } from '../accounts'
import { seconds } from '../clock'
import { drawTilted } from '../pictures/tilted'
import { type Area, anyone, type Call, refuse, service } from '../service'

declare module '../records' {
  interface DemoRecords {
    /** How far each picture of the human check is tilted, by its key. */
    tilts: Map<string, number>
    /** The code that every SMS brings. */
    smsCode: string
  }
}

interface CodeRequest {
  mobile: string
  /** What the member's turning undid. */
  degree?: number
  imageKey?: string
}

/** The picture counts as upright when it is this near, in degrees. */
const tolerance = 12

function sendCode({ records }: Call, { mobile, degree, imageKey = '' }: CodeRequest) {
  if (!isMobile(mobile)) refuse('手机号格式不正确')
  if (Number(records.platform.isOpenImage ?? 1) !== 0) {
    const tilt = records.tilts.get(imageKey)
    records.tilts.delete(imageKey)
    if (tilt === undefined || degree === undefined) refuse('请先完成身份验证', '500')
    const isUpright = Math.abs(((Number(degree) - tilt + 540) % 360) - 180) <= tolerance
    if (!isUpright) refuse('图片没有转正，请再试一次', '500')
  }
}

const isMobile = (mobile: unknown) => /^1[1-9]\d{9}$/.test(String(mobile))

function wechatLogin({ records, header }: Call, { code }: { code: string }) {
  if (!code) refuse('微信授权码无效')
  const known = records.accounts.find(({ wechatCode }) => wechatCode === code)
  return logIn(records, known ?? openAccount(records, { wechatCode: code }, header('memberCode')))
}

export const area: Area = {
  records: () => ({ accounts: seededAccounts(), logins: new Map(), tilts: new Map(), smsCode: '1234' }),
  services: [
    service(
      'mall-portal-api/api/login/loginPwd',
      anyone,
      ({ records }, { mobile, password }: { mobile: string; password: string }) => {
        const account = records.accounts.find(one => one.mobile && one.mobile === mobile)
        if (!account?.password || account.password !== password) refuse('手机号或密码不正确')
        return logIn(records, account)
      },
    ),
    service(
      'mall-portal-api/api/login/loginCode',
      anyone,
      ({ records, header }, { mobile, code }: { mobile: string; code: string }) => {
        if (!isMobile(mobile)) refuse('手机号格式不正确')
        if (code !== records.smsCode) refuse('验证码不正确')
        const known = records.accounts.find(one => one.mobile === mobile)
        return logIn(records, known ?? openAccount(records, { mobile }, header('memberCode')))
      },
    ),
    service('mall-portal-api/api/login/getCode', anyone, sendCode),
    service('mall-site-portal/portal-login/login/getImageCode', anyone, ({ records }) => {
      const imageKey = randomUUID()
      const imageUri = `/media/check/${imageKey}.svg`
      const tilt = randomInt(40, 300)
      records.tilts.set(imageKey, tilt)
      records.files.set(imageUri, { type: 'image/svg+xml', body: drawTilted(tilt) })
      return { imageKey, imageUri }
    }),
    // WeChat's one-time code stands for whoever it was made for.
    service('mall-portal-api/api/login/getAppOauth2', anyone, wechatLogin),
    service('mall-portal-api/api/login/getMaSessionInfo', anyone, wechatLogin),
    service('mall-portal-api/api/login/getMpAccessToken', anyone, wechatLogin),
    service(
      'mall-portal-api/api/login/getMpOauth2Service',
      anyone,
      (_call, { redirectUri }: { redirectUri: string }) => `${redirectUri}?code=${randomUUID()}`,
    ),
    service('mall-portal-api/api/login/getJsapiTicket', anyone, () => ({
      appId: 'demo',
      timestamp: seconds(),
      nonceStr: randomUUID(),
      signature: randomUUID(),
    })),
  ],
}
