import type { loginTreaty } from '@/types/member'
import { type Area, anyone, service } from '../service'
import { pageText } from '../templates/pages'

declare module '../records' {
  interface DemoRecords {
    treaty: loginTreaty
  }
}

const treaty = (): loginTreaty => ({
  isOpenTreaty: 1,
  registerTitle: '《用户协议》',
  registerContent: pageText('user-agreement'),
  privacyTitle: '《隐私协议》',
  privacyContent: pageText('privacy-agreement'),
})

export const area: Area = {
  records: () => ({ treaty: treaty() }),
  services: [service('mall-portal-api/api/login/getTreaty', anyone, ({ records }) => records.treaty)],
}
