// @vitest-environment happy-dom
import { afterEach, expect, it } from 'vitest'
import type { responseEnvelope } from '../http/types'
import { setTokenOwner, storage } from '../storage'
import { sendingOf } from './sending'

afterEach(() => storage.clear())

function logIn(memberCode: string) {
  storage.set('token', `${memberCode}’s`)
  setTokenOwner(memberCode)
}

/** Sends, and answers when told to. */
function send() {
  let answer = (_: responseEnvelope) => {}
  const given = new Promise<responseEnvelope>(resolve => {
    answer = resolve
  })
  const sent = sendingOf('order').send(() => given, { ended: () => 'S1' })
  return async (what: object) => {
    answer(what as responseEnvelope)
    await sent
    return sendingOf('order').latest()?.orderNo
  }
}
const success = { _ok: true }
const refusal = { _ok: false, _failType: true }
const silence = { _ok: false, _failType: 'SystemError' }

it('leaves no doubt about what was refused because the login had ended', async () => {
  logIn('M1')
  const answer = send()
  storage.remove('token')
  await answer({ _ok: false, _failType: 'NotLogin' })
  logIn('M1')
  expect(sendingOf('order').latest()).toBeUndefined()
})

it('tells nobody else of an answer that comes after they have logged in', async () => {
  logIn('M1')
  const answer = send()
  logIn('M2')
  expect(await answer(success)).toBeUndefined()
  logIn('M1')
  expect(sendingOf('order').latest()?.orderNo).toBe('S1')
})

it('lets each answer speak for its own sending', async () => {
  const [first, second] = [send(), send()]
  expect(await first(success)).toBe('')
  expect(await second(refusal)).toBe('S1')
})

it('counts a look only once nothing is on its way', async () => {
  const [first, second] = [send(), send()]
  await second(silence)
  expect(sendingOf('order').seen()).toBe(false)
  await first(silence)
  expect(sendingOf('order').seen()).toBe(true)
  expect(sendingOf('order').latest()).toBeUndefined()
})
