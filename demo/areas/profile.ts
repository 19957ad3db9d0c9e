import { type Area, inDomain, type MemberCall, refuse, service, signedIn } from '../service'

declare module '../records' {
  interface DemoRecords {
    /** How members have set the programmes, by member code. */
    isDealerDiscountShown: Record<string, boolean>
    isConsignedAlone: Record<string, boolean>
  }
}

type Setting = 'isDealerDiscountShown' | 'isConsignedAlone'
const settingOf = ({ records, member }: MemberCall, setting: Setting) => (records[setting][member.memberCode] ? 1 : 0)

const turn = (path: string, setting: Setting) =>
  service(path, signedIn, call => {
    call.records[setting][call.member.memberCode] = !settingOf(call, setting)
  })

interface Identity {
  realName?: string
  cardNo?: string
  cardFrontUrl?: string
  cardBackUrl?: string
}

export const area: Area = {
  records: () => ({ isDealerDiscountShown: {}, isConsignedAlone: {} }),
  services: [
    service('mall-portal-api/api/member/info/updateIcon', signedIn, ({ member }, { icon }: { icon?: string }) => {
      member.icon = icon || refuse('请选择头像')
    }),
    service(
      'mall-portal-api/api/member/info/updateNickName',
      signedIn,
      ({ member }, { nickName }: { nickName?: string }) => {
        member.nickName = nickName?.trim() || refuse('请输入昵称')
      },
    ),
    service('mall-portal-api/api/member/info/verifyIdCard', signedIn, ({ member, records }, given: Identity) => {
      const { realName, cardNo, cardFrontUrl, cardBackUrl } = given
      if (!member.realName) {
        if (!realName || !/^\d{17}[\dX]$/i.test(cardNo ?? '')) refuse('姓名与身份证号码不符')
        const isTaken = records.accounts.some(one => one.member.cardNo === cardNo)
        if (isTaken) refuse('该身份证已认证其他账号')
        Object.assign(member, { realName, cardNo, isCompleteIdCard: 1 })
      }
      if (cardFrontUrl && cardBackUrl) Object.assign(member, { cardFrontUrl, cardBackUrl, isCompleteIdPhoto: 1 })
    }),
    ...inDomain('DEALER_DOMAIN', [
      service('plugin/dealer/api/mine/get-order-show', signedIn, call => ({
        show: 1,
        order_show: settingOf(call, 'isDealerDiscountShown'),
      })),
      turn('plugin/dealer/api/mine/set-order-show', 'isDealerDiscountShown'),
    ]),
    ...inDomain('ROSE_CONVERSION_DOMAIN', [
      service('plugin/rose-conversion/api/mine/status', signedIn, call => ({
        is_show: 1,
        is_auto: settingOf(call, 'isConsignedAlone'),
      })),
      turn('plugin/rose-conversion/api/mine/auto', 'isConsignedAlone'),
    ]),
  ],
}
