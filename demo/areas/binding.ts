/*
 * Ties a mobile number to the signed-in account; all the calls here end in bind, which makes its
 * checks before it writes anything.
 */
import { type Area, type MemberCall, refuse, service, signedIn } from '../service'

interface Binding {
  mobile: string
  code: string
}

/** From now on the member logs in by this mobile. */
function bind({ records, account, member }: MemberCall, { mobile, code }: Binding) {
  // Eleven digits, a 1 and then no 0.
  if (!/^1[1-9]\d{9}$/.test(mobile)) refuse('手机号格式不正确')
  if (code !== records.smsCode) refuse('验证码不正确')
  // The account itself is passed over, so binding the same number again works.
  if (records.accounts.some(one => one !== account && one.mobile === mobile)) refuse('该手机号已绑定其他账号')
  account.mobile = mobile
  // Account and member each hold the number, so both must change together.
  member.mobile = mobile
  member.isBindMobile = 0
}

/** What a phone shell hands over for the member's own number is the number itself here. */
function bindHandedOver(call: MemberCall, { code, encryptedData = '' }: { code?: string; encryptedData?: string }) {
  const phoneNumber = code ?? encryptedData
  bind(call, { mobile: phoneNumber, code: call.records.smsCode })
  return { phoneNumber }
}

export const area: Area = {
  services: [
    service('mall-portal-api/api/member/info/getMaPhoneNumber', signedIn, bindHandedOver),
    service('mall-portal-api/api/member/info/getMaMobile', signedIn, bindHandedOver),
    service('mall-portal-api/api/member/info/updateMobile', signedIn, bind),
    service(
      'mall-portal-api/api/member/info/bindMobile',
      signedIn,
      (call, { password, ...binding }: Binding & { password: string }) => {
        // Turned round so that a missing password is refused too.
        if (!(password?.length >= 6)) refuse('密码至少6位')
        bind(call, binding)
        // Reached only if bind didn't refuse.
        call.account.password = password
      },
    ),
  ],
}
