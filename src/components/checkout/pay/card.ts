import { isFailure, type PayWay } from './way'

/** Any bank card: the pay request carries the code. */
export const cardByCode: PayWay = {
  icon: 'join',
  card: {
    sendCode: (desk, { id }) => desk.ask('getHjSmsPayCode', { bankId: id }),
    pay: (desk, fields) => desk.request(fields),
  },
}

/** A card signed for quick pay: the pay request has the code sent, a second one confirms it. */
export const signedCard: PayWay = {
  icon: 'yunfastpay',
  card: {
    isSigned: true,
    async sendCode(desk, { id }) {
      const result = await desk.request({ memberBankId: id })
      return isFailure(result) ? result : { mchOrderNo: result.outTrade }
    },
    pay: (desk, fields) => desk.ask('confirmYunFastPay', fields),
  },
}
