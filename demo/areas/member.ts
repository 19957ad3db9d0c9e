import { randomUUID } from 'node:crypto'
import { toDataURL } from 'qrcode'
import { recommend } from '../accounts'
import { pageAddress } from '../addresses'
import { type Area, anyone, refuse, service, signedIn } from '../service'

declare module '../records' {
  interface DemoRecords {
    /** Shared pages with their queries, by scene id. */
    scenes: Map<string, string>
    /** What the app reported of opened pages. */
    pageViews: unknown[]
  }
}

export const area: Area = {
  records: () => ({ scenes: new Map(), pageViews: [] }),
  services: [
    service('mall-portal-api/api/member/info/verifyToken', signedIn, () => true),
    service('mall-portal-api/api/member/info/getMemberItem', signedIn, ({ member }) => member),
    service('mall-portal-api/api/member/info/establish', signedIn, ({ account, member, records, header }) => {
      recommend(records, account, header('memberCode'))
      if (account.recommenderCode) member.isOpenInvite = 0
    }),
    ...['maAuth', 'mpAuth', 'appAuth'].map(name =>
      service(
        `mall-portal-api/api/member/info/${name}`,
        signedIn,
        ({ account, member }, { code }: { code?: string }) => {
          account.wechatCode = code || refuse('微信授权码无效')
          member.isBindWechat = 0
        },
      ),
    ),
    service('mall-portal-api/api/member/info/cancelAccount', signedIn, ({ account, member, records }) => {
      records.accounts.splice(records.accounts.indexOf(account), 1)
      for (const [token, memberCode] of records.logins) {
        if (memberCode === member.memberCode) records.logins.delete(token)
      }
    }),

    service(
      'mall-portal-api/api/member/info/generateCode',
      signedIn,
      ({ records }, { qrcodeScene }: { qrcodeScene: string }) => {
        const id = randomUUID().slice(0, 8)
        records.scenes.set(id, qrcodeScene)
        return { id }
      },
    ),
    service('mall-portal-api/api/login/getQrCode', anyone, ({ records }, { id }: { id: string }) => ({
      qrcodeScene: records.scenes.get(id) ?? refuse('二维码已失效'),
    })),
    // There is no mini-program behind the demo: its code leads to the same page on the web.
    service('mall-portal-api/api/member/info/getUnlimited', signedIn, ({ origin }, { scene }: { scene: string }) =>
      toDataURL(pageAddress(origin, `pages/index/index?scene=${scene}`), { width: 500, margin: 1 }),
    ),
    service('mall-portal-api/api/login/maShopScene', anyone, () => ({ isWxShopOrder: 0 })),
    service('mall-portal-api/api/lbs/sensors', anyone, ({ records }, view) => {
      records.pageViews.push(view)
    }),
  ],
}
