import { appValues } from '@/libs/appValues'
import { scaledAddress } from './scaled'

/** "@@images/a.png" lies under the app's static pictures; any other address stays as it is. */
export const staticAddress = (src: string) =>
  String(src).startsWith('@@') ? appValues.$STATIC_RESOURCE_DOMAIN + src.slice(2) : src

export const pictureAddress = (src: string) => scaledAddress(staticAddress(src))
