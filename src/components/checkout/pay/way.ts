import type { payResult } from '@/types/checkout'
import type { memberBank } from '@/types/wallet'

/** "refused": the order is as it was. "unknown": no answer came, so only the order itself can tell. */
export type Failure = 'refused' | 'unknown'

export interface Bill {
  /** Empty while there is no order yet: the pay request makes it. */
  orderNo: string
  payAmount: number | string
  /** The member's balance. */
  usableAmount?: number | string
}

/** Asks the platform about the order that is being paid. */
export interface Desk {
  /** The pay request of the page, with the fields that a way adds. */
  request(fields?: object): Promise<payResult | Failure>
  /** Another service of the host's. */
  ask<Data extends object>(service: string, fields?: object): Promise<Data | Failure>
}

/** One way to pay. All of them begin with the page's pay request; where nothing else is said, that is all. */
export interface PayWay {
  /** Its picture. */
  icon?: string
  /** Why it can't be taken. Nothing is sent then. */
  fault?(bill: Bill): string | false
  /** Goes on outside the mall. Answers whether the member paid there, nothing if only the order will tell. */
  outside?(result: payResult, desk: Desk): Promise<boolean | undefined>
  /** Paid on a sheet, with a code that the bank sends. */
  card?: CardWay
  /** Where a success leads, if not to the result page. */
  next?: 'packOrder/cashierDesk/cashierQRcode/index'
}

export interface CardWay {
  /** Takes only cards that are signed for it. */
  isSigned?: boolean
  /** Answers what the payment has to name beside the code. */
  sendCode(desk: Desk, card: memberBank): Promise<Record<string, string | undefined> | Failure>
  pay(desk: Desk, fields: { smsCode: string }): Promise<object | Failure>
}

export const isFailure = (answer: object | Failure): answer is Failure => typeof answer === 'string'
