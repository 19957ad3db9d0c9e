// @vitest-environment happy-dom
import { beforeEach, describe, expect, it, vi } from 'vitest'
import type { Page } from '@/runtime/page'
import { $vFN, type MerchantFacade } from '../../facade'
import { storage } from '../../storage'
import { aSide } from '../../testing'
import { createStoreLoginTools } from './login'

const getLoginCode = vi.fn()
const getProfile = vi.fn()
window.appServices = { getLoginCode, getProfile }

const post = vi.fn()
const toLink = vi.fn()
const setHistoryRedirectInfo = vi.fn()
const showModal = vi.fn()
const jumpLogin = vi.fn()
const initMember = vi.fn()
$vFN.Tools = aSide<typeof $vFN>({ Tools: { jumpLogin, initMember } }).Tools

let path: string
const fn = aSide<MerchantFacade>({ Http: { post } })
const tools = createStoreLoginTools(fn)
fn.Tools = aSide<MerchantFacade>({
  Tools: {
    ...tools,
    toLink,
    setHistoryRedirectInfo,
    showModal,
    toWeekString: times => times.map(() => ({ week: '周一', time: '08:00-12:00' })),
    getCurrentPageParams: () => ({ origin: '', query: {}, path }),
  },
}).Tools

const aMerchant = (mobile = '138', store: object | undefined = { storeId: 5 }) => ({
  _ok: true,
  data: { mobile, store },
})

beforeEach(async () => {
  localStorage.clear()
  vi.resetAllMocks()
  path = '/store-app/menu/index'
  storage.set('token', '{"token":"A"}')
  await tools.clearStoreInfoStorage()
})

describe('the store record', () => {
  it('is loaded once, until it is dropped', async () => {
    post.mockResolvedValue(aMerchant('138', { storeId: 5, operateList: '[{}]' }))
    const record = await tools.getStoreInfoStorage()
    expect(record?.store?.operateListParse).toEqual([{ week: '周一', time: '08:00-12:00' }])
    expect(tools.getStoreId()).toBe(5)

    await tools.getStoreInfoStorage()
    expect(post).toHaveBeenCalledTimes(1)
    await tools.getStoreInfoStorageInit()
    expect(post).toHaveBeenCalledTimes(2)
  })

  it.each([undefined, '', '{"weekList":', '{}'])('comes without opening hours when they read %s', async operateList => {
    post.mockResolvedValue(aMerchant('138', { storeId: 5, operateList }))
    expect((await tools.getStoreInfoStorage())?.store).not.toHaveProperty('operateListParse')
  })

  it('is loaded anew for the next member on the device', async () => {
    post.mockResolvedValueOnce(aMerchant('138', { storeId: 5 }))
    await tools.getStoreInfoStorage()

    storage.set('token', '{"token":"B"}')
    expect(tools.verifiyStoreInfo()).toBe(false)
    post.mockResolvedValueOnce(aMerchant('139', { storeId: 6 }))
    expect((await tools.getStoreInfoStorage())?.store?.storeId).toBe(6)
    expect(tools.getStoreId()).toBe(6)
  })

  it('is not taken from an answer that another login overtook', async () => {
    post.mockImplementationOnce(async () => {
      storage.set('token', '{"token":"B"}')
      return aMerchant('138', { storeId: 5 })
    })
    post.mockResolvedValueOnce(aMerchant('139', { storeId: 6 }))
    expect((await tools.getStoreInfoStorage())?.store?.storeId).toBe(6)

    post.mockImplementationOnce(async () => {
      storage.remove('token')
      return aMerchant()
    })
    expect(await tools.getStoreInfoStorageInit()).toBeNull()
    expect(post).toHaveBeenCalledTimes(3)
  })

  it('is asked for anew when it was being changed meanwhile', async () => {
    post.mockImplementationOnce(async () => {
      await tools.clearStoreInfoStorage()
      return aMerchant('138', { storeId: 5 })
    })
    post.mockResolvedValueOnce(aMerchant('138', { storeId: 6 }))
    expect((await tools.getStoreInfoStorage())?.store?.storeId).toBe(6)
  })

  it('is nothing when the server refuses, and nobody is sent anywhere', async () => {
    post.mockResolvedValue({ _ok: false })
    expect(await tools.getStoreInfoStorage()).toBeNull()
    expect(toLink).not.toHaveBeenCalled()
  })
})

describe('the checks', () => {
  const loginPage = '/store-app/login/index'
  const createPage = '/store-app/created/index'
  const bothAsked = { verifiyStore: true, verifiyLogin: true }

  it.each([
    ['', {}, {}, { path: loginPage, query: bothAsked }],
    ['138', undefined, {}, { path: createPage }],
    ['138', { storeId: '' }, { verifiyStore: false }, undefined],
    ['', {}, { verifiyLogin: false }, { path: createPage }],
  ])('of a merchant with mobile "%s" and store %o, asked with %o', async (mobile, store, checks, target) => {
    post.mockResolvedValue({ _ok: true, data: { mobile, store } })
    const record = await tools.getStoreInfoStorage(checks)

    expect(record === null).toBe(target !== undefined)
    expect(toLink.mock.calls).toEqual(target ? [[{ ...target, type: 'redirectTo' }]] : [])
    expect(setHistoryRedirectInfo).toHaveBeenCalledTimes(target?.path === loginPage ? 1 : 0)
  })

  it('fail without opening the page that is open, or replacing a page that did not ask', async () => {
    post.mockResolvedValue(aMerchant(''))
    const page = { isTop: () => false } as Page
    expect(await tools.getStoreInfoStorage({ page })).toBeNull()

    path = loginPage
    expect(await tools.getStoreInfoStorage()).toBeNull()
    expect(toLink).not.toHaveBeenCalled()
    expect(setHistoryRedirectInfo).not.toHaveBeenCalled()
  })
})

describe('a merchant without a token', () => {
  beforeEach(() => storage.remove('token'))

  it('is logged in by a WeChat code, with calls that start no further login', async () => {
    getLoginCode.mockResolvedValue('C')
    getProfile.mockResolvedValue({})
    post.mockResolvedValueOnce({ _ok: true, data: { token: 'N' } }).mockResolvedValueOnce(aMerchant())

    expect(await tools.getToken()).toEqual({ token: 'N' })
    expect(storage.get('token')).toBe('{"token":"N"}')
    expect(initMember).toHaveBeenCalledExactlyOnceWith(true)
    expect(post.mock.calls.map(([{ isLoginCall }]) => isLoginCall)).toEqual([true, true])

    expect(await tools.getToken()).toEqual({ token: 'N' })
    expect(await tools.getStoreInfoStorage()).toMatchObject({ mobile: '138' })
    expect(post).toHaveBeenCalledTimes(2)
  })

  it('reads why a login was refused, while the call that needed it goes on', async () => {
    getLoginCode.mockResolvedValue('C')
    getProfile.mockResolvedValue({})
    post.mockResolvedValue({ _ok: false, message: '已停用' })
    showModal.mockReturnValue(new Promise(() => {}))

    expect(await tools.getToken()).toBeUndefined()
    expect(showModal).toHaveBeenCalledExactlyOnceWith({ title: '提示', content: '已停用' })
  })

  it('comes to the member login page where there is no such code', async () => {
    getLoginCode.mockRejectedValue(new Error('none'))

    expect(await tools.getToken()).toBeUndefined()
    expect(jumpLogin).toHaveBeenCalledOnce()
    expect(post).not.toHaveBeenCalled()
  })

  it('leaves the login code out of the log', async () => {
    const log = vi.spyOn(console, 'log')
    getLoginCode.mockResolvedValue('secret-code')

    expect(await tools.getCode_wxapp()).toBe('secret-code')
    expect(JSON.stringify(log.mock.calls)).not.toContain('secret-code')
  })
})
