// @vitest-environment happy-dom
import { array, assert, asyncProperty, constantFrom, nat, tuple } from 'fast-check'
import { afterEach, expect, it, vi } from 'vitest'
import type { responseEnvelope } from '../http/types'
import { setTokenOwner, storage } from '../storage'
import { forgetOrder, payingOf, sendingOf } from './sending'

afterEach(() => {
  vi.useRealTimers()
  storage.clear()
})

const answers: Record<string, object> = {
  success: { _ok: true },
  silence: { _ok: false, _failType: 'SystemError' },
  refusal: { _ok: false, _failType: true },
  'end of the login': { _ok: false, _failType: 'NotLogin' },
}
const events = ['send', 'open a page', 'look', 'another member', 'nine hours', ...Object.keys(answers)]

function logIn(member: string) {
  storage.set('token', `${member}’s`)
  setTokenOwner(member)
}

/** What was sent and may have happened, as far as its member knows. */
interface Sent {
  member: string
  at: number
  orderNo: string
  isOrder?: boolean
  /** Until it has come. */
  answer?(given: object): Promise<unknown>
}

function send(member: string, orderNo: string): Sent {
  let answer = (_: responseEnvelope) => {}
  const given = new Promise<responseEnvelope>(resolve => {
    answer = resolve
  })
  const ended = sendingOf('order').send(() => given, { orderNoOf: () => orderNo })
  return {
    member,
    at: Date.now(),
    orderNo,
    answer(what) {
      answer(what as responseEnvelope)
      return ended
    },
  }
}

it('lets a look tell nothing while another window may still wait for the answer', () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  storage.set('sent', [{ key: ' order', at: Date.now(), orderNo: '' }])
  expect(sendingOf('order').seen()).toBe(false)
  vi.advanceTimersByTime(60_000)
  expect(sendingOf('order').seen()).toBe(true)
})

it('has nothing on its way for hours, nor over at once, when the clock is set back', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const { send, isUnderWay, latest } = sendingOf('order')
  const setBack = () => vi.setSystemTime(Date.now() - 3_600_000)
  const lose = async () => answers.silence as responseEnvelope

  // Another window may still wait for this one.
  storage.set('sent', [{ key: ' order', at: Date.now(), orderNo: '' }])
  setBack()
  expect(isUnderWay()).toBe(true)
  vi.advanceTimersByTime(60_000)
  expect(isUnderWay()).toBe(false)

  storage.remove('sent')
  const sent = send(lose)
  setBack()
  expect(isUnderWay()).toBe(true)
  await sent
  expect([isUnderWay(), latest()?.orderNo]).toEqual([false, ''])
})

it('has an order on its way for as long as it is being paid', async () => {
  const { send, seen } = sendingOf('order')
  await send(async () => answers.success as responseEnvelope, { orderNoOf: () => 'S1' })
  let end = () => {}
  const paid = payingOf('S1').during(
    () =>
      new Promise<void>(resolve => {
        end = resolve
      }),
  )
  expect(seen()).toBe(false)
  end()
  await paid
  expect(seen()).toBe(true)
})

it('knows of what may have happened, and of nothing else', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const steps = array(tuple(constantFrom(...events), nat(9)), { maxLength: 20, size: 'max' })
  const whateverHappens = asyncProperty(steps, async steps => {
    storage.clear()
    let member = 'M1'
    logIn(member)
    let all: Sent[] = []
    // A page may outlast the login of its member.
    let page = { member, sending: sendingOf('order') }
    const isMine = (one: { member: string }) => one.member === member

    for (const [at, [event, which]] of steps.entries()) {
      const open = all.filter(one => one.answer)
      const one = open[which % open.length]
      const answer = answers[event]
      if (event === 'send') all.push(send(member, `S${at}`))
      if (event === 'nine hours') {
        vi.advanceTimersByTime(9 * 3_600_000)
        all = all.filter(one => Date.now() - one.at < 86_400_000)
      }
      if (event === 'another member') {
        member = member === 'M1' ? 'M2' : 'M1'
        logIn(member)
      }
      if (event === 'open a page') page = { member, sending: sendingOf('order') }
      if (event === 'look') {
        page.sending.seen()
        // Nobody can have seen the end of what is still on its way. In nine hours it has come to one.
        const isAwaited = open.some(one => isMine(one) && Date.now() === one.at)
        if (isMine(page) && !isAwaited) all = all.filter(one => !isMine(one))
      }
      if (answer && one?.answer) {
        if (event === 'end of the login' && isMine(one)) storage.remove('token')
        await one.answer(answer)
        logIn(member)
        one.answer = undefined
        one.isOrder = event === 'success'
        if (!one.isOrder && event !== 'silence') all = all.filter(other => other !== one)
      }

      const latest = all.findLast(isMine)
      expect(sendingOf('order').latest()?.orderNo).toBe(latest?.isOrder ? latest.orderNo : latest && '')
    }
  })
  await assert(whateverHappens, { numRuns: 2000 })
})

it('forgets with an order those before it, but none that is newer or still on its way', () => {
  const numbers = ['', 'S1', 'S2', 'S3']
  const sent = numbers.map((orderNo, at) => ({
    key: ' order',
    at: Date.now() - 10 + at,
    orderNo,
    isOver: orderNo !== '',
  }))
  storage.set('sent', sent)
  forgetOrder('S2')
  expect(storage.get('sent')).toEqual([sent[0], sent[3]])
})

it('lets a refusal end the doubt where the platform has said first that nothing had happened', async () => {
  const { send, latest } = sendingOf('order')
  const answerWith = (answer: object) => async () => answer as responseEnvelope
  await send(answerWith(answers.silence ?? {}))
  await send(answerWith(answers.refusal ?? {}), { isFirst: true })
  expect(latest()).toBeUndefined()
})
