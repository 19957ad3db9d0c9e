import { seconds } from '../clock'
import { admitEarlier, apply, commissionPage, earnEarlier, isIn, standingOf, totals } from '../income/commissions'
import { type Area, inBase, inDomain } from '../service'

const merchant = inBase('plugin/merchant/frontend/')

export const area: Area = {
  ways: [{ on: 'mine', title: '招商', picture: 'briefcase', path: '/packIncome/merchant/index' }],
  seed(records) {
    admitEarlier(records, 'merchant')
    earnEarlier(records, 'merchant', { counts: [4, 8, 21, 2], ratio: 3 })
  },
  services: inDomain('MERCHANT_DOMAIN', [
    merchant('MerchantIncomeRecords/getMember', call => {
      if (!isIn(call, 'merchant')) return null
      const { estimate, waitSettle, settle, failSettle } = totals(call, 'merchant')
      return {
        member: call.member,
        apply_at: seconds(standingOf(call, 'merchant').since),
        estimate_count: estimate,
        wait_count: waitSettle,
        settlement_count: settle,
        failure_count: failSettle,
      }
    }),
    merchant('MerchantIncomeRecords/getRecordsList', (call, { income_status }: { income_status: number }) =>
      commissionPage(call, 'merchant', income_status, ({ line, createdTime }) => ({
        order_item_detail: [line],
        created_at: createdTime,
      })),
    ),
    merchant('MerchantsApply/getState', call => {
      const { state } = standingOf(call, 'merchant')
      return {
        state: { none: 1, review: 2, approved: 3 }[state],
        config: { condition_type: '1', level_name: '', goods_ids: [], apply_form_id: 'apply', apply_form_image: '' },
      }
    }),
    merchant('MerchantsApply/sumbitFormId', call => apply(call, 'merchant')),
  ]),
}
