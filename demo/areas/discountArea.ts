import { cardOf } from '../catalogue'
import { shelf } from '../catalogue/shelves'
import { banner } from '../pictures/banner'
import { type Area, inBase, inDomain, type MemberCall, paged, refuse } from '../service'
import { type Search, search } from './goodsList'

interface Grant {
  member_mobile: string
  able_buy_num: number
  /** The last moment, in ms. */
  until: number
}

interface Demand {
  memberCode: string
  opinion: string
  demand: string
  annex: string
}

declare module '../records' {
  interface DemoRecords {
    /** Who may buy in the area, and how often. */
    areaGrants: Grant[]
    demands: Demand[]
  }
}

const mine = inBase('plugin/discount-area/api/mine/')

/** Members of the first level let nobody in. */
function checkAuth({ member }: MemberCall) {
  if (member.memberLevelId === 1) refuse('您没有配置权限', '500')
}

export const area: Area = {
  records: () => ({ areaGrants: [], demands: [] }),
  ways: [
    {
      on: 'buy',
      title: '折扣专区',
      describe: '限时折扣',
      picture: 'label',
      path: '/plugins/discount-area/activity-area/index',
    },
    { on: 'work', title: '权限配置', picture: 'shield', path: '/plugins/discount-area/permission-configuration/index' },
  ],
  services: inDomain('DISCOUNT_AREA_DOMAIN', [
    mine('goods', (call, wanted: Search) => ({
      ...paged(
        search(shelf(call.records, 'discountArea'), wanted).map(goods => ({
          product: { ...cardOf(goods), id: goods.productId, name: goods.productName },
        })),
        call,
      ),
      activity_pic: banner('outfit'),
    })),
    mine('checkAuth', checkAuth),
    mine('addmember', (call, { member_mobile, able_buy_num, day_num }: { day_num: number } & Omit<Grant, 'until'>) => {
      checkAuth(call)
      if (!call.records.accounts.some(({ mobile }) => mobile === member_mobile)) refuse('该手机号还不是会员')
      call.records.areaGrants.push({ member_mobile, able_buy_num, until: Date.now() + day_num * 864e5 })
    }),
    mine('explain', () => ({
      opinion: '商品、物流、服务，哪里让您不满意都可以说，我们每条都会看。',
      demand: '想买却没找到的商品、想要的规格，都可以告诉我们。',
      annex: '最多 8 张图片和 1 段视频，能帮我们更快弄清情况。',
    })),
    mine('feedback', ({ member, records }, { opinion, demand, annex }: Omit<Demand, 'memberCode'>) => {
      records.demands.push({ memberCode: member.memberCode, opinion, demand, annex })
    }),
  ]),
}
