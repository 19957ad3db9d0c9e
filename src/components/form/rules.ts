import type { validationRule } from '@/libs/utils/validation'

/** What several forms ask of the same fields. */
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
