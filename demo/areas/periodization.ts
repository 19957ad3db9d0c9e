import { cardOf } from '../catalogue'
import { type Area, inDomain, paged, service, signedIn } from '../service'

/** The dearer a goods is, the longer it may be paid for. */
const longest = (price: number) => [24, 12, 6, 3].find(periods => price >= periods * 20) ?? 0

export const area: Area = {
  ways: [
    {
      on: 'buy',
      title: '分期购',
      describe: '免息先用后付',
      picture: 'card',
      path: '/plugins/periodization/home/index',
    },
  ],
  services: inDomain('PERIODIZATION_DOMAIN', [
    service(
      'plugin/periodization/frontend/goods/list',
      signedIn,
      (call, { periods, keyword = '' }: { periods?: number; keyword?: string }) => {
        const found = call.records.goods.filter(
          ({ salePrice, productName }) =>
            longest(salePrice) >= (Number(periods) || 3) && productName.includes(keyword.trim()),
        )
        return paged(found.map(cardOf), call)
      },
    ),
  ]),
}
