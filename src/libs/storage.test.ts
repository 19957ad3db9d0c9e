// @vitest-environment happy-dom
import { beforeEach, expect, it } from 'vitest'
import { setTokenOwner, storage } from './storage'

const contact = (mobile: string) => ({ name: '', mobile })

function logIn(token: string, memberCode?: string) {
  storage.set('token', token)
  if (memberCode) setTokenOwner(memberCode)
}

beforeEach(() => localStorage.clear())

it('keeps what belongs to a member from everybody else on the phone, and finds it again for them', () => {
  storage.set('selfDeliveryContact', contact('guest'))
  storage.set('isFirstDay', { value: 1, time: 5 })
  logIn('first login', 'M1')
  expect(storage.get('selfDeliveryContact')).toBe('')
  storage.set('selfDeliveryContact', contact('one'))

  logIn('second login')
  expect(storage.get('selfDeliveryContact'), 'nobody knows yet who this is').toBe('')
  setTokenOwner('M2')
  expect(storage.get('selfDeliveryContact')).toBe('')
  storage.remove('selfDeliveryContact')

  storage.remove('token')
  expect(storage.get('selfDeliveryContact')).toEqual(contact('guest'))
  logIn('third login', 'M1')
  expect(storage.get('selfDeliveryContact')).toEqual(contact('one'))
  expect(storage.get('isFirstDay')).toEqual({ value: 1, time: 5 })
})

it('hands what was kept before the platform told who has logged in on to that member', () => {
  logIn('first login', 'M1')
  storage.set('w_store_id', 5)
  logIn('second login')
  storage.set('w_store_id', 6)
  setTokenOwner('M1')
  expect(storage.get('w_store_id')).toBe(6)

  storage.set('w_store_id', 7)
  expect(storage.get('w_store_id')).toBe(7)
  storage.remove('w_store_id')
  expect(storage.get('w_store_id')).toBe('')
})
