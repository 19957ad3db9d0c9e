import { type Area, anyone, inDomain, paged, service } from '../service'

const levels = ['社区团长', '金牌团长', '城市合伙人']

export const area: Area = {
  services: inDomain('CUSTOM_GROUP_BUYING_LEVEL_DOMAIN', [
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
      (call, { product_group_id }: { product_group_id: number | string }) =>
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
          call,
        ),
    ),
  ]),
}
