// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'
import { notices } from '@/runtime/notices'
import type { Services } from '@/runtime/services'
import { topPage } from '@/runtime/stack'
import { events } from '../../events'
import { $vFN, type MemberFacade, type Side } from '../../facade'
import type { requestOptions, responseEnvelope } from '../../http/types'
import { aSide } from '../../testing'
import { type chosenVideo, createMediaTools } from './media'

const device = {
  chooseImages: vi.fn<Services['chooseImages']>(),
  chooseVideo: vi.fn<Services['chooseVideo']>(),
  openDocument: vi.fn<Services['openDocument']>(),
}
window.appServices = device

const toLink = vi.fn()
const showLoading = vi.fn()
const hideLoading = vi.fn()
const tools = createMediaTools(aSide<Side>({ Tools: { toLink, showLoading, hideLoading } }))

let answers: object[]
let sent: requestOptions[]

beforeEach(() => {
  vi.resetAllMocks()
  answers = []
  sent = []
  const call = async <T>(options: requestOptions) => {
    sent.push(options)
    return answers.shift() as responseEnvelope<T>
  }
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post: call, uploadFile: call } }))
})

it.each([
  ['https://a.example/x.png', false],
  ['http://a.example/x.png', false],
  ['http://tmp/x.png', true],
  ['http://usr/x.png', true],
  ['blob:http://mall.example/1', true],
  ['file:///x.png', true],
  ['data:image/png;base64,AAAA', true],
])('tells whether %s lies on the device', (path, isLocal) => {
  expect(tools.isLocalImage(path)).toBe(isLocal)
})

it('uploads pictures one after another, whatever becomes of the ones before', async () => {
  const local = 'blob:http://mall.example/'
  const paths = [`${local}1`, 'https://a.example/x.png', `${local}2`, `${local}3`]
  answers = [
    { _ok: false, _failMessage: 'refused', data: { message: 'too large' } },
    { _ok: false, _failMessage: '请重新登录' },
    { _ok: true, data: { url: 'https://oss.example/3.png' } },
  ]

  const list = await tools.uploadPic(paths)

  expect(list).toBe(paths)
  expect(list).toEqual([
    { url: `${local}1`, status: false, online: false, message: 'too large' },
    { url: 'https://a.example/x.png', status: true, online: true, message: '在线的图片' },
    { url: `${local}2`, status: false, online: false, message: '请重新登录' },
    { url: 'https://oss.example/3.png', status: true, online: false },
  ])
  expect(sent.map(({ filePath }) => filePath)).toEqual([`${local}1`, `${local}2`, `${local}3`])
  expect(showLoading.mock.calls.map(([{ title }]) => title)).toEqual([
    '1/4上传中',
    '2/4上传中',
    '3/4上传中',
    '4/4上传中',
  ])
  expect(hideLoading).toHaveBeenCalledTimes(1)
})

it('uploads videos, and gives online ones neither address nor status', async () => {
  answers = [{ _ok: true, data: { videoUrl: 'https://oss.example/v.mp4', coverUrl: 'https://oss.example/v.jpg' } }]

  expect(await tools.uploadVideo(['https://a.example/v.mp4', 'blob:1'], {})).toEqual([
    { coverUrl: '', videoUrl: '', status: false, online: true },
    { coverUrl: 'https://oss.example/v.jpg', videoUrl: 'https://oss.example/v.mp4', status: true, online: false },
  ])
  expect(showLoading).not.toHaveBeenCalled()
})

it('takes the server’s copy of a picture that the browser may not read', async () => {
  const fetch = vi.spyOn(globalThis, 'fetch').mockImplementation(async () => new Response('', { status: 404 }))
  vi.spyOn(console, 'error').mockReturnValue()
  answers = [{ _ok: true, data: 'data:image/png;base64,AAAA' }, { _ok: false }]

  expect(await tools.fileDownloadImage('https://a.example/x.png')).toBe('data:image/png;base64,AAAA')
  fetch.mockRejectedValue(new TypeError('refused'))
  expect(await tools.fileDownloadImage('https://a.example/x.png')).toBeUndefined()
  expect(sent[0]?.data).toEqual({ type: 1, url: 'https://a.example/x.png' })

  fetch.mockImplementation(async () => new Response('picture'))
  expect(await tools.fileDownloadImage('https://a.example/x.png')).toMatch(/^blob:/)
  for (const source of ['', 'data:image/png;base64,AAAA', 'blob:http://mall.example/1']) {
    expect(await tools.fileDownloadImage(source)).toBe(source || undefined)
  }
  expect(sent).toHaveLength(2)
})

it('crops a picture on a page of its own, which answers the newest call alone', async () => {
  device.chooseImages.mockResolvedValue([{ path: 'blob:http://mall.example/1', width: 1, height: 1, size: 1 }])
  const earlier = vi.fn()
  tools.cutImage().then(earlier)
  const cut = tools.cutImage({ height: 300, lockRatio: false })
  await vi.waitFor(() => expect(toLink).toHaveBeenCalledTimes(2))

  expect(toLink).toHaveBeenLastCalledWith({
    path: '/tool-page/cut-image/index',
    query: {
      width: 560,
      height: 300,
      lockWidth: true,
      lockHeight: true,
      lockRatio: false,
      reType: 'online',
      imageUrl: 'blob%3Ahttp%3A%2F%2Fmall.example%2F1',
    },
  })
  const result = { url: 'https://oss.example/1.png', tempFilePath: 'blob:2' }
  events.emit('changeCutImage', result)
  expect(await cut).toBe(result)
  expect(earlier).not.toHaveBeenCalled()
})

it('opens the video page with what the member picked, and tells when it cannot be read', async () => {
  device.chooseVideo.mockRejectedValueOnce(new Error('视频无法读取，请换一个'))
  tools.chooseVideo()
  await vi.waitFor(() => expect(notices.toast?.title).toBe('视频无法读取，请换一个'))
  expect(toLink).not.toHaveBeenCalled()

  device.chooseVideo.mockResolvedValue({ path: 'blob:http://a/1', width: 640, height: 360, size: 9, seconds: 12.6 })
  const chosen = tools.chooseVideo()
  await vi.waitFor(() => expect(toLink).toHaveBeenCalled())
  expect(toLink).toHaveBeenCalledWith({
    path: '/tool-page/choose-video/index',
    query: { width: 640, height: 360, size: 9, url: 'blob%3Ahttp%3A%2F%2Fa%2F1', seconds: '13' },
  })
  events.emit('changeChooseVideo', { url: 'https://oss.example/v.mp4' } as chosenVideo)
  expect(await chosen).toEqual({ url: 'https://oss.example/v.mp4' })
})

it('hides the loading indicator when a document cannot be opened', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  device.openDocument.mockRejectedValue(new Error('status 404'))

  tools.saveFile('https://a.example/contract.pdf')

  expect(showLoading).toHaveBeenCalledWith({ title: '加载中' }, topPage())
  await vi.waitFor(() => expect(hideLoading).toHaveBeenCalled())
})
