import { commissionPage, earnEarlier, totals } from '../income/commissions'
import { type Area, inBase, inDomain, refuse } from '../service'

const code = 'doctor-store'
const doctor = inBase('plugin/doctor-store/frontend/doctor/')

export const area: Area = {
  earns: code,
  seed: records => earnEarlier(records, code, { counts: [3, 5, 14], ratio: 6 }),
  services: inDomain('DOCTOR_STORE_DOMAIN', [
    doctor('memberInfo', ({ member }) => (member.memberCode === 'M10001' ? member : refuse('您还不是医师'))),
    doctor('commission', call => totals(call, code)),
    doctor('commissionDetail', (call, { type }: { type: number }) =>
      commissionPage(call, code, type, ({ line }) => ({
        order_item_detail: { orderItemList: line },
        calculate_type: 1,
      })),
    ),
  ]),
}
