import { isPhone } from '@/libs/utils'

interface AccountField {
  icon: string
  placeholder: string
  maxLength: number
  isValid(text: string): boolean
  /** What the member reads when it isn't. */
  fault: string
}

/** What a member types to log in, to register and to change a password. */
export const accountFields = {
  mobile: {
    icon: 'icon-phone',
    placeholder: '请输入手机号',
    maxLength: 11,
    isValid: isPhone,
    fault: '手机号格式不正确',
  },
  code: {
    icon: 'icon-mail',
    placeholder: '请输入验证码',
    maxLength: 4,
    isValid: text => text.length >= 4,
    fault: '验证码不合法',
  },
  password: {
    icon: 'icon-lock',
    placeholder: '请输入密码',
    maxLength: 11,
    isValid: text => text.length >= 6,
    fault: '密码至少6位',
  },
  /** The member code of whoever recruited the newcomer. */
  invite: {
    icon: 'icon-friendadd',
    placeholder: '请输入邀请码',
    maxLength: 11,
    isValid: text => text !== '',
    fault: '请输入邀请码',
  },
} satisfies Record<string, AccountField>

export type AccountFieldKind = keyof typeof accountFields

/** The fault of the first text that isn't valid, in the order given. */
export function accountFault(texts: Partial<Record<AccountFieldKind, string>>): string | undefined {
  const kinds = Object.keys(texts) as AccountFieldKind[]
  const wrong = kinds.find(kind => !accountFields[kind].isValid(texts[kind] ?? ''))
  return wrong && accountFields[wrong].fault
}
