// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { $oFN, $vFN, type MemberFacade, type MerchantFacade } from '@/libs/facade'
import { aSide } from '@/libs/testing'
import { createPage, pageKey } from '@/runtime/page'
import MemberQrcode from './MemberQrcode.vue'

it('waits for a code only while one may come', async () => {
  const post = vi.fn()
  const Tools = { getStoreInfoStorage: async () => ({ mobile: '13800000000' }) } as unknown as MerchantFacade['Tools']
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post } }))
  Object.assign($oFN, aSide<MerchantFacade>({ Http: { post }, Tools }))
  const page = createPage('store-mine/home/index', {}, {}, {} as never, { isTop: () => true, back() {}, replace() {} })
  page.tAppRef = { getQrcodeBase64: async () => 'data:image/png,code' }

  const popup = mount(MemberQrcode, {
    global: { provide: { [pageKey as symbol]: page }, stubs: { tPopup: { template: '<div><slot /></div>' } } },
  })
  const textAfter = async (answer: object) => {
    post.mockResolvedValueOnce(answer)
    popup.vm.open()
    await flushPromises()
    return popup.get('.code').text()
  }

  expect(await textAfter({ _ok: true, data: null })).toBe('这里什么也没有')
  expect(await textAfter({ _ok: false, _failType: true, message: '门店已打烊' })).toBe('门店已打烊')
  expect(await textAfter({ _ok: false, _failType: 'SystemError' })).toContain('点击重试')
  post.mockResolvedValueOnce({ _ok: true, data: 'M1' })
  await popup.get('.code button').trigger('click')
  await flushPromises()
  expect(popup.find('.code img').exists()).toBe(true)
})
