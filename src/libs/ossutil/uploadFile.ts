import { upload } from '@/runtime/request'
import { envConfig } from '../envConfig'
import { toDataFormat } from '../utils/date'

/** 200 MiB, which the storage service itself watches. */
const mostBytes = 209_715_200

const toBase64 = (bytes: Uint8Array) => btoa(String.fromCharCode(...bytes))
const bytesOf = (text: string) => new TextEncoder().encode(text)

/** An installation that keeps its secret on a server of its own asks that server here. */
async function sign(policy: string, secret: string): Promise<string> {
  const key = await crypto.subtle.importKey('raw', bytesOf(secret), { name: 'HMAC', hash: 'SHA-1' }, false, ['sign'])
  return toBase64(new Uint8Array(await crypto.subtle.sign('HMAC', key, bytesOf(policy))))
}

/** A folder a day, and a name of its own for each file. */
function keyFor(path: string) {
  const now = Date.now()
  const [, ending] = path.split('.')
  const name = `${now}${Math.floor(Math.random() * 150)}`
  return `${toDataFormat('yyyy-MM-dd', now)}/${name}${ending ? `.${ending}` : ''}`
}

/** Puts a local file into the tenant's object storage. Answers its address, or nothing when that did not work. */
export async function uploadFile(path: string): Promise<string | undefined> {
  const { url, accessKeyId, accessKeySecret, policyHours } = envConfig.objectStorage
  if (path.length < 9 || !url || !accessKeySecret) return undefined

  const key = keyFor(path)
  const expiration = new Date(Date.now() + policyHours * 3_600_000).toISOString()
  const policy = toBase64(bytesOf(JSON.stringify({ expiration, conditions: [['content-length-range', 0, mostBytes]] })))
  try {
    const signature = await sign(policy, accessKeySecret)
    const { statusCode } = await upload({
      url,
      filePath: path,
      name: 'file',
      formData: { key, policy, OSSAccessKeyId: accessKeyId, signature, success_action_status: '200' },
    })
    return statusCode === 200 ? url + key : undefined
  } catch {
    return undefined
  }
}
