import { showToast } from '../notices'
import { inSystemDialog } from './dialog'
import { onParentMessage, postToParent } from './frame'
import { getNetworkType, getSystemInfo, isIos } from './system'
import type { Services } from './types'

export { mapTiles } from './mapTiles'
export type * from './types'

declare global {
  interface Window {
    /** What a native shell or a test puts in place of the browser's roads before the app starts. */
    appServices?: Partial<Services>
  }
}

const missing = async () => {
  throw new Error('not offered by this device')
}
const nothing = () => {}
const picker = () => import('./picker')
const handover = () => import('./handover')
const places = () => opened(import('./places'))

/** For dialogs of our own: the member expects one, so they are told when its code can't be fetched. */
function opened<T>(code: Promise<T>): Promise<T> {
  return code.catch(error => {
    showToast({ title: '网络不正常，请稍后重试！' })
    throw error
  })
}

const browserServices: Services = {
  getLoginCode: missing,
  getProfile: missing,
  getPhoneNumber: missing,
  requestPayment: missing,
  share: async content => (await handover()).share(content),
  copyText: async text => (await handover()).copyText(text),
  readText: async () => (await handover()).readText(),
  saveToAlbum: async address => (await handover()).saveFile(address),
  openDocument: async address => (await handover()).saveFile(address),
  chooseImages: async options => (await picker()).chooseImages(options),
  chooseVideo: async () => (await picker()).chooseVideo(),
  getImageInfo: async address => (await picker()).getImageInfo(address),
  previewImages: async options => (await opened(import('./preview'))).previewImages(options),
  scanCode: async options => (await opened(import('./scanner'))).scanCode(options),
  chooseLocation: async options => (await places()).chooseLocation(options),
  openLocation: async place => (await places()).openLocation(place),
  getLocation: async () => (await import('./location')).getLocation(),
  getSystemInfo,
  getNetworkType,
  isAuthorized: async () => true,
  openSetting: nothing,
  setDebugConsole: nothing,
  requestSubscription: async () => {},
  openWindow,
  makePhoneCall(number) {
    location.href = `tel:${number.replaceAll('#', '%23')}`
  },
  postToParent,
  onParentMessage,
}

function openWindow(url: string) {
  if (!/^https?:\/\//i.test(url)) return console.warn('only web addresses open in a window')

  // With "noopener" among the features the answer would be null, as if the window had been blocked.
  const opened = isIos() ? null : open(url)
  if (opened) opened.opener = null
  else location.assign(url)
}

let isComplete = false

function complete(own: Services) {
  isComplete = true
  Object.assign(own, window.appServices)
  const pay = own.requestPayment
  // The payment's own app or sheet covers this one until it answers.
  own.requestPayment = order => inSystemDialog(() => pay(order))
}

/** The services of this device; the shell's own are laid over them when the first one is used. */
export const services = new Proxy(browserServices, {
  get(own, name) {
    if (!isComplete) complete(own)
    return own[name as keyof Services]
  },
})
