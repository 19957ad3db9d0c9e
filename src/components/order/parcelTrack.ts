import { useRecord } from '@/libs/mixins/record'
import type { logisticsInfo, parcel } from '@/types/afterSale'

/** Where a parcel has been, asked for with `load()`. */
export const useParcelTrack = (parcel: () => parcel | undefined, orderNo?: string) =>
  useRecord<logisticsInfo>(
    () => ({
      url: 'plugin/express-assistant/frontend/queryExpress',
      domain: 'EXPRESS_ASSISTANT_DOMAIN',
      data: { express_number: parcel()?.deliveryNo, com: parcel()?.companyName, ...(orderNo && { orderNo }) },
    }),
    { isKept: () => false },
  )
