import { isPlainRecord } from '../utils/values'

/** What gives away a login or a person. */
const secret =
  /token|authorization|passw|pwd|secret|signature|^policy$|encrypted|base64|mobile|phone|tel$|identity|id_?num|(id|bank)_?card|card_?(no|num|front|back)|account|(real|nick|user|full)_?name|(sms|verify|confirm|login)_?code/i

/** Such as `isToken` or `isBindMobile`. */
const flag = /^is[A-Z]/

const isSecret = (name: string) => secret.test(name) && !flag.test(name)

/** Answers may be huge, so only records that hold a secret are copied. */
function mask<T>(value: T, isHidden: (name: string) => boolean): T {
  if (!Array.isArray(value) && !isPlainRecord(value)) return value

  const fields = value as Record<string, unknown>
  const isPerson = 'mobile' in fields
  let shown = fields
  for (const [name, field] of Object.entries(fields)) {
    const isText = typeof field === 'string' || typeof field === 'number'
    // A very long text is a file, such as a photo of somebody's papers.
    const isFile = typeof field === 'string' && field.length > 5000
    const isKept = !isText || field === '' || !(isFile || isHidden(name) || (isPerson && name === 'name'))
    const masked = isKept ? mask(field, isHidden) : '***'
    if (masked === field) continue

    if (shown === fields) shown = (Array.isArray(value) ? [...value] : { ...fields }) as typeof fields
    shown[name] = masked
  }
  return shown as T
}

/** An answer as the console may show it. */
export const maskAnswer = <T>(answer: T): T => mask(answer, isSecret)

/** Here `code` is one that the member was given, not the result's, and `file` a whole picture as text. */
const isSecretInRequest = (name: string) => name === 'code' || name === 'file' || isSecret(name)

/** The query of an address as the console may show it. */
export const maskQuery = (query: Record<string, string>) => mask(query, isSecretInRequest)

/** A request, or the options of a call, as the console may show them. */
export const maskRequest = <T extends { url: string }>(request: T): T => ({
  ...mask(request, isSecretInRequest),
  url: request.url.replace(/([^?&=]+)=[^&]*/g, (pair, name) => (isSecretInRequest(name) ? `${name}=***` : pair)),
})
