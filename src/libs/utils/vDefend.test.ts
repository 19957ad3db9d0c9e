/*
 * Checks the cipher on bare words against fixed vectors, then the text functions built on it: one
 * fixed result, round trips, and input that has to be refused.
 */
import { expect, it } from 'vitest'
import { decipher, encipher, vDefend } from './vDefend'

/** Reads hexadecimal digits as words, the lowest byte first. */
const words = (hex: string) =>
  new Uint32Array(Uint8Array.from(hex.match(/../g) ?? [], byte => Number(`0x${byte}`)).buffer)

it.each([
  ['00000000000000000000000000000000', '0000000000000000', 'ab043705808c5d57'],
  ['0102040810204080fffefcf8f0e0c080', '0000000000000000', 'd1e78be2c746728a'],
  ['9e3779b99b9773e9b979379e6b695156', 'ffffffffffffffff', '67ed0ea8e8973fc5'],
])('enciphers as published with the key %s', (key, plain, secret) => {
  // `encipher` and `decipher` overwrite the words they get, so each call is given freshly read
  // ones.
  expect(encipher(words(plain), words(key))).toEqual(words(secret))
  expect(decipher(words(secret), words(key))).toEqual(words(plain))
})

it('writes texts as other devices do', () => {
  expect(vDefend.encryptToBase64('Hello World! 你好，中国🇨🇳！', '1234567890')).toBe(
    'D4t0rVXUDl3bnWdERhqJmFIanfn/6zAxAY9jD6n9MSMQNoD8TOS4rHHcGuE=',
  )
})

// The lengths matter here: "1001" fills one word exactly, while the 99 characters of three bytes
// make 297 bytes, so 75 words of text and one for the length.
it.each(['', '1', '1001', '13812345678', '密码🌹', '长'.repeat(99)])('reads back %s', text => {
  const secret = vDefend.encryptToBase64(text, 'abcdef')

  expect(vDefend.decryptFromBase64(secret, 'abcdef')).toBe(text)
  // The secret serves as a key too: a long one counts with its first 16 bytes, a short one is
  // filled up with zeros.
  expect(vDefend.decryptFromBase64(vDefend.encryptToBase64(text, secret), secret)).toBe(text)
})

it('does not read what was written under another key', () => {
  const secret = vDefend.encryptToBase64('1001', 'abcdef')

  expect(vDefend.decryptFromBase64(secret, 'abcdeg')).not.toBe('1001')
  // "1001" and "AAAA" are valid base64 but give 3 bytes, fewer than the 8 required. `atob` throws
  // for the other two: one has letters outside the alphabet, the other goes on after its padding.
  expect(['1001', '不是', 'AAAA', `${secret}AA`].map(text => vDefend.decryptFromBase64(text, 'abcdef'))).toEqual(
    Array(4).fill(undefined),
  )
})
