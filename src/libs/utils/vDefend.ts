const delta = 0x9e3779b9

function mix(sum: number, next: number, previous: number, keyWord: number) {
  return (((previous >>> 5) ^ (next << 2)) + ((next >>> 3) ^ (previous << 4))) ^ ((sum ^ next) + (keyWord ^ previous))
}

/** No index here goes past the end. */
const wordAt = (words: Uint32Array, at: number) => words[at] ?? 0

const roundsFor = (words: Uint32Array) => 6 + Math.floor(52 / words.length)

/** XXTEA in place, on two words or more with a key of four. */
export function encipher(words: Uint32Array, key: Uint32Array): Uint32Array {
  const { length } = words
  let sum = 0
  let previous = wordAt(words, length - 1)
  for (let round = roundsFor(words); round > 0; round--) {
    sum = (sum + delta) >>> 0
    for (let at = 0; at < length; at++) {
      const keyWord = wordAt(key, (at & 3) ^ ((sum >>> 2) & 3))
      previous = (wordAt(words, at) + mix(sum, wordAt(words, (at + 1) % length), previous, keyWord)) >>> 0
      words[at] = previous
    }
  }
  return words
}

export function decipher(words: Uint32Array, key: Uint32Array): Uint32Array {
  const { length } = words
  let next = wordAt(words, 0)
  for (let sum = Math.imul(roundsFor(words), delta) >>> 0; sum !== 0; sum = (sum - delta) >>> 0) {
    for (let at = length - 1; at >= 0; at--) {
      const keyWord = wordAt(key, (at & 3) ^ ((sum >>> 2) & 3))
      next = (wordAt(words, at) - mix(sum, next, wordAt(words, (at + length - 1) % length), keyWord)) >>> 0
      words[at] = next
    }
  }
  return words
}

/** Four bytes make a word, the lowest first; the last word is filled up with zeros. */
function toWords(bytes: Uint8Array, count: number): Uint32Array {
  const words = new Uint32Array(count)
  bytes.subarray(0, count * 4).forEach((byte, at) => {
    words[at >> 2] = wordAt(words, at >> 2) | (byte << ((at & 3) * 8))
  })
  return words
}

const toBytes = (words: Uint32Array) =>
  Uint8Array.from({ length: words.length * 4 }, (_, at) => wordAt(words, at >> 2) >>> ((at & 3) * 8))

const bytesOf = (text: string) => new TextEncoder().encode(text)

/** The first 16 bytes of the key text count; a shorter one is filled up with zeros. */
const keyWords = (key: string) => toWords(bytesOf(key), 4)

function encryptToBase64(text: string, key: string): string {
  const bytes = bytesOf(text)
  if (bytes.length === 0) return ''

  // The last word keeps the number of bytes, so that the filling can be told from the text.
  const count = Math.ceil(bytes.length / 4)
  const words = toWords(bytes, count + 1)
  words[count] = bytes.length
  return btoa(Array.from(toBytes(encipher(words, keyWords(key))), byte => String.fromCharCode(byte)).join(''))
}

/** No value for what was not enciphered under this key. */
function decryptFromBase64(base64: string, key: string): string | undefined {
  if (base64 === '') return ''

  let bytes: Uint8Array
  try {
    bytes = Uint8Array.from(atob(base64), letter => letter.charCodeAt(0))
  } catch {
    return undefined
  }
  if (bytes.length < 8 || bytes.length % 4 !== 0) return undefined

  const words = decipher(toWords(bytes, bytes.length / 4), keyWords(key))
  const length = wordAt(words, words.length - 1)
  if (Math.ceil(length / 4) !== words.length - 1) return undefined
  return new TextDecoder('utf-8', { ignoreBOM: true }).decode(toBytes(words).subarray(0, length))
}

/** Keeps a text from being read at a glance. Whoever has the key, and so the app's files, can read it. */
export const vDefend = { encryptToBase64, decryptFromBase64 }
