// @vitest-environment happy-dom
import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { $vFN, type MemberFacade } from '@/libs/facade'
import type { requestOptions } from '@/libs/http/types'
import { payingOf } from '@/libs/mixins/sending'
import { onPage } from '@/libs/mixins/testPage'
import { storage } from '@/libs/storage'
import { aSide } from '@/libs/testing'
import { notices } from '@/runtime/notices'
import { services } from '@/runtime/services'
import type { memberBank } from '@/types/wallet'
import { usePlacing } from '../placing'
import { mallPayment } from './mall'
import { type CardPayment, usePayment } from './payment'
import { isFailure, type PayWay } from './way'

type Trouble = 'refused' | 'unanswered' | 'unanswered though paid'

const silence = { _ok: false, _failType: 'SystemError', _failMessage: '系统异常' }
const refusal = { _ok: false, _failType: true, message: '支付失败' }
const ok = (data: object = {}) => ({ _ok: true, data })

/** The platform, the payment services behind it, and how often they took the money for the one order. */
let mall: { taken: number; trouble?: Trouble }

/** Here the money moves, or doesn't. */
function take() {
  const { trouble } = mall
  mall.trouble = undefined
  if (!trouble || trouble === 'unanswered though paid') mall.taken += 1
  if (!trouble) return ok()
  return trouble === 'refused' ? refusal : silence
}

const outTrades: Record<number, string> = {
  3: '{"packageValue":"Sign=WXPay"}',
  5: '{"package":"Sign=WXPay"}',
  7: 'app_id=1&sign=x',
  12: '{"package":"Sign=WXPay"}',
  17: '{"qrData":"https://pay.example/1"}',
  18: '{"qrData":"https://pay.example/1"}',
  19: 'trade-1',
}

async function post({ url, data }: requestOptions) {
  const { payType, smsCode } = data as { payType: number; smsCode?: string }
  const service = url.split('/').at(-1)
  if (service === 'getPayType') return mall.taken ? { ...refusal, message: '订单已支付' } : ok()
  if (service === 'getItem') return ok({ paymentTimeStr: mall.taken ? '2026-12-23 10:00:00' : '' })
  if (service === 'getHjSmsPayCode') return ok({ mchReqTime: '1', outTradeNo: '2' })
  if (service === 'confirmYunFastPay') return take()
  if (service !== 'payOrder') return ok()
  return payType in outTrades || (payType === 8 && !smsCode) ? ok({ outTrade: outTrades[payType] }) : take()
}

beforeEach(() => {
  mall = { taken: 0 }
  storage.remove('sent')
  notices.toast = null
  Object.assign(
    $vFN,
    aSide<MemberFacade>({
      Http: { post: vi.fn(post) as never },
      Tools: {
        getChannelType: () => 'ANDROID',
        toLink: () => {},
      },
    }),
  )
  vi.spyOn(services, 'requestPayment').mockImplementation(async () => {
    if (!take()._ok) throw new Error('cancelled')
  })
})
afterEach(() => vi.restoreAllMocks())

function openPayPage(payType: number | '') {
  const opened = onPage(() =>
    usePayment({
      ...mallPayment('shop'),
      request: data => ({ url: 'order/payOrder', data }),
      async isPayable(orderNo) {
        const { _ok } = await $vFN.Http.post({ url: 'order/getPayType', data: { orderNo } })
        return _ok
      },
    }),
  )
  const payment = opened.self
  payment.payType.value = payType
  const replace = vi.spyOn(opened.page, 'replace')
  const bill = { orderNo: 'A1', payAmount: '9.90', usableAmount: '9.90' }

  /** All that the member does to pay. */
  async function pay() {
    await payment.pay(bill)
    const card = payment.cardPayment.value as CardPayment
    if (card) {
      const references = await payment.sendCode(card, { id: 1 } as memberBank)
      await payment.payByCard(card, { ...references, smsCode: '1234' })
    }
    if (payType === 17 || payType === 18) {
      // On the cashier's own page, and then back.
      take()
      await payment.comeBack()
    }
  }
  const isTold = () => replace.mock.calls.some(([route]) => route === 'packOrder/paySuccess/index')
  return { ...opened, payment, pay, isTold }
}

describe.each([1, 2, 3, 5, 7, 8, 12, 17, 18, 19, 48])('pay type %i', payType => {
  it('takes the money once and says so', async () => {
    const { pay, isTold } = openPayPage(payType)
    await pay()
    expect([mall.taken, isTold()]).toEqual([1, true])
  })

  it.each<Trouble>(['refused', 'unanswered'])('can be paid again when it was %s', async trouble => {
    const { pay, payment, isTold } = openPayPage(payType)
    mall.trouble = trouble
    await pay()
    expect([mall.taken, isTold(), payment.isBusy.value]).toEqual([0, false, false])

    await pay()
    expect([mall.taken, isTold()]).toEqual([1, true])
  })

  it('tells of a payment whose answer never came', async () => {
    const { pay, isTold } = openPayPage(payType)
    mall.trouble = 'unanswered though paid'
    await pay()
    expect([mall.taken, isTold()]).toEqual([1, true])
  })

  it('takes quick taps for one', async () => {
    const { pay, payment, isTold } = openPayPage(payType)
    const bill = { orderNo: 'A1', payAmount: '9.90', usableAmount: '9.90' }
    await Promise.all([pay(), payment.pay(bill), payment.pay(bill)])
    expect([mall.taken, isTold()]).toEqual([1, true])
  })
})

it('lets nothing be paid while it is not known whether the order is paid', async () => {
  const answers = { isPayable: false as boolean | undefined, isPaid: undefined as boolean | undefined }
  const placed = vi.fn(async () => 'A1')
  const { self: payment } = onPage(() =>
    usePayment({
      ...mallPayment('shop'),
      request: data => ({ url: 'order/payOrder', data }),
      isPayable: async () => answers.isPayable,
      isPaid: async () => answers.isPaid,
    }),
  )
  payment.payType.value = 1
  mall.trouble = 'unanswered though paid'
  const pay = () => payment.pay({ orderNo: '', payAmount: 1 }, { place: placed })

  await pay()
  await pay()
  answers.isPayable = undefined
  await pay()

  expect([mall.taken, placed.mock.calls.length]).toEqual([1, 1])
})

it('pays nothing for whoever has gone back while the order was made, but says that it stands', async () => {
  const { payment, setTop } = openPayPage(1)
  const place = async () => {
    setTop(false)
    return 'A1'
  }

  await payment.pay({ orderNo: '', payAmount: 1 }, { place })

  expect([mall.taken, notices.toast?.title]).toEqual([0, '订单已提交'])
})

it('pays by the ways and services of its host, and leads where that leads', async () => {
  const paid = vi.fn()
  const { self: payment } = onPage(() =>
    usePayment({
      ways: { 9: { outside: async (_, desk) => !isFailure(await desk.ask('confirm')) } },
      services: 'store/order',
      request: data => ({ url: 'store/order/payOrder', data }),
      isPayable: async () => true,
      isPaid: async () => false,
      paid,
    }),
  )
  payment.payType.value = 9

  await payment.pay({ orderNo: 'S1', payAmount: 1 })

  const urls = vi.mocked($vFN.Http.post).mock.calls.map(([{ url }]) => url)
  expect(urls).toEqual(['store/order/payOrder', 'store/order/confirm'])
  expect(paid).toHaveBeenCalledWith('S1', payment.ways[9])
})

it.each([
  ['a pay request that can’t be read', 1, () => Promise.reject(new Error('broken'))],
  ['a link to another app', 17, async () => ok({ outTrade: '{"qrData":"weixin://wxpay/1"}' })],
])('stays ready for another try after %s', async (_, payType, answer) => {
  const { payment } = openPayPage(payType)
  vi.mocked($vFN.Http.post).mockImplementationOnce(answer as never)

  await payment.pay({ orderNo: 'A1', payAmount: 1 }).catch(() => {})

  expect(payment.isBusy.value).toBe(false)
  if (payType === 17) expect(notices.toast?.title).toBe('此支付方式暂时无法打开，请选择其他方式')
})

it('takes no order for paid that was cancelled meanwhile', async () => {
  const { pay, isTold } = openPayPage(1)
  const cancelled = { orderFlow: { stateValue: 6 }, paymentTimeStr: '2026-12-23 10:00:00' }
  vi.mocked($vFN.Http.post).mockImplementation((async ({ url }: requestOptions) =>
    url.endsWith('getItem') ? ok(cancelled) : refusal) as never)

  await pay()

  expect(isTold()).toBe(false)
})

it('gives up on a payment app that never answers, and still honours its late success', async () => {
  const { payment, isTold } = openPayPage(3)
  let answer = () => {}
  vi.mocked(services.requestPayment).mockReturnValue(
    new Promise(resolve => {
      answer = resolve
    }),
  )
  const paying = payment.pay({ orderNo: 'A1', payAmount: 1 })
  await vi.waitFor(() => expect(services.requestPayment).toHaveBeenCalled())
  expect(payment.isBusy.value).toBe(true)

  payment.giveUp()
  expect(payment.isBusy.value).toBe(false)
  answer()
  await paying

  expect(isTold()).toBe(true)
})

it('tells of each paid order once, whoever finds it out', () => {
  const { self, setTop } = onPage(() => mallPayment('shop'))
  const toastOf = (orderNo: string) => {
    notices.toast = null
    self.paid(orderNo, {})
    return notices.toast as { title: string } | null
  }
  self.paid('T1', {})
  // The member stands at the code for the cashier.
  self.paid('T2', { next: 'packOrder/cashierDesk/cashierQRcode/index' })
  setTop(false)

  expect(toastOf('T1')).toBeNull()
  for (const another of ['T2', '', '']) expect(toastOf(another)?.title).toBe('上一笔付款已成功')
})

it.each(['pays anew', 'asks for another code'])('reads the order for whoever %s after no code was sent', async what => {
  const { payment, isTold } = openPayPage(8)
  const bill = { orderNo: 'A1', payAmount: 1 }
  await payment.pay(bill)
  const sendCode = () => payment.sendCode(payment.cardPayment.value as CardPayment, { id: 1 } as memberBank)
  mall.taken = 1
  vi.mocked($vFN.Http.post).mockResolvedValueOnce(refusal as never)
  await sendCode()

  await (what === 'pays anew' ? payment.pay(bill) : sendCode())
  expect([isTold(), payment.cardPayment.value]).toEqual([true, undefined])
})

it('leads nobody who has paid to the code for the cashier', async () => {
  const { payment, isTold } = openPayPage(4)
  mall.taken = 1
  vi.mocked($vFN.Http.post).mockResolvedValueOnce(refusal as never)
  await payment.pay({ orderNo: 'A1', payAmount: 1 })
  expect(isTold()).toBe(true)
})

it('knows that an order may be paid as long as any of its payments has no result', async () => {
  const { payment } = openPayPage(3)
  const cancels: (() => void)[] = []
  vi.mocked(services.requestPayment).mockImplementation(() => new Promise((_, reject) => cancels.push(reject)))
  const first = payment.pay({ orderNo: 'A1', payAmount: 1 })
  await vi.waitFor(() => expect(cancels).toHaveLength(1))
  payment.giveUp()
  const second = payment.pay({ orderNo: 'A1', payAmount: 1 })
  await vi.waitFor(() => expect(cancels).toHaveLength(2))
  cancels[0]?.()
  await first
  expect(payingOf('A1').isUnderWay()).toBe(true)
  cancels[1]?.()
  await second
  expect(payingOf('A1').isUnderWay()).toBe(false)
})

it('takes a late success for that of its own order, not of the one that is being paid by now', async () => {
  const { payment, isTold } = openPayPage(3)
  const answers: (() => void)[] = []
  vi.mocked(services.requestPayment).mockImplementation(() => new Promise(resolve => answers.push(resolve)))
  const first = payment.pay({ orderNo: 'A1', payAmount: 1 })
  await vi.waitFor(() => expect(answers).toHaveLength(1))
  payment.giveUp()
  payment.pay({ orderNo: 'A2', payAmount: 2 })
  await vi.waitFor(() => expect(answers).toHaveLength(2))
  answers[0]?.()
  await first

  expect(notices.toast?.title).toBe('上一笔付款已成功')
  expect(isTold()).toBe(false)
  // Else the platform would cancel the other one, or look for its money.
  const asked = vi.mocked($vFN.Http.post).mock.calls.map(([request]) => request)
  expect(asked.at(-1)).toMatchObject({ url: expect.stringContaining('queryWxPayOrder'), data: { orderNo: 'A1' } })
})

it.each([
  [2, 'H5', '余额不足'],
  [3, 'H5', '请在微信内使用'],
  [7, 'H5', '请在App内使用支付宝支付'],
  [14, 'ANDROID', 'APP内暂不支持数字人民币'],
  ['', 'ANDROID', '请选择支付方式'],
  [99, 'ANDROID', '暂不支持此支付方式，请选择其他方式'],
] as const)('says why pay type %i can’t be taken, and sends nothing', async (payType, channel, text) => {
  $vFN.Tools.getChannelType = () => channel
  const { payment } = openPayPage(payType)

  await payment.pay({ orderNo: 'A1', payAmount: '100.5', usableAmount: '99.5' })

  expect(notices.toast?.title).toBe(text)
  expect($vFN.Http.post).not.toHaveBeenCalled()
})

/** The mall's desk, where the pay request makes the order. Answers come when the test gives them. */
function openDesk(way: PayWay = {}) {
  const answers: ((answer: object) => void)[] = []
  vi.mocked($vFN.Http.post).mockImplementation((() => new Promise(resolve => answers.push(resolve))) as never)
  const looks: Record<string, (isPayable: boolean) => void> = {}
  const paid = vi.fn()
  const { self } = onPage(() => {
    const placing = usePlacing(() => 'desk')
    const payment = usePayment({
      ways: { 1: way, 4: { next: 'packOrder/cashierDesk/cashierQRcode/index' } },
      services: 'order',
      request: data => ({ url: 'order/payOrder', data }),
      placing,
      isPayable: orderNo =>
        new Promise(resolve => {
          looks[orderNo] = resolve
        }),
      isPaid: async () => undefined,
      paid,
    })
    return { placing, payment }
  })
  async function pay(orderNo = '', payType = 1) {
    self.payment.payType.value = payType
    self.payment.pay({ orderNo, payAmount: 1 }, { isAgain: true })
    await flushPromises()
  }
  return { ...self, answers, looks, paid, pay }
}

it('doubts the order once the member has given up waiting for it, and tells each payment as its own', async () => {
  const { payment, placing, answers, paid, pay } = openDesk()
  await pay()
  payment.giveUp()
  expect(placing.isUnsure.value).toBe(true)
  await pay()
  answers[0]?.(ok({ orderNo: 'A1' }))
  await flushPromises()
  expect([paid.mock.calls, notices.toast?.title]).toEqual([[], '上一笔付款已成功'])
  answers[1]?.(ok({ orderNo: 'A2' }))
  await flushPromises()
  expect(paid.mock.calls).toEqual([['A2', {}]])
})

it('sends and opens nothing for a try that was given up before', async () => {
  const { payment } = openPayPage(3)
  const bill = { orderNo: '', payAmount: 1 }
  const place = async () => {
    payment.giveUp()
    return 'A1'
  }
  await payment.pay(bill, { place })
  expect($vFN.Http.post).not.toHaveBeenCalled()

  vi.mocked($vFN.Http.post).mockImplementationOnce((async () => {
    payment.giveUp()
    return ok({ outTrade: outTrades[3] })
  }) as never)
  await payment.pay({ ...bill, orderNo: 'A1' })
  expect(services.requestPayment).not.toHaveBeenCalled()
})

it('has an order that the pay request has made on its way while it is paid in another app', async () => {
  const { placing, pay, answers } = openDesk({ outside: () => new Promise(() => {}) })
  await pay()
  answers[0]?.(ok({ orderNo: 'A1' }))
  await flushPromises()
  placing.lookForDoubt()
  expect(placing.isUnsure.value).toBe(true)
})

it('leads a late success where its own way leads, not the one that was tapped since', async () => {
  const { payment, answers, paid, pay } = openDesk()
  await pay('A1')
  payment.giveUp()
  await pay('A1', 4)
  answers[0]?.(ok())
  await flushPromises()
  expect(paid.mock.calls).toEqual([['A1', {}]])
})

it('neither frees the button nor settles another order by a look that was given up', async () => {
  const { payment, answers, looks, pay } = openDesk()
  payment.giveUp('A1')
  payment.comeBack()
  payment.giveUp('A2')
  await pay('A2')
  looks.A1?.(true)
  await flushPromises()
  expect(payment.isBusy.value).toBe(true)

  payment.giveUp('A1')
  payment.comeBack()
  payment.giveUp('A2')
  await pay('A2')
  answers[1]?.(silence)
  await flushPromises()
  looks.A1?.(true)
  await flushPromises()
  expect(payment.isUnsure.value).toBe(true)
})

it.each([
  ['no answer', async () => silence],
  ['one that can’t be read', () => Promise.reject(new Error('broken'))],
])('reads the order before the next try, also when %s has come after the member gave up', async (_, answer) => {
  const { payment } = openPayPage(1)
  const bill = { orderNo: 'A1', payAmount: 1 }
  vi.mocked($vFN.Http.post).mockImplementationOnce((() => {
    payment.giveUp()
    return answer()
  }) as never)
  await payment.pay(bill).catch(() => {})
  mall.taken = 1
  await payment.pay(bill)
  expect(mall.taken).toBe(1)
})
