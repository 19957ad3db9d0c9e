import { createServer, type IncomingMessage, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import { request } from './request'

let server: Server
let base: string
let got: { method?: string; url?: string; headers: IncomingMessage['headers']; body: string }

beforeAll(async () => {
  server = createServer(async (call, answer) => {
    let body = ''
    for await (const part of call) body += part
    got = { method: call.method, url: call.url, headers: call.headers, body }
    if (call.url?.startsWith('/slow'))
      answer.writeHead(200).write('{"half":') // and never the rest
    else answer.writeHead(call.url?.startsWith('/broken') ? 502 : 200, { 'x-kind': 'test' }).end('<p>整页</p>')
  })
  await new Promise<void>(done => server.listen(0, '127.0.0.1', done))
  base = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
})
afterAll(() => {
  server.closeAllConnections()
  server.close()
})

it('answers any status with the whole body', async () => {
  const answer = await request({ url: `${base}/broken`, data: { name: '张三', none: undefined } })

  expect(answer).toMatchObject({ statusCode: 502, data: '<p>整页</p>', header: { 'x-kind': 'test' } })
  expect(got).toMatchObject({
    method: 'POST',
    body: '{"name":"张三"}',
    headers: { 'content-type': 'application/json' },
  })
})

it('puts the data of a GET into the query', async () => {
  await request({
    url: `${base}/list?a=1`,
    method: 'GET',
    data: { text: 'A&B +', page: 0, sort: { by: 'x' }, no: undefined },
  })

  expect(got.body).toBe('')
  expect(Object.fromEntries(new URL(got.url ?? '', base).searchParams)).toEqual({
    a: '1',
    text: 'A&B +',
    page: '0',
    sort: '{"by":"x"}',
  })
})

it('sends empty headers and leaves off those that would stop the call', async () => {
  const report = vi.spyOn(console, 'warn').mockImplementation(() => {})
  await request({ url: base, header: { memberCode: '', w_store_id: 5, chinese: '会员', lines: 'a\r\nb: c' } })

  expect(got.headers).toMatchObject({ membercode: '', w_store_id: '5' })
  expect(got.headers).not.toHaveProperty('chinese')
  expect(got.headers).not.toHaveProperty('lines')
  expect(got.headers).not.toHaveProperty('b')
  report.mockRestore()
})

it('fails only without an answer or when the body takes too long', async () => {
  await expect(request({ url: `${base}/slow?token=secret`, timeout: 80 })).rejects.toThrow(
    /^no answer .*\/slow within 80 ms$/,
  )
  await expect(request({ url: 'http://127.0.0.1:1/' })).rejects.toThrow('no answer')
})
