import {
  admitEarlier,
  apply,
  commissionPage,
  earnEarlier,
  rate,
  sinceOf,
  standingOf,
  totals,
} from '../income/commissions'
import { photo } from '../pictures/photo'
import { type Area, inBase, inDomain, type MemberCall, paged, service, signedIn } from '../service'
import { keep } from './customForm'
import { keeperOf } from './localStore'

const investment = inBase('api/merchant/')

function applyWithForm(call: MemberCall, { form_data }: { form_data: string }) {
  apply(call, 'o2o-store')
  return keep(call, 'apply', form_data)
}

/** The local stores that the member brought in, and one that the platform still looks at. */
function broughtIn({ records, member }: MemberCall) {
  if (member.memberCode !== 'M10001') return []
  const place = { province: '浙江省', city: '杭州市', district: '拱墅区' }
  const managers = [keeperOf(records, records.localStores[0]), '小满', '阿山']
  const asked = {
    name: '山野书店',
    logo_img: photo('books', 'mint', 'face'),
    mobile: '13800570612',
    address: '湖墅南路 68 号',
  }
  return [...records.localStores.slice(0, 3), asked].map(({ name, logo_img, mobile, address }, index) => ({
    ...place,
    bg_img: logo_img,
    name,
    manage: managers[index] ?? '青青',
    mobile,
    address,
    status: index < 3 ? 1 : 0,
  }))
}

export const area: Area = {
  ways: [{ on: 'mine', title: '门店招商', picture: 'megaphone', path: '/packIncome/storeInvestment/index' }],
  seed(records) {
    admitEarlier(records, 'o2o-store')
    earnEarlier(records, 'o2o-store', { counts: [3, 7, 21, 2] })
  },
  services: inDomain('STORE_MAIN_DOMAIN', [
    investment('config', () => ({
      information_status: 1,
      form_id: 'apply',
      merchant_condition: 1,
      default_bg: '',
      agreement_show: 1,
      agreement: '邀请门店入驻，即可长期获得门店订单的招商佣金。',
      share_bg: photo('shop', 'lemon'),
    })),
    investment('info', call => {
      const { state } = standingOf(call, 'o2o-store')
      return {
        audit_status: { none: -1, review: 0, approved: 1 }[state],
        become: 0,
        remark: '',
        member_info: call.member,
        bonus_rate: rate,
        audit_time: sinceOf(call, 'o2o-store'),
      }
    }),
    investment('add', applyWithForm),
    investment('save', applyWithForm),
    service('/api/merchant/commission', signedIn, call => totals(call, 'o2o-store')),
    investment('commissionDetail', (call, { income_status }: { income_status: number }) =>
      commissionPage(call, 'o2o-store', income_status, ({ line }) => ({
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
    investment('static', call => {
      const all = broughtIn(call)
      const pass = all.filter(({ status }) => status).length
      return { pass, pend: all.length - pass }
    }),
    investment('storeList', (call, { search = '' }: { search?: string }) =>
      paged(
        broughtIn(call).filter(({ mobile }) => mobile.includes(search)),
        call,
      ),
    ),
  ]),
}
