import { seconds } from '../clock'
import { admitEarlier, awardOf, commissionsOf, earnEarlier, isIn, standingOf } from '../income/commissions'
import { type Area, anyone, inBase, inDomain, paged, refuse, service } from '../service'
import { sumText } from '../sums'

const captain = inBase('plugin/CustomGroupBuyingLevel/frontend/members/infos/')
const code = 'custom_group_buying_level'

const levels = ['社区团长', '金牌团长', '城市合伙人']

/** Percent: what a captain's level counts of a sum, and how much of that comes as money and as points. */
const ratios = { level: 50, balance: 8, asset: 20 }

export const area: Area = {
  earns: code,
  ways: [
    {
      on: 'buy',
      title: '社群团购',
      describe: '团长带你买',
      picture: 'people',
      path: '/packSub/groupBuyingLevel/index',
    },
  ],
  seed(records) {
    admitEarlier(records, code)
    earnEarlier(records, code, { counts: [0, 0, 27], ratio: (ratios.level * ratios.balance) / 100 })
  },
  services: inDomain('CUSTOM_GROUP_BUYING_LEVEL_DOMAIN', [
    captain('memberInfo', call => {
      if (!isIn(call, code)) refuse('您还不是团长')
      const { icon, nickName, memberCode } = call.member
      return {
        icon,
        nickname: nickName,
        member_code: memberCode,
        level_name: levels[0],
        become_at: seconds(standingOf(call, code).since),
        sum_balance_amount: awardOf(commissionsOf(call, code)),
      }
    }),
    captain('commissionList', call =>
      paged(
        commissionsOf(call, code).map(({ orderNo, createdTime, line, base, award }) => ({
          order_no: orderNo,
          created_at: createdTime,
          album_url: line.albumUrl,
          product_name: line.productName,
          buy_num: line.buyNum,
          pay_amount: base,
          calculation_amount: base,
          level_ratio: ratios.level,
          balance_ratio: ratios.balance,
          balance_amount: award,
          asset_name: '积分',
          asset_ratio: ratios.asset,
          asset_amount: sumText((base * ratios.level * ratios.asset) / 10000),
        })),
        call,
      ),
    ),
    service('plugin/CustomGroupBuyingLevel/frontend/levels/levelAndProductGroup', anyone, ({ records }) => ({
      list: levels.map((name, index) => ({
        id: index + 1,
        name,
        // Each level buys more kinds of goods than the one before.
        product_group_list: records.groups.slice(0, (index + 1) * 2).map(group => ({
          id: (index + 1) * 100 + group.id,
          product_group_id: group.id,
          product_group_name: group.name,
        })),
      })),
    })),
    service(
      'plugin/CustomGroupBuyingLevel/frontend/products/pageProductsByGroup',
      anyone,
      (call, { product_group_id, ...query }: { product_group_id: number | string }) =>
        paged(
          call.records.goods
            .filter(({ groupsId }) => groupsId === Number(product_group_id))
            .map(({ productId, productName, subTitle, albumUrl, activityPrice, orderSales, specsType }) => ({
              productId,
              productName,
              subTitle,
              albumUrl,
              activityPrice,
              orderSales,
              specsType,
            })),
          { query },
        ),
    ),
  ]),
}
