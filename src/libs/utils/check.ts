import type { Ref } from 'vue'
import { type Entry, kindOf, matches } from './values'

/** Nothing there: 0, false and a blank text are something. A ref always would be: the type asks for its `.value`. */
export function isEmpty<T>(value: T extends Ref ? never : T): boolean
export function isEmpty(value: unknown): boolean {
  if (value === undefined || value === null) return true
  if (typeof value === 'string') return value === ''
  if (typeof value === 'number') return Number.isNaN(value)
  if (typeof value !== 'object') return false
  if (Array.isArray(value)) return value.length === 0
  if (value instanceof Error) return value.message === ''

  switch (kindOf(value)) {
    case 'File':
    case 'Map':
    case 'Set':
      return (value as { size: number }).size === 0
    case 'Object':
      return Object.keys(value).length === 0
    default:
      return false
  }
}

export const isPhone = /* @__PURE__ */ matches(/^1[1-9]\d{9}$/)
/** Digits only; an empty text passes too. */
export const isNumber = /* @__PURE__ */ matches(/^\d*$/)
/** A price as it is typed: digits, and up to two decimals. */
export const isNumber_xx = /* @__PURE__ */ matches(/^\d+(\.\d{1,2})?$/)
/** Like `isNumber_xx`, but ".5" passes. */
export const isAmount = /* @__PURE__ */ matches(/^(\d+|\d*\.\d{1,2})$/)
/** Only the form of an identity number; the form rule `isIdCard` also tests its date and check character. */
export const isIdCard = /* @__PURE__ */ matches(/^(\d{15}|\d{17}[\dXx])$/)
/** Finds an e-mail address anywhere in the text. */
export const isEamil = /* @__PURE__ */ matches(/\w@\w+([-.]\w+)*\.\w/)
/** The whole text is an e-mail address in lower case. */
export const isEmail = /* @__PURE__ */ matches(/^[a-z\d_-]+(\.[a-z\d_-]+)*@([a-z\d-]+\.)+[a-z]{2,}$/)
export const isZipCode = /* @__PURE__ */ matches(/^[1-9]\d{5}$/)
/** Finds a web address anywhere in the text. */
export const isHttp = /* @__PURE__ */ matches(/https?:\/\/[\w.]/)

const dataUrlHead = /^\s*data:([a-z]+\/[a-z\d+.-]+(;[a-z-]+=[a-z\d-]+)?)?(;base64)?,/i
const outsideUrl = /[^a-z\d\s\-._~!$&'()*+,;=:/?%@]/i

/** A data URL, as pictures drawn in the app have it. */
export function isBase64(value: Entry): boolean {
  const text = String(value)
  const head = dataUrlHead.exec(text)
  // Pictures run to millions of characters: one search for a wrong one needs no way back.
  return head !== null && !outsideUrl.test(text.slice(head[0].length))
}

export const isColorHex = (value: Entry): boolean =>
  typeof value === 'string' && /^[\da-f]+$/i.test(value.replace('#', '0'))

export function isSystem(): 'android' | 'ios' | 'other' {
  const device = navigator.userAgent
  if (/Android|Linux/.test(device)) return 'android'
  return /\(i[^;]+;( U;)? CPU.+Mac OS X/.test(device) ? 'ios' : 'other'
}

/** Inside WeChat's browser. */
export const isWeixin = (): boolean => /micromessenger/i.test(navigator.userAgent)
