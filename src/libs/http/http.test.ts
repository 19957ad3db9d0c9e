// @vitest-environment happy-dom
import { beforeEach, describe, expect, it, vi } from 'vitest'
import type { Page } from '@/runtime/page'
import type { MemberFacade, MerchantFacade } from '../facade'
import { asSending } from '../pageWork'
import { storage } from '../storage'
import { aSide } from '../testing'
import { createMemberHttp } from './shop'
import { createMerchantHttp } from './store'
import type { requestOptions } from './types'

const stack = vi.hoisted(() => ({ top: { refreshing: true } }))
vi.mock('@/runtime/stack', () => ({ topPage: () => stack.top }))

const fetched = vi.fn<(url: string, init: RequestInit) => Promise<Response>>()
const logged = vi.spyOn(console, 'log')
const failed = vi.spyOn(console, 'error')

/** The services answer these in turn, the last one from then on. An Error is no answer at all. */
function answers(...list: (object | string | Error)[]) {
  fetched.mockImplementation(async () => {
    const next = list.length > 1 ? list.shift() : list[0]
    if (next instanceof Error) throw next
    const { status = 200, ...body } = typeof next === 'object' ? (next as { status?: number }) : {}
    return new Response(typeof next === 'string' ? next : JSON.stringify(body), { status })
  })
}

function sent(at = 0) {
  const [url, init] = fetched.mock.calls[at] ?? []
  const header = [...new Headers(init?.headers)].map(([name, value]) => [name.toLowerCase(), value])
  return { url, header: Object.fromEntries(header), body: JSON.parse(String(init?.body ?? '{}')) }
}

const notices = {
  showToast: vi.fn(),
  showLoading: vi.fn(),
  hideLoading: vi.fn(),
  showModal: vi.fn(async () => ({ confirm: true, cancel: false })),
  goBack: vi.fn(),
}
const platform = {
  isAuthDomainApp: (key: string) => key === 'APP_MAIN_DOMAIN',
  getApiDomain: (key: string) => `https://mall.test/${key}/`,
  getSid: () => '1001',
  getChannelType: () => 'H5' as const,
}

const merchantTools = {
  ...platform,
  ...notices,
  getToken: vi.fn(async () => {
    if (!storage.get('token')) logIn('fresh')
    return JSON.parse(storage.get('token'))
  }),
  getStoreId: () => 8,
  clearStoreInfoStorage: vi.fn(),
}

const logIn = (token: string) => storage.set('token', JSON.stringify({ token, tokenHead: 'Bearer ' }))
const settled = () => new Promise(resolve => setTimeout(resolve))

beforeEach(() => {
  vi.clearAllMocks()
  vi.useRealTimers()
  vi.stubGlobal('fetch', fetched)
  storage.clear()
  stack.top = { refreshing: true }
  logged.mockImplementation(() => {})
  failed.mockImplementation(() => {})
  answers({ code: '200' })
})

describe('the member client', () => {
  const tools = { ...platform, ...notices, showLoginBox: vi.fn(), toLink: vi.fn() }
  const client = () => createMemberHttp(aSide<MemberFacade>({ Tools: tools }))

  it('tells the service who asks', async () => {
    logIn('t1')
    storage.set('recomMemberCode', 'R7')
    const data = { id: 5, platformId: 'mine' }
    await client().post({ url: 'goods/item', data, params: { word: 'a&b', none: undefined } })

    expect(sent()).toMatchObject({
      url: 'https://mall.test/APP_MAIN_DOMAIN/goods/item?word=a%26b',
      header: { authorization: 'Bearer t1', opsiteid: '1001', channeltype: 'H5', membercode: 'R7' },
      body: { id: 5, authToken: 't1', platformId: '1001', channelType: 'H5' },
    })

    storage.set('recomMemberCode', 'R7\n推荐')
    await client().post({ url: 'goods/item?a=1', params: {}, isToken: false })

    expect(sent(1).url).toMatch(/item\?a=1&$/)
    expect(sent(1).header).not.toHaveProperty('membercode')
    expect(sent(1).header).not.toHaveProperty('authorization')
    expect(sent(1).body.authToken).toBe('t1')
  })

  const serviceFailure = { _ok: false, _failType: 'SystemError', _failMessage: '系统异常' }

  it.each<
    [what: string, answer: object | string | Error, options: Partial<requestOptions>, told: object, toast?: string]
  >([
    ['success', { code: 200, data: 1, extra: 2 }, {}, { _ok: true, data: 1, extra: 2 }],
    [
      'a list with empty rows',
      { code: 200, data: { list: [null, { tags: ['a', null], note: null }, null] } },
      {},
      { data: { list: [{ tags: ['a'], note: null }] } },
    ],
    [
      'a refusal',
      { code: '500', message: '库存不足' },
      {},
      { _ok: false, _failType: true, _failMessage: '库存不足' },
      '库存不足',
    ],
    ['a silent refusal', { code: 500, message: '库存不足' }, { isErrorAlert: false }, { _failType: true }],
    ['a closed channel', { code: 403 }, { isErrorAlert: false }, { _failType: 'NotOpenedChannel' }, '未开通的渠道'],
    ['a silent 501', { code: '501', message: '已下架' }, { isErrorAlert: false }, { _failMessage: '已下架' }],
    ['a broken service', { code: '200', status: 502 }, {}, serviceFailure, '系统异常 500'],
    [
      'a status left to the caller',
      { code: '200', status: 502 },
      { isErrorHandle: false },
      { _ok: true, _status: 502 },
    ],
    ['a code nobody reads', { code: '401' }, { isErrorHandle: false }, serviceFailure, '系统异常 500'],
    ['plain text', '<html>', {}, { _ok: false, _failType: true, strContent: '<html>' }, '未知服务错误'],
    ['JSON that is no record', 'null', {}, { _ok: false, strContent: 'null' }, '未知服务错误'],
    ['no answer', new Error('offline'), { isShowLoad: true }, serviceFailure],
  ])('tells the caller and the member of %s', async (_, answer, options, told, toast) => {
    answers(answer)

    expect(await client().post({ url: 'a', isToken: false, ...options })).toMatchObject(told)
    expect(notices.showToast.mock.calls).toEqual(toast ? [[{ title: toast }]] : [])
    expect(notices.hideLoading).toHaveBeenCalledTimes(options.isShowLoad ? 1 : 0)
    expect(notices.showModal).not.toHaveBeenCalled()
    expect(tools.showLoginBox).not.toHaveBeenCalled()
    expect(stack.top.refreshing).toBe(false)
  })

  it('sends nothing to a programme that the tenant lacks', async () => {
    const answer = await client().post({ url: 'a', domain: 'SUDOKU_DOMAIN', isShowLoad: true })

    expect(answer).toEqual({ _ok: false, _failType: 'NotAccess', _failMessage: '无插件访问权限' })
    expect(fetched).not.toHaveBeenCalled()
    expect(notices.showLoading).not.toHaveBeenCalled()
  })

  it('asks for a missing login once a second, however many calls need it', async () => {
    vi.useFakeTimers()
    const http = client()
    const calls = [http.post({ url: 'a' }), http.get({ url: 'b' }), http.post({ url: 'c', isForceLogin: false })]

    for (const call of calls) expect(await call).toMatchObject({ _ok: false, _failType: 'NotLogin' })
    expect(fetched).not.toHaveBeenCalled()
    expect(tools.showLoginBox.mock.calls).toEqual([[{ isForce: true }]])

    vi.advanceTimersByTime(1000)
    await http.post({ url: 'c', isForceLogin: false })
    expect(tools.showLoginBox).toHaveBeenLastCalledWith({ isForce: false })
  })

  it.each([
    ['a refused login', { code: '401' }, tools.showLoginBox],
    ['code 501', { code: '501', message: '已下架' }, notices.goBack],
    ['no answer', new Error('offline'), tools.toLink],
  ])('leaves the page that asked after %s, and no other', async (_, answer, leave) => {
    logIn('t1')
    answers(answer)
    const call = () => client().post({ url: 'a', toErrorPage: true })

    await call()
    await settled()
    expect(leave).toHaveBeenCalledTimes(1)

    const late = call()
    const left = stack.top as Page
    const next = { refreshing: true }
    stack.top = next
    await late
    // A page may still ask once it was left.
    await client().post({ url: 'a', toErrorPage: true }, left)
    await settled()
    expect(leave).toHaveBeenCalledTimes(1)
    expect(next.refreshing).toBe(true)
    expect(storage.get('token')).not.toBe('')
  })

  it.each([
    ['member', { code: '500', message: '库存不足' }],
    ['member', { code: '403' }],
    ['member', { code: '200', status: 502 }],
    ['merchant', new Error('offline')],
  ])(
    'tells a %s nothing about a page that they have left, unless they sent something there: %j',
    async (side, answer) => {
      logIn('t1')
      answers(answer)
      const http = side === 'member' ? client() : createMerchantHttp(aSide<MerchantFacade>({ Tools: merchantTools }))
      const left = {} as Page

      await http.post({ url: 'list' }, left)
      expect(notices.showToast).not.toHaveBeenCalled()

      await asSending(left, () => http.post({ url: 'order' }, left))
      expect(notices.showToast).toHaveBeenCalledOnce()
    },
  )

  it('asks nobody to log in who has done so while an older login was being refused', async () => {
    logIn('old')
    fetched.mockImplementationOnce(async () => {
      logIn('new')
      return new Response('{"code":"401"}')
    })

    expect(await client().post({ url: 'a' })).toMatchObject({ _ok: false, _failType: 'NotLogin' })
    expect(tools.showLoginBox).not.toHaveBeenCalled()
  })

  it('waits before sending when asked to', async () => {
    vi.useFakeTimers()
    const call = client().post({ url: 'a', isToken: false, delayTime: 2000 })
    await vi.advanceTimersByTimeAsync(1999)
    expect(fetched).not.toHaveBeenCalled()

    await vi.advanceTimersByTimeAsync(1)
    expect(await call).toMatchObject({ _ok: true })
  })

  it('keeps logins and people out of the console', async () => {
    logIn('secret-1')
    const person = { mobile: 'secret-2', name: 'secret-3', cardNo: 'secret-4', isBindMobile: 1 }
    answers({ code: '200', data: { token: 'secret-5', list: [{ name: '苹果' }, person] } })

    const answer = await client().post<{ token: string; list: object[] }>({
      url: 'login',
      data: { password: 'secret-6', code: 'secret-7', frontBase64: 'secret-8', file: 'secret-8', kind: 'sms' },
      params: { mobile: 'secret-9' },
    })

    const lines = JSON.stringify(logged.mock.calls)
    expect(lines).not.toContain('secret')
    for (const shown of ['post 请求', '接口成功 ==login==', '返回参数 ==login==', '苹果', 'sms', '"code":"200"'])
      expect(lines).toContain(shown)
    expect(answer.data).toMatchObject({ token: 'secret-5', list: [{ name: '苹果' }, person] })
    expect(sent().body.password).toBe('secret-6')
  })

  it('reads static files', async () => {
    const file = { domain: 'files/', url: 'home.json' }
    answers({ boxes: [1] }, { boxes: [1], status: 404 }, '<html>')

    expect(await client().static(file)).toEqual({ boxes: [1], _ok: true })
    const failure = { _ok: false, _failType: 'StaticError', _failMessage: '静态资源请求错误' }
    expect(await client().static(file)).toMatchObject(failure)
    expect(await client().static(file)).toMatchObject(failure)
  })

  it('calls services that answer by script', async () => {
    await import('./jsonp') // on first use its code may take a while
    const added = vi.spyOn(document.head, 'append').mockImplementation(() => {})
    const answer = client().jsonp({ url: 'https://maps.test/ip', params: { key: 'a b' } })
    await vi.waitFor(() => expect(added).toHaveBeenCalled())

    const [script] = added.mock.calls[0] as [HTMLScriptElement]
    const name = /^https:\/\/maps\.test\/ip\?callback=(CALLBACK\d+)&key=a%20b&_time=\d+$/.exec(script.src)?.[1] ?? ''
    const callbacks = window as unknown as Record<string, (answer: unknown) => void>
    callbacks[name]?.({ city: '杭州' })

    expect(await answer).toEqual({ city: '杭州' })
    expect(callbacks).not.toHaveProperty(name)
    await expect(client().jsonp({ url: '' })).rejects.toThrow('url is necessary')
  })
})

describe('the merchant client', () => {
  const tools = merchantTools
  const client = () => createMerchantHttp(aSide<MerchantFacade>({ Tools: tools }))

  it("carries the store's identity, but not on calls made for the member", async () => {
    await client().post({ url: 'a', data: { storeId: 'mine' } })
    expect(sent().header).toMatchObject({ w_store_id: '8', authorization: 'Bearer fresh' })
    expect(sent().body).toEqual({ storeId: 8, platformId: '1001', channelType: 'H5' })

    await client().post({ url: 'a', statusMode: 'user' })
    expect(sent(1).header).not.toHaveProperty('w_store_id')
    expect(sent(1).body).not.toHaveProperty('storeId')
  })

  it("forgets the store's record before a call that changes it, and again after it", async () => {
    const order: string[] = []
    tools.clearStoreInfoStorage.mockImplementation(() => order.push('forgotten'))
    fetched.mockImplementation(async () => {
      order.push('changed')
      return new Response('{"code":"200"}')
    })
    await client().post({ url: 'a', updateStoreInfo: true })
    await client().post({ url: 'a' })

    expect(order).toEqual(['forgotten', 'changed', 'forgotten', 'changed'])
  })

  it('logs in anew when the login is refused, once', async () => {
    logIn('old')
    answers({ code: 401 }, { code: 200, data: 1 })
    expect(await client().post({ url: 'a' })).toEqual({ code: 200, data: 1, _ok: true })
    expect(sent(1).header.authorization).toBe('Bearer fresh')

    fetched.mockClear()
    answers({ code: '401' })
    expect(await client().post({ url: 'a' })).toEqual({ code: '401', _ok: false })
    expect(fetched).toHaveBeenCalledTimes(2)
    expect(storage.get('token')).toBe('')
  })

  it('names the store of the login that it had to wait for', async () => {
    const store = vi.spyOn(tools, 'getStoreId').mockReturnValue(0)
    tools.getToken.mockImplementationOnce(async () => {
      store.mockReturnValue(9)
      return 'new'
    })
    await client().post({ url: 'a', data: {} })
    expect(sent().body).toMatchObject({ storeId: 9 })
    store.mockRestore()
  })

  it('starts no login for the calls of a login', async () => {
    answers({ code: '401' })
    expect(await client().post({ url: 'a', isLoginCall: true })).toEqual({ _ok: false })
    expect(fetched).not.toHaveBeenCalled()

    logIn('old')
    expect(await client().post({ url: 'a', isLoginCall: true })).toMatchObject({ _ok: false })
    expect(fetched).toHaveBeenCalledTimes(1)
    expect(tools.getToken).not.toHaveBeenCalled()
  })

  it('keeps a login made while an older one was being refused', async () => {
    logIn('old')
    fetched.mockImplementationOnce(async () => {
      logIn('new')
      return new Response('{"code":"401"}')
    })

    expect(await client().post({ url: 'a' })).toMatchObject({ _ok: true })
    expect(sent(1).header.authorization).toBe('Bearer new')
  })

  it('is not sent without a login', async () => {
    tools.getToken.mockResolvedValueOnce(undefined)

    expect(await client().post({ url: 'a', data: { code: 'secret' }, isShowLoad: true })).toEqual({ _ok: false })
    expect(fetched).not.toHaveBeenCalled()
    expect(notices.hideLoading).toHaveBeenCalledTimes(1)
    expect(JSON.stringify(failed.mock.calls)).toMatch(/^\[\["请重新登录",(?!.*secret)/)
    expect(stack.top.refreshing).toBe(false)
  })

  it('names the kind of failure only when no answer came', async () => {
    answers({ code: '403' })
    expect(await client().post({ url: 'a' })).toEqual({ code: '403', _ok: false })
    expect(notices.showToast).toHaveBeenLastCalledWith({ title: '无权限的渠道访问' })

    answers({ code: '500', status: 502 })
    expect(await client().post({ url: 'a' })).toMatchObject({ _ok: false, _failType: 'SystemError' })

    answers(new Error('offline'))
    expect(await client().post({ url: 'a' })).toMatchObject({ _ok: false, _failType: 'SystemError' })
    expect(notices.showToast).toHaveBeenLastCalledWith({ title: '请求错误！！！！' })
  })
})
