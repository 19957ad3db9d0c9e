import { events } from '@/libs/events'
import { useSubmit } from '@/libs/mixins/submit'
import { isOn } from '@/libs/utils/values'
import type { memberBank } from '@/types/wallet'

const service = (action: string) => `mall-portal-api/api/member/banks/${action}`

/** What a member does to a bank card. Whoever shows cards elsewhere hears of it. */
export function useBankCards() {
  const { isBusy, submit } = useSubmit()
  const tell = () => events.emit('updatePayHuijuBankList')

  return {
    isBusy,
    submit,
    service,
    tell,
    /** `leaveAfter`: the page shows this card alone. */
    remove: (id: number | string, { leaveAfter, removed }: { leaveAfter?: number; removed?(): unknown } = {}) =>
      submit({
        question: '确认删除该银行卡么？',
        request: { url: service('delete'), data: { ids: [id] } },
        success: { title: '删除成功', mask: true },
        done() {
          tell()
          return removed?.()
        },
        leaveAfter,
      }),
  }
}

/** The bank with the card's last digits. */
export const cardLabel = ({ bankName, bankCard }: { bankName?: string; bankCard?: string }) =>
  `${bankName ?? ''}(${String(bankCard ?? '').slice(-4)})`

export const cardBadges = ({ isDefault, isHj, isKf }: memberBank) => [
  ...(isOn(isDefault) ? ['默认'] : []),
  ...(isOn(isHj) ? ['汇聚认证'] : []),
  ...(isOn(isKf) ? ['快付认证'] : []),
]
