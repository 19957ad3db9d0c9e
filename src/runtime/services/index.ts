import { hideLoading, showLoading, tellNoNetwork } from '../notices'
import { download } from '../request'
import { fetchScript } from '../scripts'
import { topPage } from '../stack'
import { inSystemDialog } from './dialog'
import { onParentMessage, postToParent } from './frame'
import { copyText, readText, saveFile, share } from './handover'
import { getLocation } from './location'
import { chooseImages, chooseVideo, getImageInfo } from './picker'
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
const places = () => opened(() => import('./places'))

let latest = 0

/**
 * Fetches the code of a dialog of our own. The member expects one, so they are told when that fails. If they have tapped
 * again or left the page meanwhile, it doesn't open, and there is no answer.
 */
async function opened<T>(load: () => Promise<T>): Promise<T> {
  latest += 1
  const mine = latest
  const page = topPage()
  // Mostly it is there at once.
  const telling = setTimeout(() => showLoading(page, { title: '加载中...', by: opened }), 300)
  const code = await fetchScript(load)
    .catch(error => {
      tellNoNetwork()
      throw error
    })
    .finally(() => {
      clearTimeout(telling)
      hideLoading(page, opened)
    })
  return mine === latest && topPage() === page ? code : new Promise(() => {})
}

const browserServices: Services = {
  getLoginCode: missing,
  getProfile: missing,
  getPhoneNumber: missing,
  requestPayment: missing,
  // These come with the start script: some browsers allow them only in the very turn of the tap.
  share,
  copyText,
  readText,
  saveToAlbum: saveFile,
  openDocument,
  chooseImages,
  chooseVideo,
  getImageInfo,
  previewImages: async options => (await opened(() => import('./preview'))).previewImages(options),
  scanCode: async options => (await opened(() => import('./scanner'))).scanCode(options),
  chooseLocation: async options => (await places()).chooseLocation(options),
  openLocation: async place => (await places()).openLocation(place),
  getLocation,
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

/** Another site may keep its files from being read. Then the browser shows them. */
async function openDocument(address: string) {
  if (!/^https?:/i.test(address)) return saveFile(address)
  const copy = await download({ url: address }).catch(() => undefined)
  if (copy?.statusCode === 200) return saveFile(copy.filePath)
  if (copy) throw new Error(`status ${copy.statusCode}`)

  // Fails when the site can't be reached.
  await fetch(address, { mode: 'no-cors' })
  openWindow(address)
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

/** Whether there is such a service here: browsers know nothing of WeChat. */
export const isOffered = (name: keyof Services) => services[name] !== missing
