import { showToast } from '@/runtime/notices'
import type { Page } from '@/runtime/page'
import { download } from '@/runtime/request'
import { services } from '@/runtime/services'
import { topPage } from '@/runtime/stack'
import { type AppEvents, events } from '../../events'
import { $vFN, type Side } from '../../facade'
import type { responseEnvelope } from '../../http/types'
import { isBase64, optionalChain } from '../../utils'

export interface uploadedPic {
  url: string
  status: boolean
  online: boolean
  message?: string
}

export interface uploadedVideo {
  coverUrl: string
  videoUrl: string
  status: boolean
  online: boolean
  message?: string
}

export interface pickedVideo {
  width: number
  height: number
  size: number
  url: string
  seconds: string
}

export interface chosenVideo {
  url: string
  cover: string
  width: number
  height: number
  size: number
  seconds: string
  defaultCover?: string
}

export interface cutImageOptions {
  width?: number
  height?: number
  lockWidth?: boolean
  lockHeight?: boolean
  lockRatio?: boolean
  /** "online": the picture is uploaded and its address answered. */
  reType?: 'online' | 'local'
}

export interface cutImageResult {
  url: string
  tempFilePath: string
  [field: string]: unknown
}

export interface MediaTools {
  /**
   * In the given list itself each path gives way to its entry: of a list that is shown, hand over a copy. `page` is the one
   * that waits, the one on top when absent.
   */
  uploadPic(
    paths: string[],
    options?: { isShowLoading?: boolean; onProgress?(percent: number): void },
    page?: Page,
  ): Promise<uploadedPic[]>
  uploadVideo(paths: string[], options?: { isShowLoading?: boolean }, page?: Page): Promise<uploadedVideo[]>
  uploadBase64(text: string, type: number): Promise<unknown>
  uploadBase64Image(text: string): Promise<unknown>
  isLocalImage(path: string): boolean
  /** A source that a canvas may draw, or nothing. */
  fileDownloadImage(source?: string | null): Promise<string | undefined>
  /** The server's copy of a picture, as a data URL. */
  fileDownloadImageOnline(url: string): Promise<string | undefined>
  downloadFile(url: string): Promise<string | null>
  getLocalImage<T>(value: T): Promise<T>
  chooseVideoFile(): Promise<pickedVideo>
  chooseVideo(): Promise<chosenVideo>
  cutImage(options?: cutImageOptions): Promise<cutImageResult>
  openDocument(url: string): void
  saveFile(url: string): void
  playVideo(options: { cover?: string; video: string; maximumview?: number | string }): void
  playAudio(options: { url: string; maximumview?: number | string }): void
  saveFileVideo(list: unknown[]): void
  saveFileImages(list: unknown[]): void
}

/** In a phone shell `http://usr/` and `http://tmp/` name files of the device; a browser's begin with `blob:`. */
const isLocalImage = (path: string) => !/^(https:\/\/|http:\/\/(?!(usr|tmp)\/))/.test(path)

const failText = (answer: responseEnvelope) => optionalChain<string>(answer.data, 'message') ?? answer._failMessage

async function fileDownloadImageOnline(url: string) {
  const answer = await $vFN.Http.post<string>({
    url: 'mall-portal-api/api/member/file/download',
    data: { type: 1, url },
  })
  return answer._ok ? answer.data : undefined
}

async function downloadFile(url: string) {
  const answer = await download({ url }).catch(error => console.error('downloadFile', error))
  if (answer?.statusCode === 200) return answer.filePath
  if (answer) console.error('downloadFile', answer.statusCode)
  return null
}

async function uploadBase64(file: string, type: number) {
  const answer = await $vFN.Http.post({ url: 'mall-portal-api/api/member/file/uploadBase64', data: { file, type } })
  return answer._ok ? answer.data : null
}

/** A choice that fails tells the member why. Then it goes no further, like one that was cancelled. */
const picked = <T>(choice: Promise<T>) =>
  new Promise<T>(resolve => {
    choice.then(resolve, error => showToast({ title: error.message }))
  })

async function chooseVideoFile() {
  const { width, height, size, path, seconds } = await picked(services.chooseVideo())
  return { width, height, size, url: path, seconds: String(Math.round(seconds)) }
}

/** What a tool page hands back. A newer wait takes the place of an older one, which then never ends. */
function handedBack<E extends 'changeChooseVideo' | 'changeCutImage'>(event: E): Promise<AppEvents[E]> {
  events.off(event)
  return new Promise(resolve => events.once(event, resolve))
}

export function createMediaTools(fn: Side): MediaTools {
  /** One after another, each entry in its path's place; a failed one doesn't keep the others back. */
  async function upload<Entry>(
    paths: string[],
    { isShowLoading = false },
    page: Page | undefined,
    entryOf: (path: string) => Promise<Entry> | Entry,
  ) {
    const list = paths as (string | Entry)[]
    for (const [at, path] of paths.entries()) {
      if (isShowLoading) fn.Tools.showLoading({ title: `${at + 1}/${paths.length}上传中` }, page)
      list[at] = await entryOf(path)
    }
    fn.Tools.hideLoading(page)
    return list as Entry[]
  }
  const loud: Parameters<MediaTools['uploadPic']>[1] & object = { isShowLoading: true }

  async function openDocument(url: string) {
    const page = topPage()
    fn.Tools.showLoading({ title: '加载中' }, page)
    const failure = await services.openDocument(url).then(
      () => undefined,
      error => error,
    )
    fn.Tools.hideLoading(page)
    if (!failure) return
    console.error('openDocument', failure)
    if (topPage() === page) showToast({ title: '文件打开失败，请稍后重试' })
  }

  return {
    isLocalImage,

    uploadPic: (paths, options = loud, page = topPage()) =>
      upload<uploadedPic>(paths, options, page, async url => {
        if (!isLocalImage(url)) return { url, status: true, online: true, message: '在线的图片' }

        const answer = await $vFN.Http.uploadFile<{ url?: string }>(
          {
            url: 'mall-portal-api/api/member/file/upload',
            params: { type: 1 },
            name: 'file',
            filePath: url,
            onProgressUpdate: options.onProgress,
          },
          page,
        )
        const uploaded = answer._ok && answer.data?.url
        if (uploaded) return { url: uploaded, status: true, online: false }
        return { url, status: false, online: false, message: failText(answer) }
      }),

    uploadVideo: (paths, options = loud, page = topPage()) =>
      upload<uploadedVideo>(paths, options, page, async videoUrl => {
        if (!isLocalImage(videoUrl)) return { coverUrl: '', videoUrl: '', status: false, online: true }

        const answer = await $vFN.Http.uploadFile<{ coverUrl?: string; videoUrl?: string }>(
          {
            url: 'mall-portal-api/api/member/file/uploadVideo',
            name: 'file',
            filePath: videoUrl,
          },
          page,
        )
        const uploaded = answer._ok && answer.data?.videoUrl
        if (uploaded) return { coverUrl: answer.data.coverUrl ?? '', videoUrl: uploaded, status: true, online: false }
        return { coverUrl: '', videoUrl, status: false, online: false, message: failText(answer) }
      }),

    uploadBase64,
    uploadBase64Image: text => uploadBase64(text, 1),

    async fileDownloadImage(source) {
      if (!source || isBase64(source) || isLocalImage(source)) return source || undefined
      return (await downloadFile(source)) ?? fileDownloadImageOnline(source)
    },
    fileDownloadImageOnline,
    downloadFile,
    getLocalImage: async value => value,

    chooseVideoFile,

    async chooseVideo() {
      const video = await chooseVideoFile()
      const chosen = handedBack('changeChooseVideo')
      fn.Tools.toLink({
        path: '/tool-page/choose-video/index',
        query: { ...video, url: encodeURIComponent(video.url) },
      })
      return chosen
    },

    async cutImage(options) {
      const [picture] = await picked(services.chooseImages({ count: 1 }))
      const cut = handedBack('changeCutImage')
      const query = { width: 560, height: 560, lockWidth: true, lockHeight: true, lockRatio: true, reType: 'online' }
      fn.Tools.toLink({
        path: '/tool-page/cut-image/index',
        query: { ...query, ...options, imageUrl: encodeURIComponent(picture?.path ?? '') },
      })
      return cut
    },

    openDocument,
    saveFile: openDocument,

    playVideo: ({ cover = '', video, maximumview }) =>
      fn.Tools.toLink({
        path: '/tool-page/video-play/index',
        query: { cover: encodeURIComponent(cover), video: encodeURIComponent(video), maximumview },
      }),
    playAudio: ({ url, maximumview }) =>
      fn.Tools.toLink({ path: '/tool-page/audio-play/index', query: { url: encodeURIComponent(url), maximumview } }),

    saveFileVideo() {},
    saveFileImages() {},
  }
}
