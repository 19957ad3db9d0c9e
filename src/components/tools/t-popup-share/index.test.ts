// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { $vFN } from '@/libs/facade'
import { $store } from '@/libs/store'
import { aSide } from '@/libs/testing'
import type { userInfo } from '@/types/member'
import tPopupShare from './index.vue'

const copied = vi.fn(async (_text: string) => {})
const showLoginBox = vi.fn()

beforeEach(() => {
  copied.mockClear()
  const { Tools } = aSide<typeof $vFN>({
    Tools: {
      getChannelType: () => 'H5',
      getLocationOrigin: () => 'https://mall.example/1001#/',
      getShareUrl: async () => '/pages/home/index?mid=M1',
      setClipboardData: copied,
      showLoginBox,
    },
  })
  $vFN.Tools = Tools
  $store.set_userInfo({ memberCode: 'M1' } as userInfo)
})

const draw = () => {
  const sheet = mount(tPopupShare)
  const names = () => sheet.findAll('button').map(button => button.text())
  const tap = async (name: string) => {
    await sheet
      .findAll('button')
      .find(button => button.text() === name)
      ?.trigger('click')
    await flushPromises()
  }
  const isOpen = () => sheet.find('[role=dialog]').classes('shown')
  return { sheet, names, tap, isOpen }
}

it('copies a link that opens outside the app, and leaves foreign ones alone', async () => {
  const { sheet, tap } = draw()
  for (const link of ['/packGoodsDetail/shop/index?id=5&mid=M1', '', 'https://other.example/a']) {
    sheet.vm.open({ link })
    await flushPromises()
    await tap('复制链接')
  }

  expect(copied.mock.calls.flat()).toEqual([
    'https://mall.example/1001#/packGoodsDetail/shop/index?id=5&mid=M1',
    'https://mall.example/1001#/pages/home/index?mid=M1',
    'https://other.example/a',
  ])
})

it('offers a poster only to pages that can draw one, and makes way for it', async () => {
  const { sheet, names, tap, isOpen } = draw()
  const posterConfig = vi.fn()

  sheet.vm.open({ posterConfig })
  await flushPromises()
  await tap('生成海报')
  expect(posterConfig).toHaveBeenCalledOnce()
  expect(isOpen()).toBe(false)

  sheet.vm.open({})
  await flushPromises()
  expect(names()).toEqual(['复制链接', '取消'])
})

it('asks a guest to log in', async () => {
  $store.set_userInfo(null)
  const { sheet, isOpen } = draw()

  sheet.vm.open({})
  await flushPromises()

  expect(showLoginBox).toHaveBeenCalledOnce()
  expect(isOpen()).toBe(false)
})
