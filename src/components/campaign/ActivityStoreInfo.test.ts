// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import ActivityStoreInfo from './ActivityStoreInfo.vue'

it.each([
  ['杭州市环城北路318号', '环北生活广场一楼', '杭州市环城北路318号 环北生活广场一楼'],
  ['杭州市环城北路318号', '环城北路318号', '杭州市环城北路318号'],
  ['杭州市环城北路318号', null, '杭州市环城北路318号'],
])('says where a store at %s, %s is, each part once', (locationAddress, locationName, text) => {
  const store = mount(ActivityStoreInfo, {
    props: { storeInfo: { locationAddress, locationName } as never },
    global: { stubs: { TImageBox: true, OwnerQrcode: true } },
  })
  expect(store.find('small').text()).toBe(text)
})
