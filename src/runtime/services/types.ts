/** What only a phone or an outside vendor can do. Promises that say "no answer" stay open for ever. */
export interface Services {
  /** The WeChat login code. Fails where no login service is installed. */
  getLoginCode(): Promise<string>
  /** The member's WeChat profile. Fails where there is none. */
  getProfile(): Promise<Profile>
  /** The phone number as the vendor hands it out, enciphered. Fails where there is none. */
  getPhoneNumber(): Promise<PhoneNumber>
  /** Answers false where nothing can share: the caller then copies the address. */
  share(content: SharedContent): Promise<boolean>
  /** Settles exactly once: paid, or failed, which a cancelled payment is too. */
  requestPayment(order: PaymentOrder): Promise<void>
  /** Answers or fails within a time limit, though the permission question may stay open. */
  getLocation(): Promise<Position>
  /** Compressed and upright pictures, `count` at most. No answer when the member cancels. */
  chooseImages(options: { count: number }): Promise<PickedFile[]>
  /** No answer when the member cancels. */
  chooseVideo(): Promise<PickedVideo>
  /** Shows local and web pictures full-screen, beginning with the one at place `current`. */
  previewImages(options: PreviewOptions): Promise<void>
  /** The text of a code, unchanged. No answer when the member cancels. */
  scanCode(options?: ScanOptions): Promise<string>
  /** Lets the member pick a place on a map. No answer when they cancel. */
  chooseLocation(options?: PlaceOptions): Promise<PickedPlace>
  /** Shows a place on a map. Fails when it has no position. */
  openLocation(place: ShownPlace): Promise<void>
  /** Of a local or a web address; width and height as the member sees the picture. */
  getImageInfo(address: string): Promise<ImageInfo>
  /** Puts a picture or a video, local or from the web, among those of the device. */
  saveToAlbum(address: string): Promise<void>
  copyText(text: string): Promise<void>
  readText(): Promise<string>
  /** Hands a document, local or from the web, to the member. */
  openDocument(address: string): Promise<void>
  /** Opens an address beginning with http or https, which gets no access to the app. */
  openWindow(url: string): void
  makePhoneCall(number: string): void
  getSystemInfo(): Promise<SystemInfo>
  /** "wifi", "ethernet", "2g" to "5g", "none" or "unknown". */
  getNetworkType(): Promise<string>
  isAuthorized(scope: string): Promise<boolean>
  /** Opens the permission settings. */
  openSetting(): void
  setDebugConsole(isOn: boolean): void
  /** Asks the member for leave to send messages of these templates. */
  requestSubscription(templateIds: string[]): Promise<void>
  /** To the frame that the app stands in, if there is one. */
  postToParent(message: unknown): void
  /** From that frame only. Ends with the page or control that is being set up, or by the function it answers. */
  onParentMessage(handler: (message: unknown) => void): () => void
}

export interface Profile {
  nickName: string
  avatarUrl: string
  gender?: number
  [field: string]: unknown
}

/** Either `code`, or `encryptedData` with `iv`. */
export interface PhoneNumber {
  code?: string
  encryptedData?: string
  iv?: string
}

export interface SharedContent {
  title?: string
  text?: string
  /** A web address. */
  url?: string
  imageUrl?: string
  /** The part of WeChat that it is meant for; the member chooses where there is no such choice. */
  scene?: 'WXSceneSession' | 'WXSceneTimeline'
}

export interface PaymentOrder {
  provider: 'wxpay' | 'alipay'
  /** As the payment's own server made it. */
  orderInfo: string | Record<string, unknown>
  /** Goes to the platform's own payment for orders, where it has one. */
  isOrder?: boolean
}

export interface Position {
  latitude: number
  longitude: number
  /** In metres. */
  accuracy?: number
}

export interface PreviewOptions {
  urls: string[]
  current?: number
}

export type CodeType = 'qrCode' | 'barCode'

export interface ScanOptions {
  /** QR codes alone when absent. */
  types?: CodeType[]
  /** Offers the album beside the camera. Where there is no camera it is always offered. */
  withAlbum?: boolean
}

export interface NamedPlace {
  name: string
  address: string
}

export interface PickedPlace extends NamedPlace {
  latitude: number
  longitude: number
}

export interface PlaceOptions {
  /** Where the map begins; where the member is when absent. */
  latitude?: number
  longitude?: number
  /** Names for the member to choose from, nearest first. Without it the member can only type one. */
  lookUp?(latitude: number, longitude: number): Promise<NamedPlace[]>
}

export interface ShownPlace extends Partial<NamedPlace> {
  latitude: number
  longitude: number
  /** 3 shows a continent, 18 a street; 18 when absent. */
  scale?: number
}

export interface PickedFile {
  /** A local address, or the picture's own when its site keeps files from being read. */
  path: string
  width: number
  height: number
  /** In bytes. */
  size: number
}

export interface PickedVideo extends PickedFile {
  seconds: number
}

export interface ImageInfo {
  width: number
  height: number
  /** "jpeg", "png" and the like. */
  type: string
  /** A local address, or the picture's own when its site keeps files from being read. */
  path: string
}

/** Sizes in px. */
export interface SystemInfo {
  /** "ios", "android", "windows", "mac" or "linux". */
  platform: string
  /** Name and version of the system. */
  system: string
  brand?: string
  model?: string
  /** Stays the same for this browser. */
  deviceId: string
  /** The app's own. */
  version: string
  SDKVersion?: string
  language: string
  fontSizeSetting?: number
  pixelRatio: number
  screenWidth: number
  screenHeight: number
  /** The box that the app is drawn in, as it is now. */
  windowWidth: number
  windowHeight: number
  statusBarHeight: number
  /** What the device's own bars and corners leave free, within the box. */
  safeArea: { left: number; top: number; right: number; bottom: number; width: number; height: number }
  safeAreaInsets: { left: number; top: number; right: number; bottom: number }
}
