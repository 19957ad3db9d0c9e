import { servicesAt } from '@/libs/http/services'
import type { requestOptions } from '@/libs/http/types'
import { useRecord } from '@/libs/mixins/record'

/** What a member may give to another one. */
export const transferKinds = { balance: 1, asset: 2, coupon: 3 } as const
export type TransferKind = keyof typeof transferKinds

export const isTransferKind = (text = ''): text is TransferKind => Object.hasOwn(transferKinds, text)

export const transferService = servicesAt('integral_presented_domain', 'plugin/integral-presented/api/transfer/')

export const transferRequest = (kind: TransferKind, service: 'status' | 'detail'): requestOptions =>
  transferService(service, { type: transferKinds[kind] })

/** Whether the platform has opened it: 0 is closed. */
export const useTransferStatus = (kind: TransferKind) =>
  useRecord<{ status: number | string } | null>(() => transferRequest(kind, 'status'))
