import type { Side } from '../../facade'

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
  /** Each path of the list gives way to its entry, one after another. */
  uploadPic(paths: string[], options?: { isShowLoading?: boolean }): Promise<uploadedPic[]>
  uploadVideo(paths: string[], options?: { isShowLoading?: boolean }): Promise<uploadedVideo[]>
  uploadBase64(text: string, type: number): Promise<unknown>
  uploadBase64Image(text: string): Promise<unknown>
  isLocalImage(path: string): boolean
  /** A source that a canvas may draw, or nothing. */
  fileDownloadImage(source?: string | null): Promise<string | null | undefined>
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

export declare function createMediaTools(fn: Side): MediaTools
