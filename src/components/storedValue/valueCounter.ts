import { storeService } from '@/components/store/services'
import { usePageStoreBase } from '@/libs/mixins/pageStoreBase'
import { useRecord } from '@/libs/mixins/record'
import { type Submission, useSubmit } from '@/libs/mixins/submit'
import { isNumber_xx } from '@/libs/utils'
import { countNumber_sub } from '@/libs/utils/decimal'
import { isSum } from '@/libs/utils/sumText'
import type { Entry } from '@/libs/utils/values'
import { currentPage } from '@/runtime/page'
import type { storeMemberMoney } from '@/types/storedValue'

/** What a counter does with stored value, by the words of its pages. */
export const valueActions = { recharge: '充值', consume: '扣款', 'recharge-refund': '退款' } as const
export type ValueAction = keyof typeof valueActions

export const valueLog = ({ storeMemberId: id }: storeMemberMoney) =>
  ({ path: '/store-market/recharge/balance-log/index', query: { id } }) as const

/** A counter's page for one customer, whom the search or another page has named. */
export function useValueCounter(action: ValueAction, title: string, loadMore?: () => unknown) {
  const { query } = currentPage()
  const customer = useRecord<storeMemberMoney>(() =>
    storeService('member-money/getMemberMoney', { mobile: query.mobile }),
  )
  const { isBusy, submit } = useSubmit()
  usePageStoreBase({
    pageNavigatorTitle: title,
    async _onBeforeMount() {
      await customer.load()
      await loadMore?.()
    },
  })

  return {
    customer,
    isBusy,
    /** `service` is under `store/member-money/`; `read` answers its body besides the customer. */
    change({ service, read, ...given }: Change) {
      const { value } = customer
      return submit({
        ...given,
        request: async () =>
          storeService(`member-money/${service}`, { ...read(), storeMemberId: value?.storeMemberId }),
        renew: customer.load,
        lost: { what: valueActions[action], records: value && valueLog(value), about: value?.storeMemberId },
        success: { title: `${valueActions[action]}成功`, mask: true },
      })
    },
  }
}

interface Change extends Omit<Submission<unknown>, 'request' | 'success' | 'lost'> {
  service: string
  read(): object
}

/** What stays of a sum, to the cent. Nothing as long as one of both is unknown. */
export const restAfter = (sum: Entry, typed: string) =>
  isSum(sum) && isSum(typed || 0) ? countNumber_sub(sum, typed || 0) : undefined

/** At least 0, and to the cent: 1.10 and 1.100 are the same. */
export const isPrice = (typed: string) => isNumber_xx(String(Number(typed)))
