// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'
import type { MemberFacade } from '../../facade'
import { storage } from '../../storage'
import { aSide } from '../../testing'
import { createAddressTools } from './address'

const getLocation = vi.fn()
const chooseLocation = vi.fn()
window.appServices = { getLocation, chooseLocation }

const post = vi.fn()
const fn = aSide<MemberFacade>({ Http: { post } })
const tools = createAddressTools(fn)
fn.Tools = aSide<MemberFacade>({ Tools: { ...tools } }).Tools

const geocoded = (more?: object) => ({
  _ok: true,
  data: JSON.stringify({
    result: {
      address_component: { street_number: '中山路1号' },
      ad_info: { province: '福建省', city: '厦门市', district: '思明区', adcode: '350203' },
      address_reference: { town: { id: '350203001', title: '厦港街道' } },
      ...more,
    },
  }),
})
const defaultPlace = { status: false, detailAddress: '西长安街1号', regionCode: '110101', latitude: '39.908824' }

beforeEach(() => {
  localStorage.clear()
  vi.resetAllMocks()
})

it('asks device and server until there is a real place, and then keeps it', async () => {
  localStorage.setItem('cacheLocation', 'null')
  getLocation.mockRejectedValueOnce(new Error('refused'))
  expect(await tools.getCacheLocation()).toMatchObject(defaultPlace)
  expect(storage.get('cacheLocation')).toMatchObject(defaultPlace)
  expect(post).not.toHaveBeenCalled()

  getLocation.mockResolvedValue({ latitude: 24.45, longitude: 118.08 })
  post.mockResolvedValue(geocoded())
  const place = await tools.getCacheLocation()
  expect(post.mock.lastCall?.[0].data).toEqual({ lat: 24.45, lng: 118.08 })
  expect(place).toEqual({
    status: true,
    address: '中山路1号',
    latitude: 24.45,
    longitude: 118.08,
    province: '福建省',
    provinceCode: '350000',
    city: '厦门市',
    cityCode: '350200',
    region: '思明区',
    regionCode: '350203',
    street: '厦港街道',
    streetCode: '350203001',
  })

  expect(await tools.getCacheLocation()).toEqual(place)
  expect(getLocation).toHaveBeenCalledTimes(2)
})

it('keeps the place that the member picked while the device was still looking', async () => {
  const picked = { ...tools.toDefaultAddressInfo(), status: true, address: '鼓浪屿' }
  getLocation.mockImplementation(async () => {
    tools.setCacheLocation(picked)
    throw new Error('too late')
  })

  expect(await tools.getCacheLocation()).toEqual(picked)
  expect(storage.get('cacheLocation')).toEqual(picked)
})

it('keeps the place that the member picks on the map, and offers names for it', async () => {
  chooseLocation.mockResolvedValue({ name: '东门', address: '', latitude: 24.45, longitude: 118.08 })
  post.mockResolvedValue(geocoded())

  const place = await tools.chooseLocation()

  expect(place).toMatchObject({
    status: true,
    address: '东门',
    latitude: 24.45,
    longitude: 118.08,
    regionCode: '350203',
  })
  expect(storage.get('cacheLocation')).toEqual(place)
  expect(await chooseLocation.mock.lastCall?.[0].lookUp(24.45, 118.08)).toEqual([
    { name: '中山路1号', address: '福建省厦门市思明区厦港街道' },
    { name: '厦港街道', address: '福建省厦门市思明区' },
  ])
})

it('keeps a picked place whose region can’t be had', async () => {
  chooseLocation.mockResolvedValue({ name: '东门', address: '', latitude: 24.45, longitude: 118.08 })
  post.mockResolvedValue({ _ok: false })

  const place = await tools.chooseLocation()

  expect(place).toMatchObject({ status: true, address: '东门', latitude: 24.45, city: '' })
  expect(await tools.getCacheLocation()).toEqual(place)
})

it('names a place as the member picked it', async () => {
  post.mockResolvedValue(geocoded({ address_component: undefined }))
  expect(await tools.getLocationToAddress(118, 24, '鼓浪屿')).toMatchObject({ status: true, address: '鼓浪屿' })
})

it.each([
  ['a refusal', { _ok: false }],
  ['no JSON', { _ok: true, data: '<html>' }],
  ['no town', geocoded({ address_reference: {} })],
  ['no area code', geocoded({ ad_info: { province: '福建省', city: '厦门市', district: '思明区' } })],
  ['no street number', geocoded({ address_component: { street_number: null } })],
])('falls back to the default place on %s', async (_, answer) => {
  post.mockResolvedValue(answer)
  expect(await tools.getLocationToAddress(118, 24)).toMatchObject(defaultPlace)
})
