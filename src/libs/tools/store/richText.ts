/*
 * Saves rich content by working on a copy: pictures and videos are uploaded one after another, and
 * their new addresses replace the device paths in that copy. The result carries the copy, its JSON
 * text and the number of failed uploads; a failed item keeps its old path and doesn't stop the
 * others.
 */
import type { Page } from '@/runtime/page'
import { topPage } from '@/runtime/stack'
import type { MerchantFacade } from '../../facade'
import { cloneLoop } from '../../utils'
import type { richTextItem, savedRichText } from './system'

const quietly = { isShowLoading: false }

/** Uploads what still lies on this device. Answers whether that went well. */
async function upload({ type, data }: richTextItem, { Tools }: MerchantFacade, page?: Page): Promise<boolean> {
  if (type === 'image') {
    const [picture] = await Tools.uploadPic([data.path ?? ''], quietly, page)
    if (picture?.status) data.path = picture.url
    return Boolean(picture?.status)
  }
  if (type === 'video') {
    const [video] = await Tools.uploadVideo([data.path ?? ''], quietly, page)
    if (video?.status) Object.assign(data, { path: video.videoUrl, cover: video.coverUrl })
    // A video that is already online succeeds without a new upload, so its path and cover stay
    // untouched.
    return Boolean(video?.status || video?.online)
  }
  return true
}

export async function saveRichText(fn: MerchantFacade, items: richTextItem[]): Promise<savedRichText> {
  const array = cloneLoop(items)
  const page = topPage()
  let failed = 0
  for (const item of array) {
    // Each upload takes the indicator down when it ends.
    fn.Tools.showLoading({ title: '保存中..' }, page)
    if (!(await upload(item, fn, page))) failed += 1
  }
  fn.Tools.hideLoading(page)
  return { string: JSON.stringify(array), array, failed }
}
