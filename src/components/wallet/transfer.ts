import type { requestOptions } from '@/libs/http/types'
import { useRecord } from '@/libs/mixins/record'

/** What a member may give to another one. */
export const transferKinds = { balance: 1, asset: 2, coupon: 3 } as const
export type TransferKind = keyof typeof transferKinds

export const transferRequest = (kind: TransferKind, service: 'status' | 'detail'): requestOptions => ({
  domain: 'integral_presented_domain',
  url: `plugin/integral-presented/api/transfer/${service}`,
  data: { type: transferKinds[kind] },
})

/** Whether the platform has opened it: 0 is closed. */
export const useTransferStatus = (kind: TransferKind) =>
  useRecord<{ status: number | string } | null>(() => transferRequest(kind, 'status'))
