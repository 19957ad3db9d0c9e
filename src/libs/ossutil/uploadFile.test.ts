import { createHmac } from 'node:crypto'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import * as requests from '@/runtime/request'
import { envConfig } from '../envConfig'
import { uploadFile } from './uploadFile'

const upload = vi.spyOn(requests, 'upload')

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2026, 2, 5, 8), toFake: ['Date'] })
  vi.spyOn(Math, 'random').mockReturnValue(0.5)
  upload.mockReset()
  Object.assign(envConfig.objectStorage, {
    url: 'https://oss.example/',
    accessKeyId: 'id',
    accessKeySecret: 'secret',
    policyHours: 2,
  })
})
afterEach(() => vi.useRealTimers())

it('sends a file with a signed permission, under the day’s folder', async () => {
  upload.mockResolvedValue({ statusCode: 200, data: '', header: {} })
  const key = `2026-03-05/${Date.now()}75.mp4`
  expect(await uploadFile('http://tmp/clip.mp4')).toBe(`https://oss.example/${key}`)

  const { formData = {} } = upload.mock.calls[0]?.[0] ?? {}
  const policy = String(formData.policy)
  expect(Object.keys(formData)).toEqual(['key', 'policy', 'OSSAccessKeyId', 'signature', 'success_action_status'])
  expect(formData.signature).toBe(createHmac('sha1', 'secret').update(policy).digest('base64'))
  expect(JSON.parse(atob(policy))).toEqual({
    expiration: new Date(Date.now() + 2 * 3_600_000).toISOString(),
    conditions: [['content-length-range', 0, 209_715_200]],
  })
})

it('answers nothing when it can’t or may not send, or the storage refuses', async () => {
  upload.mockResolvedValueOnce({ statusCode: 403, data: '', header: {} }).mockRejectedValueOnce(new Error('no network'))
  expect(await uploadFile('http://tmp/clip.mp4')).toBeUndefined()
  expect(await uploadFile('http://tmp/clip.mp4')).toBeUndefined()
  expect(upload).toHaveBeenCalledTimes(2)

  expect(await uploadFile('/tmp/a.b')).toBeUndefined()
  envConfig.objectStorage.accessKeySecret = ''
  expect(await uploadFile('http://tmp/clip.mp4')).toBeUndefined()
  expect(upload).toHaveBeenCalledTimes(2)
})
