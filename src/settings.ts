/**
 * The deployment's settings. `npm start` lays the environment's values over the defaults of the demo, by the names
 * below in capitals, and hands them to the page with its first bytes, so that no second build is needed.
 */
export interface AppSettings {
  /** The tenant's platform id. */
  platformId: string
  /** Gateway of the platform's services, without a trailing "/". Empty: the address that served the app. */
  domain_url: string
  /** Origin of the mall's web pages, which share links begin with. Empty: the address that served the app. */
  mobileUrl: string
  /** Web pages with the service agreement and the privacy policy, as the app shows them. Empty: the demo's. */
  serviceAgreementUrl: string
  privacyPolicyUrl: string
  /** Six letters that the remembered login is enciphered under. */
  rememberLoginKey: string
  /** Host of the pictures of the built-in tab bar, without a trailing "/". Empty: the address that served the app. */
  staticImageHost: string
  /** "H5" in every browser; "IOS" and "ANDROID" only inside a native shell. */
  channelType: 'H5' | 'IOS' | 'ANDROID'
  /** Picture on top of the dealers' ranking, dark enough for white words. Empty: the platform's. */
  dealerRankingBanner: string
  /** Where the maps' pictures come from, such as "https://example.com/{z}/{x}/{y}.png". Empty: the demo's, or a grid. */
  mapTiles: string
  /**
   * Gateways whose statistics of customers begin with what the member's whole team has bought: of each the last name
   * but one, as in "api.NAME.example", with commas between them.
   */
  teamTradePlatforms: string
  /** Where short videos go when the platform could not take them: the address of the object storage, with a final "/". */
  ossUploadUrl: string
  ossAccessKeyId: string
  /** Only a native shell hands it over, in `window.appSettings`: `npm start` sends it to no page. */
  ossAccessKeySecret: string
  /** How many hours a permission to upload holds. */
  ossPolicyHours: string
  appEditionMode: 'base' | 'senior'
  /** Origin of the design editor, the only page that may hand designs to the preview in its frame. Empty: the app's own. */
  designEditorUrl: string
  /** Servers that `#/dev/config/index` offers for the service domains: a test gateway's and a sample mall's. */
  testGatewayUrl: string
  sampleMallUrl: string
  /** Message template of the mini-program account that members can subscribe to. */
  subscribeTemplateId: string
}

export const demoSettings: AppSettings = {
  platformId: '1001',
  domain_url: '',
  mobileUrl: '',
  serviceAgreementUrl: '',
  privacyPolicyUrl: '',
  rememberLoginKey: 'tovdem',
  staticImageHost: '',
  channelType: 'H5',
  dealerRankingBanner: '',
  mapTiles: '',
  teamTradePlatforms: '',
  ossUploadUrl: '',
  ossAccessKeyId: '',
  ossAccessKeySecret: '',
  ossPolicyHours: '24',
  appEditionMode: 'base',
  designEditorUrl: '',
  testGatewayUrl: 'https://gateway.example',
  sampleMallUrl: 'https://mall.example',
  subscribeTemplateId: '',
}

/** The variable that sets it: `platformId` is PLATFORM_ID, `domain_url` is DOMAIN_URL. */
export const environmentName = (name: string) => name.replace(/([a-z])([A-Z])/g, '$1_$2').toUpperCase()
