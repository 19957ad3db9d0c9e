// @vitest-environment happy-dom
import { beforeEach, describe, expect, it, vi } from 'vitest'
import type { Page } from '@/runtime/page'
import type { MerchantFacade } from '../../facade'
import { aSide } from '../../testing'
import type { PageFrame } from '../global/get'
import { cacheStore } from './cache'
import { createStoreGetTools } from './get'

const post = vi.fn()
const getStoreInfoStorage = vi.fn()
const getStoreInfoStorageInit = vi.fn()
const getPosterBase64 = vi.fn()
const generateCode = vi.fn()
const getshareH5Qrcode = vi.fn()

const fn = aSide<MerchantFacade>({ Http: { post } })
const tools = createStoreGetTools(fn)
fn.Tools = aSide<MerchantFacade>({
  Tools: {
    ...tools,
    getStoreInfoStorage,
    getStoreInfoStorageInit,
    getPosterBase64,
    generateCode,
    getshareH5Qrcode,
    showLoading() {},
    hideLoading() {},
  },
}).Tools

beforeEach(() => {
  vi.resetAllMocks()
  cacheStore(null)
})

it('trusts a granted certification and asks the server about any other', async () => {
  cacheStore({ store: { authStatus: 3 } })
  expect(await tools.getStoreAuthStatus()).toEqual({ status: true, type: 3, failMsg: '', desc: '认证已通过' })
  expect(getStoreInfoStorageInit).not.toHaveBeenCalled()

  cacheStore({ store: { authStatus: 1 } })
  getStoreInfoStorageInit.mockResolvedValueOnce({ store: { authStatus: 2, failMsg: '照片不清' } })
  expect(await tools.getStoreAuthStatus()).toEqual({ status: false, type: 2, failMsg: '照片不清', desc: '门店认证中' })

  getStoreInfoStorageInit.mockResolvedValueOnce(null)
  expect(await tools.getStoreAuthStatus()).toEqual({ status: false, type: 0, failMsg: '', desc: '未开通门店' })
})

it('looks once more before it says that there is no store', async () => {
  getStoreInfoStorageInit.mockResolvedValueOnce({ store: {} }).mockResolvedValueOnce({ store: { storeId: 5 } })
  expect([await tools.isStoreCreatedStatus(), await tools.isStoreCreatedStatus()]).toEqual([false, true])

  cacheStore({ store: { storeId: 5 } })
  expect(await tools.isStoreCreatedStatus()).toBe(true)
  expect(getStoreInfoStorageInit).toHaveBeenCalledTimes(2)
})

it('makes the store the recommender of what is shared', async () => {
  const frame: PageFrame = {}
  expect(tools.toStoreManageShareFounderCode({})).toEqual({ query: {} })

  cacheStore({ memberCode: 'M1', store: { storeMemberCode: 'S1' } })
  const link = { query: { mid: 'old', id: 3 } }
  expect(tools.toStoreManageShareFounderCode(link)).toBe(link)
  expect(link.query).toEqual({ mid: 'S1', id: 3 })
  expect(tools.getMyMemberCode()).toBe('M1')

  getshareH5Qrcode.mockResolvedValue('blob:code')
  expect(await tools.getStoreManageShareQrcode({ path: '/store-app/home/index' }, frame)).toBeUndefined()
  generateCode.mockResolvedValue('scene')
  expect(await tools.getStoreManageShareQrcode({ path: '/store-app/home/index' }, frame)).toBe('blob:code')
  expect(generateCode).toHaveBeenCalledWith({ path: '/store-app/home/index', query: { mid: 'S1' } })
  expect(getshareH5Qrcode).toHaveBeenCalledExactlyOnceWith('scene', frame)
})

describe('the share cover', () => {
  const page = { tAppRef: {} } as Page

  it('is drawn from the store and saved', async () => {
    getStoreInfoStorage.mockResolvedValue({
      store: { icon: 'i.png', name: '小店', locationName: '二楼', locationAddress: '中山路' },
    })
    getPosterBase64.mockResolvedValue('https://oss/cover.png')
    post.mockResolvedValue({ _ok: true })

    expect(await tools.setStoreShareCover(page)).toBe(true)
    expect(getPosterBase64.mock.lastCall?.[0]).toMatchObject({
      reType: 'online',
      option: { storeIcon: 'i.png', storeName: '小店', address: '中山路' },
    })
    expect(post.mock.lastCall?.[0].data).toEqual({ shareCover: 'https://oss/cover.png' })
  })

  it.each([
    ['without a store record', null, 'https://oss/cover.png'],
    ['when its upload failed', { store: { name: '小店' } }, ''],
  ])('stays as it is %s', async (_, record, image) => {
    getStoreInfoStorage.mockResolvedValue(record)
    getPosterBase64.mockResolvedValue(image)

    expect(await tools.setStoreShareCover(page)).toBe(false)
    expect(post).not.toHaveBeenCalled()
  })
})

it('turns a position into a region, or says why not', async () => {
  const result = {
    ad_info: { province: '福建省', city: '厦门市', district: '思明区', adcode: '350203' },
    address_reference: { town: { id: '350203001', title: '厦港街道' } },
  }
  post.mockResolvedValueOnce({ _ok: true, data: JSON.stringify({ result }) })
  expect(await tools.latAndLngToAddress(24, 118)).toEqual({
    province: '福建省',
    provinceCode: '350000',
    city: '厦门市',
    cityCode: '350200',
    region: '思明区',
    regionCode: '350203',
    street: '厦港街道',
    streetCode: '350203001',
  })

  post.mockResolvedValueOnce({ _ok: false, message: '超出范围' })
  expect(await tools.latAndLngToAddress(0, 0)).toEqual({ message: '超出范围' })

  post.mockResolvedValueOnce({ _ok: true, message: '操作成功', data: '{"result":{"ad_info":{"adcode":null}}}' })
  expect(await tools.latAndLngToAddress(0, 0)).toEqual({ message: '系统异常' })
})

it.each([
  [20, 100, '8.3'],
  ['', '100', '10'],
  ['50', 100, '6.6'],
])('a gift of "%s" on %s is a discount of %s', (gift, recharge, discount) => {
  expect(tools.rechargeGiveToDiscountAmount(gift, recharge).discountAmount).toBe(discount)
})
