import { $vFN } from '@/libs/facade'
import { removeImageBase64Header } from '@/libs/utils'
import type { validationRule } from '@/libs/utils/validation'

/** Whoever has been identified before can't become somebody else here. */
export function knownIdentity() {
  const { realName, cardNo } = $vFN.Tools.getUserInfo() ?? {}
  return realName && cardNo ? { realName, cardNo } : undefined
}

export const nameRule: validationRule<{ realName: string }> = {
  name: 'realName',
  rule: ['required', 'isChinese', 'minLength:2', 'maxLength:20'],
  msg: ['请输入姓名', '姓名必须全部为中文', '姓名必须2个或以上字符', '姓名不能超过20个字符'],
}
export const cardRule: validationRule<{ cardNo: string }> = {
  name: 'cardNo',
  rule: ['required', 'isIdCard'],
  msg: ['请输入身份证号码', '请输入正确的身份证号码'],
}
export const mobileRule: validationRule<{ mobile: string }> = {
  name: 'mobile',
  rule: ['required', 'isMobile'],
  msg: ['请输入手机号', '请输入正确的手机号'],
}
export const cardPhotoRules: validationRule<{ cardFrontUrl: string[]; cardBackUrl: string[] }>[] = [
  { name: 'cardFrontUrl', rule: ['required'], msg: ['请上传 身份证正面照'] },
  { name: 'cardBackUrl', rule: ['required'], msg: ['请上传 身份证背面照'] },
]

/** The content of an uploaded picture, as the employment service takes it. Nothing when it can't be had. */
export async function pictureContent([url = '']: string[]) {
  const picture = await $vFN.Tools.fileDownloadImageOnline(url)
  return picture && removeImageBase64Header(picture)
}

/** For a request that can't go out: a picture's content is missing. */
export const unread = { _ok: false, _failType: 'SystemError' } as const
