// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'
import { $oFN, type MerchantFacade } from '@/libs/facade'
import { onPage } from '@/libs/mixins/testPage'
import { aSide } from '@/libs/testing'
import { currentPage } from '@/runtime/page'
import { scanCustomer } from './scan'

const showToast = vi.hoisted(() => vi.fn())
vi.mock('@/runtime/notices', async load => ({ ...(await load<object>()), showToast }))

const post = vi.fn()
const toLink = vi.fn()
const scanCode = vi.fn()
window.appServices = { scanCode }
Object.assign($oFN, aSide<MerchantFacade>({ Http: { post }, Tools: { toLink } }))

const { page } = onPage(() => Object.assign(currentPage().self, { side: 'merchant' }))
async function scan(text: string, answer?: unknown) {
  scanCode.mockResolvedValue(text)
  post.mockResolvedValue({ _ok: answer !== undefined, data: answer })
  await scanCustomer(page, 501)
}

beforeEach(() => vi.clearAllMocks())

it.each([
  [
    'storeId=501&type=blind-box&id=88',
    '/store-manage/scan/blind-box/index',
    { storeId: '501', type: 'blind-box', id: '88' },
  ],
  [
    'storeId=501&type=invite-prize&id=9&x=1',
    '/store-manage/scan/invite-prize/index',
    { storeId: '501', type: 'invite-prize', id: '9' },
  ],
])('opens the write-off of the prize in "%s"', async (text, path, query) => {
  await scan(text)
  expect(toLink).toHaveBeenCalledExactlyOnceWith({ path, query })
  expect(post).not.toHaveBeenCalled()
})

it.each([
  ['storeId=7&type=blind-box&id=88', '核销内容不属于您的门店'],
  ['type=blind-box&id=88', '核销内容不属于您的门店'],
  ['https://mall.example/#/store-app/pay-cashier/index?storeId=501', '二维码无效'],
  ['storeId=501&type=../../set-up/home&id=1', '二维码无效'],
])('opens nothing for "%s"', async (text, message) => {
  await scan(text)
  expect(showToast).toHaveBeenCalledExactlyOnceWith({ title: message })
  expect([toLink, post].some(one => one.mock.calls.length)).toBe(false)
})

it('finds whose card it is, and sends no more of the code than that takes', async () => {
  await scan('storeId=501&type=secondary-card&id=5&mobile=138&isAdmin=1', { storeMemberId: 70 })
  expect(post.mock.lastCall?.[0].data).toEqual({ storeId: '501', type: 'secondary-card', id: '5', mobile: '138' })
  expect(toLink.mock.lastCall?.[0].query).toEqual({ storeMemberCardId: '5', storeMemberId: 70 })
})

it.each([
  ['13800000000', { mobile: '13800000000' }],
  ['null', undefined],
  ['', undefined],
  [null, undefined],
])('knows a customer by their code when the platform answers %j', async (answer, query) => {
  await scan('b7e1', answer)
  expect(toLink.mock.lastCall?.[0].query).toEqual(query)
  expect(showToast).toHaveBeenCalledTimes(query ? 0 : 1)
})
