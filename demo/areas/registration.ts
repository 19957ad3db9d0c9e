import { openAccount } from '../accounts'
import type { DemoRecords } from '../records'
import { type Area, anyone, refuse, service, signedIn } from '../service'

interface Credentials {
  mobile: string
  /** From the SMS. */
  code: string
  password: string
}

const findMember = ({ accounts }: DemoRecords, memberCode: string) =>
  accounts.find(({ member }) => member.memberCode === memberCode)

function checkPassword(password: unknown) {
  if (!/^\S{6,11}$/.test(String(password ?? ''))) refuse('密码为6至11位')
}

function check({ smsCode }: DemoRecords, { mobile, code, password }: Credentials) {
  if (!/^1[1-9]\d{9}$/.test(mobile)) refuse('手机号格式不正确')
  if (code !== smsCode) refuse('验证码不正确')
  checkPassword(password)
}

export const area: Area = {
  services: [
    service(
      'mall-portal-api/api/login/verifyMemberCode',
      anyone,
      ({ records }, { memberCode }: { memberCode: string }) => Boolean(findMember(records, memberCode)),
    ),
    service('mall-portal-api/api/login/register', anyone, ({ records, header }, given: Credentials) => {
      check(records, given)
      const { mobile, password } = given
      if (records.accounts.some(one => one.mobile === mobile)) refuse('该手机号已注册，请直接登录')
      openAccount(records, { mobile, password }, header('memberCode'))
    }),
    service('mall-portal-api/api/login/forgetPwd', anyone, ({ records }, given: Credentials) => {
      check(records, given)
      const account = records.accounts.find(one => one.mobile === given.mobile) ?? refuse('该手机号尚未注册')
      account.password = given.password
    }),
    service(
      'mall-portal-api/api/member/info/updatePassword',
      signedIn,
      ({ account }, { password, newPassword }: { password: string; newPassword: string }) => {
        if (account.password !== password) refuse('原密码不正确')
        checkPassword(newPassword)
        account.password = newPassword
      },
    ),
    // Customers of stores may have come without a password.
    service(
      'mall-portal-api/api/member/center/setPassword',
      signedIn,
      ({ account }, { newPassword }: { newPassword: string }) => {
        checkPassword(newPassword)
        account.password = newPassword
      },
    ),
  ],
}
