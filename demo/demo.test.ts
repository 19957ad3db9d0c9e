import { expect, it, vi } from 'vitest'
import { start } from './testPlatform'

const memberItem = 'mall-portal-api/api/member/info/getMemberItem'
const loginCode = 'mall-portal-api/api/login/loginCode'

it('opens the member services to whoever logged in, and keeps the password to itself', async () => {
  const { call, logIn } = start()

  const answer = await call(memberItem, {}, { token: await logIn() })

  expect(answer).toMatchObject({ code: '200', data: { memberCode: 'M10001', mobile: '13800000000' } })
  expect(JSON.stringify(answer)).not.toContain('123456')
})

it.each([
  ['a wrong password', 'mall-portal-api/api/login/loginPwd', { mobile: '13800000000', password: '654321' }, {}, '400'],
  ['an account without a password', 'mall-portal-api/api/login/loginPwd', { mobile: '', password: '' }, {}, '400'],
  ['a wrong SMS code', loginCode, { mobile: '13800000000', code: '0000' }, {}, '400'],
  ['no token', memberItem, {}, {}, '401'],
  ['a made-up token', memberItem, {}, { token: { tokenHead: 'Bearer ', token: 'x' } }, '401'],
  ['another platform id', 'mall-portal-api/api/login/getPlatform', {}, { headers: { opSiteId: '7' } }, '403'],
])('refuses %s', async (_case, path, data, sent, code) => {
  const { call } = start()

  expect(await call(path, data, sent)).toMatchObject({ status: 200, code, data: null })
})

it('makes a new member of an unknown mobile that logs in by SMS code, once', async () => {
  const { call, records } = start()
  const before = records.accounts.length

  await call(loginCode, { mobile: '13911112222', code: '1234' })
  const token = (await call(loginCode, { mobile: '13911112222', code: '1234' })).data

  expect(records.accounts).toHaveLength(before + 1)
  expect((await call(memberItem, {}, { token })).data).toMatchObject({ mobile: '13911112222', nickName: '会员2222' })
})

it('sends an SMS code only after the picture was turned upright, and takes each picture once', async () => {
  const { call, records } = start()
  const getCode = (degree: number, imageKey: string) =>
    call('mall-portal-api/api/login/getCode', { mobile: '13800000000', type: 2, degree, imageKey })
  const getPicture = async () => (await call('mall-site-portal/portal-login/login/getImageCode')).data
  const [first, second] = [await getPicture(), await getPicture()]
  records.tilts.set(first.imageKey, 350)
  records.tilts.set(second.imageKey, 90)

  expect((await getCode(-5, first.imageKey)).code).toBe('200')
  expect((await getCode(-5, first.imageKey)).code).toBe('500')
  expect((await getCode(270, second.imageKey)).code).toBe('500')
})

it('closes the domain of a programme that the tenant has not enabled', async () => {
  vi.spyOn(console, 'warn').mockReturnValue()
  const { call, records } = start()
  const askDomain = async () => (await call('api/any', {}, { domain: 'GROUP_BOOKING_DOMAIN' })).code

  expect(await askDomain()).toBe('404')
  records.platform.authAppLst = []
  expect(await askDomain()).toBe('403')
})

it('names its own files by the address that the caller used, also inside JSON texts', async () => {
  const { app, call } = start()

  const { data } = await call('mall-portal-api/api/login/getPlatform')
  expect(data.ossDomain).toBe('http://mall.test:81/media')

  const file = await app.request(`${data.ossDomain}/resource/1001/1/default.json?timestamp=1`)
  const { view } = JSON.parse((await file.json()).templateContext)
  const picture = await app.request(`${view[1].config.list[0].img}?x-oss-process=image/resize,w_200`)
  expect(picture.headers.get('Content-Type')).toBe('image/svg+xml')
  expect(picture.headers.get('Access-Control-Allow-Origin')).toBe('*')
})

it('keeps an uploaded picture and hands it out again, whole, in part and as text', async () => {
  const { app, call, logIn } = start()
  const token = await logIn()
  const form = new FormData()
  form.append('file', new File(['0123456789'], 'a.png', { type: 'image/png' }))

  const upload = await app.request('http://mall.test/APP_MAIN_DOMAIN/mall-portal-api/api/member/file/upload?type=1', {
    method: 'POST',
    headers: { opSiteId: '1001', Authorization: token.tokenHead + token.token },
    body: form,
  })
  const { url } = (await upload.json()).data

  expect(await (await app.request(url)).text()).toBe('0123456789')
  const part = await app.request(url, { headers: { Range: 'bytes=2-4' } })
  expect([part.status, part.headers.get('Content-Range'), await part.text()]).toEqual([206, 'bytes 2-4/10', '234'])
  expect((await call('mall-portal-api/api/member/file/download', { type: 1, url }, { token })).data).toBe(
    `data:image/png;base64,${btoa('0123456789')}`,
  )
})

it('says aloud which path it does not know', async () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue()
  const { call } = start()

  expect((await call('mall-portal-api/api/no/such')).status).toBe(404)
  expect(warn).toHaveBeenCalledWith(expect.stringContaining('POST /APP_MAIN_DOMAIN/mall-portal-api/api/no/such'))
})

it('gives each entry of a page a name and a picture of its own', () => {
  const { records } = start()

  for (const page of ['home', 'buy', 'mine', 'work']) {
    const entries = records.ways.filter(({ on }) => on === page)
    expect(new Set(entries.map(({ title }) => title)).size, page).toBe(entries.length)
    expect(new Set(entries.map(({ picture }) => picture)).size, page).toBe(entries.length)
  }
})

it('keeps the favourites of a store apart from the same goods of the mall', async () => {
  const { call, records, logIn } = start()
  const token = await logIn('13800000001')
  const [{ productId } = {}] = records.localStores[3]?.goods_list ?? []

  await call('mall-portal-api/api/member/collect/collectProduct', { productId }, { token })

  const { data } = await call('mall-portal-api/api/member/collect/list', {}, { token })
  expect(data.list.slice(0, 2)).toMatchObject([{ productId, appCode: 'o2o-store' }, { appCode: '' }])
  const sold = await call('api/goods/detail', { productId }, { domain: 'STORE_MAIN_DOMAIN' })
  expect(sold.data.store.id).toBe(records.localStores[3]?.id)
})
