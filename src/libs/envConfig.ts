import { type AppSettings, demoSettings } from '@/settings'

declare global {
  interface Window {
    /** The deployment's settings, written into the page by the server. */
    appSettings?: Partial<AppSettings>
  }
}

const settings: AppSettings = { ...demoSettings, ...globalThis.window?.appSettings }
const servedFrom = globalThis.location?.origin ?? ''

/** As browsers name it, whatever stands behind it. */
function originOf(address: string) {
  try {
    return new URL(address).origin
  } catch {
    return ''
  }
}

/** The build's fixed deployment settings. */
export const envConfig = {
  appEditionMode: settings.appEditionMode,
  rememberLoginKey: settings.rememberLoginKey,
  staticImageHost: settings.staticImageHost || servedFrom,
  serviceAgreementUrl:
    settings.serviceAgreementUrl || `${servedFrom}/media/page/user-agreement.html?isApp=true&type=service`,
  privacyPolicyUrl:
    settings.privacyPolicyUrl || `${servedFrom}/media/page/privacy-agreement.html?isApp=true&type=privacy`,
  channelType: settings.channelType,
  dealerRankingBanner: settings.dealerRankingBanner || '@@images/app/dealer-ranking.png',
  mapTiles: settings.mapTiles || (settings.domain_url ? '' : `${servedFrom}/media/map/{z}/{x}/{y}.svg`),
  designEditorOrigin: originOf(settings.designEditorUrl) || servedFrom,
  subscribeTemplateId: settings.subscribeTemplateId,
  presetDomains: [settings.testGatewayUrl, settings.sampleMallUrl],
  teamTradePlatforms: settings.teamTradePlatforms.split(',').filter(Boolean),
  objectStorage: {
    url: settings.ossUploadUrl,
    accessKeyId: settings.ossAccessKeyId,
    accessKeySecret: settings.ossAccessKeySecret,
    policyHours: Number(settings.ossPolicyHours),
  },
  env: {
    app: {
      config: {
        platformId: settings.platformId,
        domain_url: settings.domain_url || servedFrom,
        mobileUrl: settings.mobileUrl || servedFrom,
      } as { platformId: string; domain_url: string; mobileUrl: string } | undefined,
    },
  },
}
