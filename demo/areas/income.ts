import type { incomeSums } from '@/types/income'
import {
  apply,
  bookEarlier,
  type Commission,
  commissionPage,
  commissions,
  isIn,
  type Programme,
  rate,
  reward,
  sinceOf,
  standingOf,
  totals,
} from '../income/commissions'
import { type Area, inBase, inDomain, service, signedIn } from '../service'
import { customersOf } from './customers'
import { held, type Ledger } from './ledger'

const distribution = inBase('plugin/distribution/frontend/')
const team = inBase('plugin/team-dividend/front/')
const merchant = inBase('plugin/merchant/frontend/')

const wrapped = ({ line }: Commission) => ({ order_item_detail: { orderItemList: line } })

export const area: Area = {
  records(others) {
    bookEarlier(others)
    return {
      standings: Object.fromEntries(
        ['distribution', 'team-dividend', 'merchant', 'region', 'store'].map(programme => [
          `M10001/${programme}`,
          { state: 'approved' as const, since: Date.now() - 90 * 864e5 },
        ]),
      ),
      rewarded: new Set(),
    }
  },
  services: [
    service('mall-portal-api/api/member/info/getMemberIncome', signedIn, call => {
      reward(call)
      const { icon, nickName, memberCode } = call.member
      const sums = (amount: (ledger: Ledger) => number): incomeSums => ({
        freezeIncome: amount('freezeIncome'),
        usableIncome: amount('usableIncome'),
        withdrawIncome: amount('withdrawIncome'),
      })
      const earned = (programme: Programme): incomeSums => {
        const { estimate, waitSettle, settle } = totals(call, programme)
        return { freezeIncome: estimate, usableIncome: waitSettle, withdrawIncome: settle }
      }
      const none = sums(() => 0)
      const memberIncomeLst = [
        { appCode: 'distribution', appName: '分销', ...earned(0) },
        { appCode: 'team-dividend', appName: '团队分红', ...earned(1) },
        { appCode: 'region-dividend', appName: '区域分红', ...earned(2) },
        { appCode: 'custom_group_buying_level', appName: '社群团购', ...none },
        { appCode: 'group-booking-role', appName: '角色拼团', ...none },
        { appCode: 'dealer', appName: '经销商', ...none },
      ].map((app, index) => ({ appId: index + 1, ...app }))
      const all = sums(ledger => held(call.records, memberCode, ledger))
      return { icon, nickName, memberCode, memberIncomeRes: { ...all, memberIncomeLst } }
    }),

    ...inDomain('DISTRIBUTION_DOMAIN', [
      distribution('distributor/isQualify', call => (isIn(call, 'distribution') ? 1 : 0)),
      distribution('member/memberInfo', call => ({
        member: call.member,
        distributor: { level_name: '黄金分销商', created_at: sinceOf(call, 'distribution') },
      })),
      distribution('member/commission', call => totals(call, 0)),
      distribution('member/commissionDetail', (call, { income_status }: { income_status: number }) =>
        commissionPage(call, 0, income_status, wrapped),
      ),
      distribution('distributor/info', call => ({
        become: 1,
        status: standingOf(call, 'distribution').state === 'review' ? 0 : -2,
        check_text: '填写申请资料，审核通过后即可成为分销商',
        decoration_id: 'apply',
        background_img: '',
        commission_privilege: '好友下单，您得佣金；佣金随时可查，按月结算。',
        commission_privilege_switch: 1,
        become_goods: [],
      })),
      distribution('distributor/register', call => apply(call, 'distribution')),
    ]),

    ...inDomain('TEAM_DIVIDNED_DOMAIN', [
      team('member/audit', () => ({ status: 0, text: '' })),
      team('member/memberInfo', call => ({
        member: call.member,
        dealer: isIn(call, 'team-dividend')
          ? { level: { name: '高级团长' }, created_at: sinceOf(call, 'team-dividend') }
          : null,
      })),
      team('member/commission', call => totals(call, 1)),
      team('member/commissionDetail', (call, { common_type }: { common_type: number }) =>
        commissionPage(call, 1, common_type, row => ({ ...wrapped(row), calculate_ratio: rate / 100 })),
      ),
      team('member/stat', call => ({
        team_trade_amount: customersOf(call, 1).reduce((sum, one) => sum + Number(one.totalAmount), 0),
      })),
      team('member/vrqinfo', call => ({
        commission: held(call.records, call.member.memberCode, 'freezeIncome'),
        team: held(call.records, call.member.memberCode, 'usableIncome'),
        order: commissions(call, 1, 2).map(({ order_no, line }, index) => ({
          order_sn: order_no,
          uid: 30100 + index * 13,
          has_many_order_goods: [{ title: line.productName }],
          created_at: Math.floor(Date.now() / 1000) - index * 90000,
          price: line.activityPrice,
        })),
      })),
      team('apply/process', call => {
        const { state } = standingOf(call, 'team-dividend')
        return state === 'none' ? null : { status: state === 'review' ? 1 : 2 }
      }),
      team('apply/canSubmitFrom', () => ({
        satisfy: 1,
        conditionId: 0,
        conditionName: '无门槛',
        conditionResidue: '',
        apply_set: {
          apply_set_top_image: '',
          decoration_id: 'apply',
          accord_apply: 1,
          apply_set_apply_button_text: '',
        },
      })),
      team('apply/submitNotify', call => apply(call, 'team-dividend')),
    ]),

    ...inDomain('MERCHANT_DOMAIN', [
      merchant('MerchantIncomeRecords/getMember', call => {
        if (!isIn(call, 'merchant')) return null
        const { estimate, waitSettle, settle, failSettle } = totals(call, 3)
        return {
          member: call.member,
          apply_at: Math.floor(Date.now() / 1000) - 90 * 86400,
          estimate_count: estimate,
          wait_count: waitSettle,
          settlement_count: settle,
          failure_count: failSettle,
        }
      }),
      merchant('MerchantIncomeRecords/getRecordsList', (call, { income_status }: { income_status: number }) =>
        commissionPage(call, 3, income_status, ({ line }) => ({
          order_item_detail: [line],
          created_at: Math.floor(Date.now() / 1000) - income_status * 250000,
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
  ],
}
