/*
 * Takes in pictures and videos from signed-in members, keeps them among the records under a fresh
 * random path and answers with that path. Uploaded files and base64 text come in by different
 * routes but end in the same storage. The download service goes the other way and turns a stored
 * file back into a data URL.
 */
import { randomUUID } from 'node:crypto'
import { photo } from '../pictures/photo'
import { type Area, type MemberCall, refuse, service, signedIn } from '../service'
import { findFile, storeFile } from '../storage'

/** Puts a file into the object storage and answers its path. */
const keep = ({ records }: MemberCall, type: string, body: Uint8Array<ArrayBuffer>) =>
  storeFile(records, `/media/upload/${randomUUID()}`, { type, body })

async function upload(call: MemberCall, file: unknown, kind: 'image' | 'video') {
  if (!(file instanceof File)) refuse('请选择要上传的文件')
  if (!file.type.startsWith(`${kind}/`)) refuse('文件格式不支持')
  return keep(call, file.type, new Uint8Array(await file.arrayBuffer()))
}

export const area: Area = {
  records: () => ({ files: new Map() }),
  services: [
    service('mall-portal-api/api/member/file/upload', signedIn, async (call, { file }: { file: File }) => ({
      url: await upload(call, file, 'image'),
    })),
    service('mall-portal-api/api/member/file/uploadVideo', signedIn, async (call, { file }: { file: File }) => ({
      videoUrl: await upload(call, file, 'video'),
      coverUrl: photo('camera', 'sky'),
    })),
    service('mall-portal-api/api/member/file/uploadBase64', signedIn, (call, { file }: { file: string }) => {
      // The prefix is optional. `data:image/webp;base64,AAAA` gives image/webp and AAAA, while a
      // bare `AAAA` leaves the type undefined, so that image/png applies. Empty text matches
      // nothing and is refused below.
      const [, type = 'image/png', content = ''] = /^(?:data:(image\/[\w.+-]+);base64,)?(.+)$/s.exec(file) ?? []
      if (!content) refuse('图片内容为空')
      return { url: keep(call, type, Uint8Array.from(Buffer.from(content, 'base64'))) }
    }),
    // The real platform fetches any picture for the app's canvas; this one only knows its own.
    service('mall-portal-api/api/member/file/download', signedIn, ({ records }, { url }: { url: string }) => {
      // Files are stored by path, so a full URL has to lose its origin first.
      const path = URL.canParse(url) ? new URL(url).pathname : url
      const file = findFile(path, records) ?? refuse('图片下载失败')
      return `data:${file.type};base64,${Buffer.from(file.body).toString('base64')}`
    }),
  ],
}
