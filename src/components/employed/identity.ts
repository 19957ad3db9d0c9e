import { $vFN } from '@/libs/facade'
import { removeImageBase64Header } from '@/libs/utils'

/** Whoever has been identified before can't become somebody else here. */
export function knownIdentity() {
  const { realName, cardNo } = $vFN.Tools.getUserInfo() ?? {}
  return realName && cardNo ? { realName, cardNo } : undefined
}

/** The content of an uploaded picture, as the employment service takes it. Nothing when it can't be had. */
export async function pictureContent([url = '']: string[]) {
  const picture = await $vFN.Tools.fileDownloadImageOnline(url)
  return picture && removeImageBase64Header(picture)
}

/** For a request that can't go out: a picture's content is missing. */
export const unread = { _ok: false, _failType: 'SystemError' } as const
