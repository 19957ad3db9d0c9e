import { useSubmit } from '@/libs/mixins/submit'
import { isOn, textOf } from '@/libs/utils/values'
import type { AppPath } from '@/types/link'
import type { memberBank } from '@/types/wallet'

interface CardBook {
  service(action: string): string
  /** Names the banks that may keep a card. */
  setting: string
  /** What the service that deletes a card takes. */
  deleted(id: number | string): object
  /** It keeps the branch too. */
  hasBranch: boolean
  list: AppPath
  edit: AppPath
}

/** Where the bank cards of a member and of a store are kept, each with their pages. */
export const memberCards: CardBook = {
  service: action => `mall-portal-api/api/member/banks/${action}`,
  setting: 'mall-portal-api/api/member/info/getMemberMoneySetting',
  deleted: id => ({ ids: [id] }),
  hasBranch: true,
  list: '/packAssets/bankCardList/index',
  edit: '/packAssets/bankCardEdit/index',
}
export const storeCards: CardBook = {
  service: action => `mall-portal-api/api/store/banks/${action}`,
  setting: 'mall-portal-api/api/store/banks/getStoreSetting',
  deleted: id => ({ id }),
  hasBranch: false,
  list: '/store-manage/bank/home/index',
  edit: '/store-manage/bank/edit/index',
}

/** What is done to a bank card. */
export function useBankCards({ service, deleted } = memberCards) {
  const { isBusy, submit } = useSubmit()

  return {
    isBusy,
    submit,
    service,
    /** `leaveAfter`: the page shows this card alone. */
    remove: (id: number | string, { leaveAfter, removed }: { leaveAfter?: number; removed?(): unknown } = {}) =>
      submit({
        lost: 'repeat',
        question: '确认删除该银行卡么？',
        request: { url: service('delete'), data: deleted(id) },
        success: { title: '删除成功', mask: true },
        renew: removed,
        leaveAfter,
      }),
  }
}

/** The bank with the card's last digits. */
export const cardLabel = ({ bankName, bankCard }: { bankName?: string; bankCard?: string }) =>
  `${textOf(bankName)}(${textOf(bankCard).slice(-4)})`

export const cardBadges = ({ isDefault, isHj, isKf }: memberBank) => [
  ...(isOn(isDefault) ? ['默认'] : []),
  ...(isOn(isHj) ? ['汇聚认证'] : []),
  ...(isOn(isKf) ? ['快付认证'] : []),
]
