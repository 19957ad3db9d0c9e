// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'
import * as stack from '@/runtime/stack'
import type { MerchantFacade } from '../../facade'
import { storage } from '../../storage'
import { aSide } from '../../testing'
import { createStoreSystemTools, type richTextItem } from './system'

// Replaces the functions of the page stack by mocks, so opening a page is only recorded.
vi.mock('@/runtime/stack')

const uploadPic = vi.fn()
const uploadVideo = vi.fn()
const hideLoading = vi.fn()
const fn = aSide<MerchantFacade>()
const tools = createStoreSystemTools(fn)
fn.Tools = aSide<MerchantFacade>({
  Tools: { ...tools, uploadPic, uploadVideo, hideLoading, showLoading() {} },
}).Tools

beforeEach(() => {
  vi.resetAllMocks()
})

it('opens pages the way the link says, tab pages too only then', () => {
  tools.toLink({ path: '/store-app/info/index?storeId=5', query: { storeId: 7 } })
  // The storeId in the path wins over the one in `query`: '5' stays, 7 is dropped.
  expect(stack.pushPage).toHaveBeenLastCalledWith('store-app/info/index', { storeId: '5' })

  tools.toLink({ url: 'https://a.example/b?c=d' })
  // A link with only a `url` opens in the web view page, with the address encoded so that its own
  // "?" and "=" don't mix with the page's query.
  expect(stack.pushPage).toHaveBeenLastCalledWith('packSource/webview/index', {
    url: 'https%3A%2F%2Fa.example%2Fb%3Fc%3Dd',
  })

  tools.toLink({ path: '/pages/mine/index' })
  expect(stack.pushPage).toHaveBeenLastCalledWith('pages/mine/index', {})
  // Without a type even a tab page is pushed; only the explicit `switchTab` below changes tabs.
  expect(stack.switchTab).not.toHaveBeenCalled()
  tools.toLink({ path: '/pages/mine/index', type: 'switchTab' })
  expect(stack.switchTab).toHaveBeenCalledWith('pages/mine/index')

  tools.goHome()
  expect(stack.relaunch).toHaveBeenCalledWith('store-app/home/index', {})
})

it('hands rich content to its editor', () => {
  tools.linkRichText('[]')
  expect(storage.get('store-created-form-rich-text')).toBe('[]')
  expect(stack.pushPage).toHaveBeenCalledWith('store-sub/created-form-rich-text/index', {})
})

it('uploads what rich content shows, and tells how much of it failed', async () => {
  const items: richTextItem[] = [
    { type: 'text', id: '1', data: { value: '好' } },
    { type: 'image', id: '2', data: { path: 'blob:picture' } },
    { type: 'image', id: '3', data: { path: 'blob:broken' } },
    { type: 'video', id: '4', data: { path: 'blob:film' } },
    { type: 'video', id: '5', data: { path: 'https://oss/old.mp4', cover: 'https://oss/old.png' } },
    { type: 'video', id: '6', data: { path: 'blob:lost', cover: 'blob:cover' } },
  ]
  // Kept to show at the end that saving changes its own copy and not the caller's items.
  const before = structuredClone(items)
  uploadPic.mockImplementation(async ([url]) =>
    url === 'blob:picture' ? [{ url: 'https://oss/2.png', status: true }] : [{ url, status: false }],
  )
  uploadVideo.mockImplementation(async ([videoUrl]) => {
    // An online video answers with empty addresses and a false status, so item 5 shows that these
    // don't overwrite its path and cover.
    if (videoUrl.startsWith('https')) return [{ videoUrl: '', coverUrl: '', status: false, online: true }]
    if (videoUrl === 'blob:lost') return [{ videoUrl, coverUrl: '', status: false, online: false }]
    return [{ videoUrl: 'https://oss/4.mp4', coverUrl: 'https://oss/4.png', status: true, online: false }]
  })

  const saved = await tools.saveRichText(items)

  expect(saved.array.map(item => item.data)).toEqual([
    { value: '好' },
    { path: 'https://oss/2.png' },
    { path: 'blob:broken' },
    { path: 'https://oss/4.mp4', cover: 'https://oss/4.png' },
    { path: 'https://oss/old.mp4', cover: 'https://oss/old.png' },
    { path: 'blob:lost', cover: 'blob:cover' },
  ])
  // Items 3 and 6 failed. Item 5 has a false status too, but counts as saved because it is online.
  expect(saved.failed).toBe(2)
  expect(JSON.parse(saved.string)).toEqual(saved.array)
  expect(items).toEqual(before)
  expect(hideLoading).toHaveBeenCalled()
})
