import type { posterContext } from '@/types/poster'
import { type Area, service, signedIn } from '../service'

declare module '../records' {
  interface DemoRecords {
    /** Posters that the tenant designed, by type. The others come from the static resources. */
    posters: Record<number, posterContext>
  }
}

export const area: Area = {
  records: () => ({ posters: {} }),
  services: [
    service('mall-portal-api/api/poster/getItem', signedIn, ({ records }, { posterType }: { posterType: number }) => {
      const poster = records.posters[posterType]
      return poster && { posterType, posterContext: JSON.stringify(poster) }
    }),
    service(
      'mall-portal-api/api/member/info/getPoster',
      signedIn,
      ({ records: { platform, goods }, member }, { productId }: { productId?: number | string }) => {
        const { albumUrl, productName, salePrice, activityPrice, costPrice } =
          goods.find(one => String(one.productId) === String(productId)) ?? {}
        return {
          ...(productName && { albumUrl, productName, salePrice, activityPrice, costPrice }),
          platformLogo: platform.logoImg,
          platformName: platform.name,
          memberIcon: member.icon,
          nickName: member.nickName,
        }
      },
    ),
  ],
}
