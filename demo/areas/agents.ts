import { apply, commissionPage, isIn, rate, sinceOf, standingOf, totals } from '../income/commissions'
import { photo } from '../pictures/photo'
import { type Area, inBase, inDomain, type MemberCall, paged, refuse, service, signedIn } from '../service'
import { customersOf } from './customers'
import { keep } from './customForm'
import { exact } from './ledger'
import { regionsUnder } from './regions'

const region = inBase('plugin/region-dividend/api/')
const store = inBase('api/merchant/')
const captain = inBase('plugin/CustomGroupBuyingLevel/frontend/members/infos/')
const teams = inBase('plugin/group-booking-role/group/mine/')
const dealer = inBase('plugin/dealer/api/dealer/')

const levels = [
  { id: 1, name: '省级代理', agent_type: 1, fee_describe: '免加盟费' },
  { id: 2, name: '市级代理', agent_type: 2, fee_describe: '免加盟费' },
  { id: 3, name: '区县代理', agent_type: 3, fee_describe: '' },
]
const agentDetail = (call: MemberCall) =>
  isIn(call, 'region')
    ? { member: call.member, agent_type: 2, province: '浙江省', city: '杭州市', created_at: sinceOf(call, 'region') }
    : null

function applyWithForm(call: MemberCall, { form_data }: { form_data: string }) {
  apply(call, 'store')
  return keep(call, 'apply', form_data)
}

const shops = ['周记暖食铺', '青禾花店', '山野书店', '小满咖啡']
const now = () => Math.floor(Date.now() / 1000)

/** A captain's rewards: the levels' ratio of the sum, then so much of it as money and as points. */
const rewards = ({ records }: MemberCall) =>
  records.goods.slice(20, 47).map((goods, index) => {
    const buy_num = 1 + (index % 3)
    const pay_amount = exact(Number(goods.salePrice) * buy_num)
    const base = pay_amount * 0.5
    return {
      order_no: `2026${String(7300000 + index * 17).padStart(10, '0')}`,
      created_at: now() - index * 50000,
      album_url: goods.albumUrl,
      product_name: goods.productName,
      buy_num,
      pay_amount,
      calculation_amount: pay_amount,
      level_ratio: 50,
      balance_ratio: 8,
      balance_amount: exact(base * 0.08),
      asset_name: '积分',
      asset_ratio: 20,
      asset_amount: exact(base * 0.2),
    }
  })

const isCaptain = ({ member }: MemberCall) => member.memberCode === 'M10001'
const awardTypes = ['直接奖', '间推奖', '间接助力奖', '管理奖', '进单奖', '感恩奖', '股东分红', '销售提成']
const awards = (type: number) =>
  Array.from({ length: Math.max(0, 12 - type) }, (_, index) => ({
    id: type * 100 + index,
    award_type: type,
    achievement: 20 + ((type * 37 + index * 13) % 90),
    integral_name: '积分',
    status: index ? 2 : 1,
    send_time: now() - index * 86400 * 3,
  }))

export const area: Area = {
  services: [
    ...inDomain('REGION_DIVIDEND_DOMAIN', [
      region('agent/detail', agentDetail),
      // The application's page asks with a slash before the path.
      service('/plugin/region-dividend/api/agent/detail', signedIn, agentDetail),
      region('agent/commission', call => totals(call, 2)),
      region('o2o-store/list', () => shops.map((name, index) => ({ id: 501 + index, name }))),
      region('income/status', () =>
        ['预计收益', '待结算收益', '已结算收益', '失效收益'].map((label, index) => ({ label, status: index + 1 })),
      ),
      region('income/page', (call, { income_status }: { income_status: number | '' }) =>
        commissionPage(call, 2, Number(income_status) || 1, ({ line, income_status: state, bonus_amount }) => ({
          order_item_detail: line,
          agent_type: 2,
          handing_fee_record:
            state === 3 ? { handing_fee: 0.5, actual_amount: exact(Number(bonus_amount) - 0.5) } : null,
        })),
      ),
      region('apply/detail', call => {
        const { state } = standingOf(call, 'region')
        return state === 'none' ? null : { status: state === 'review' ? 0 : 1, can_apply: false }
      }),
      region('apply/level/list', () => levels.map(({ id, name }) => ({ id, name }))),
      region('apply/standard', () => true),
      region('apply/level/detail', (_call, { level_id }: { level_id: number | string }) => ({
        ...(levels.find(({ id }) => String(id) === String(level_id)) ?? refuse('代理等级不存在')),
        decorate_id: 'apply',
      })),
      region('apply/address/linkage', (_call, { parent_id }: { parent_id: number | string }) =>
        regionsUnder(parent_id).map(({ id, areaName }) => ({ code: id, name: areaName })),
      ),
      region('apply', call => apply(call, 'region')),
    ]),

    ...inDomain('STORE_MAIN_DOMAIN', [
      store('config', () => ({
        information_status: 1,
        form_id: 'apply',
        merchant_condition: 1,
        default_bg: '',
        agreement_show: 1,
        agreement: '邀请门店入驻，即可长期获得门店订单的招商佣金。',
        share_bg: photo('shop', 'lemon'),
      })),
      store('info', call => {
        const { state } = standingOf(call, 'store')
        return {
          audit_status: { none: -1, review: 0, approved: 1 }[state],
          become: 0,
          remark: '',
          member_info: call.member,
          bonus_rate: rate,
          audit_time: sinceOf(call, 'store'),
        }
      }),
      store('add', applyWithForm),
      store('save', applyWithForm),
      service('/api/merchant/commission', signedIn, call => totals(call, 4)),
      store('commissionDetail', (call, { income_status }: { income_status: number }) =>
        commissionPage(call, 4, income_status, ({ line }) => ({
          bonus_rate: rate,
          orders_list: [
            {
              album_url: line.albumUrl,
              goods_name: line.productName,
              buy_num: line.buyNum,
              pay_amount: line.activityPrice,
              sale_price: line.salePrice,
              promotion_amount: line.costPrice,
            },
          ],
        })),
      ),
      store('static', () => ({ pass: 3, pend: 1 })),
      store('storeList', (call, { search = '' }: { search?: string }) => {
        const rows = shops.map((name, index) => ({
          bg_img: photo('shop', index % 2 ? 'mint' : 'lemon', 'face'),
          name,
          manage: ['周掌柜', '青青', '阿山', '小满'][index],
          mobile: `1380000000${index + 1}`,
          province: '浙江省',
          city: '杭州市',
          district: '西湖区',
          address: `文三路 ${index * 20 + 8} 号`,
          status: index === 3 ? 0 : 1,
        }))
        return paged(
          rows.filter(({ mobile }) => mobile.includes(search)),
          call,
        )
      }),
    ]),

    ...inDomain('CUSTOM_GROUP_BUYING_LEVEL_DOMAIN', [
      captain('memberInfo', call => {
        if (!isCaptain(call)) refuse('您还不是团长')
        const { icon, nickName, memberCode } = call.member
        return {
          icon,
          nickname: nickName,
          member_code: memberCode,
          level_name: '社区团长',
          become_at: now() - 86400 * 60,
          sum_balance_amount: exact(rewards(call).reduce((sum, one) => sum + one.balance_amount, 0)),
        }
      }),
      captain('commissionList', call => paged(rewards(call), call)),
    ]),

    ...inDomain('GROUP_BOOKING_ROLE_DOMAIN', [
      teams('index', () => ({
        success_count: 6,
        failure_count: 2,
        invite_award: 18.8,
        total_win_award: 52,
        success_award: 9.9,
      })),
      teams('team-list', call =>
        paged(
          Array.from({ length: 26 }, (_, index) => ({
            id: index + 1,
            active: { title: call.records.goods[index * 3]?.productName },
            level: { member_number: 3 + (index % 3) },
            created_at: new Date(Date.now() - index * 8e7).toLocaleString('sv-SE'),
            status_message: ['拼团中', '拼中', '未拼中'][index % 3],
          })),
          call,
        ),
      ),
      teams('team-member-list', (call, { id }: { id: number }) =>
        [call.member, ...customersOf(call, 1).slice(Number(id), Number(id) + 2)].map((member, index) => ({
          member,
          status_message: index ? '已参团' : '已开团',
          is_leader: index ? 0 : 1,
        })),
      ),
      teams('direct', call => {
        const all = customersOf(call, 1)
        return [all.slice(0, 12), all.slice(12, 17), []].map((list, index) => ({
          level_name: ['普通会员', '黄金会员', '铂金会员'][index],
          count: list.length,
          list,
        }))
      }),
    ]),

    ...inDomain('DEALER_DOMAIN', [
      dealer('index', (_call, { strTime, endTime }: { strTime: number; endTime: number }) => {
        const days = Math.round((endTime - strTime) / 86400) + 1
        return { achievement: days * 1280.5, achievementRecommend: 18620.4 }
      }),
      dealer('award', () =>
        awardTypes.map((award_type_name, index) => ({
          award_type: index + 1,
          award_type_name,
          award_money: awards(index + 1).reduce((sum, one) => sum + one.achievement, 0),
        })),
      ),
      dealer('manage', () => ({ nowStar: 2, ratio: 5, diffAchievement: 8000, diffRecommendNum: 3 })),
      dealer('record', (call, { award_type }: { award_type: number }) => paged(awards(Number(award_type)), call)),
      dealer('list', call =>
        customersOf(call, 1)
          .slice(0, 9)
          .map((info, index) => ({
            info,
            level: { name: index % 3 ? '二级经销商' : '一级经销商' },
            achievement: 12000 - index * 760,
          })),
      ),
    ]),
  ],
}
