import { appValues } from '@/libs/appValues'

/** "@@images/a.png" lies under the app's static pictures; any other address stays as it is. */
export const staticAddress = (src: string) =>
  String(src).startsWith('@@') ? appValues.$STATIC_RESOURCE_DOMAIN + src.slice(2) : src

/** The storage turns pictures upright and sends them no wider than a phone needs. */
const upright = '?x-oss-process=image/auto-orient,1/resize,m_lfit,w_750'

export function pictureAddress(src: string): string {
  const address = staticAddress(src)
  // Scaling would stop a GIF from moving, and local pictures take no query.
  if (!/^https?:\/\//i.test(address) || /\.(gif|GIF)/.test(address)) return address
  return address.split('?')[0] + upright
}
