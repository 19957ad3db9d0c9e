import { tellNoNetwork } from '@/runtime/notices'
import { rpxToPx } from '@/runtime/rpx'
import { appTitle, pageStyle } from '@/runtime/screen'
import { services } from '@/runtime/services'
import { designTemplateType, type theme } from '@/types/design'
import type { platformConfig } from '@/types/platform'
import { appValues } from '../../appValues'
import { $vFN, type Side } from '../../facade'
import { storage } from '../../storage'
import { $store } from '../../store'
import { frontOn, readable } from '../../utils/colour'
import { filledFields } from '../../utils/filledFields'
import { isPlainRecord, textOf } from '../../utils/values'

/** What a page may know of the device: bar sizes in px and the theme's colours. */
export interface systemInfo {
  theme: Partial<theme>
  /** As the runtime reports it. */
  system: Record<string, unknown>
  /** Reserved at the right end of the title bar. */
  custom: Record<'top' | 'bottom' | 'left' | 'right' | 'width' | 'height', number>
  info: {
    statusHeight: number
    titleHeight: number
    /** Top, right, bottom, left. */
    titlePadding: [number, number, number, number]
    customHeight: number
    systemStatusAutoHeight: number
  }
}

export interface InitTools {
  /** The platform's configuration, asked of the server once or when `isInit` is true. */
  initConfigShop(isInit?: boolean): Promise<platformConfig | undefined>
  initSystemInfo(): Promise<true>
  initStyleProperty(): Promise<true>
  setNavigationBarColor(colour: string): void
  initDevConfig(): void
  initConsole(): void
  testDelayTime(ms?: number): Promise<true>
}

const defaultTheme: theme = {
  primaryColor: '#4466CF',
  primaryColorReversal: '#ffffff',
  effectColor: '#4466CF',
  effectColorReversal: '#414141',
  minorColor: '#EAEFFF',
  minorColorReversal: '#4466CF',
  navigateColor: '#f2f2f2',
  navigateColorReversal: '#000000',
}

const systemInfoOf = (device?: Awaited<ReturnType<typeof services.getSystemInfo>>): systemInfo => ({
  theme: {},
  system: { ...device },
  custom: { top: 0, bottom: 0, left: 0, right: 0, width: 0, height: 0 },
  info: {
    statusHeight: device?.statusBarHeight ?? 0,
    titleHeight: 44,
    titlePadding: [6, 8, 6, 8],
    customHeight: 34,
    systemStatusAutoHeight: 50,
  },
})

/** The style properties that every page's root carries, in one text. */
function styleText({ info, custom }: systemInfo, colours: Partial<theme>): string {
  const margin = `${rpxToPx(24)}px`
  const [top, right, bottom, left] = info.titlePadding
  const properties = {
    'color-border': 'rgba(0,0,0,0.1)',
    'color-border-light': 'rgba(0,0,0,0.05)',
    'color-border-dark': 'rgba(0,0,0,0.2)',
    margin,
    padding: margin,
    'color-divider': '#e8eaec',
    'color-background': '#f2f2f2',
    'color-background-light': '#fafafa',
    'color-background-dark': '#EDEDED',
    'color-info': '#2980D6',
    'color-info-reversal': '#F1F8FF',
    'color-link': '#6378AD',
    'color-link-reversal': '#EBF1FD',
    'color-success': '#57B382',
    'color-success-reversal': '#F0FFF7',
    'color-error': '#EC4443',
    'color-error-reversal': '#FFF2F2',
    'color-warning': '#F6A623',
    'color-warning-reversal': '#FFF9EF',
    'color-font-title': '#17233d',
    'color-font-content': '#515a6e',
    'color-font-sub': '#808695',
    'color-font-disabled': '#c5c8ce',
    'color-primary': colours.primaryColor,
    'color-primary-reversal': colours.primaryColorReversal,
    // Text and thin icons on a page: many themes are too pale to write with.
    'color-primary-text': colours.primaryColor && readable(colours.primaryColor),
    'color-effect': colours.effectColor,
    'color-effect-reversal': colours.effectColorReversal,
    'color-effect-front': frontOn(colours.effectColor),
    'color-effect-text': colours.effectColor && readable(colours.effectColor),
    'color-minor': colours.minorColor,
    'color-minor-reversal': colours.minorColorReversal,
    'color-navigate': colours.navigateColor,
    'color-navigate-reversal': colours.navigateColorReversal,
    'system-status-height': `${info.statusHeight}px`,
    'system-title-height': `${info.titleHeight}px`,
    'system-custom-height': `${info.customHeight}px`,
    'system-navigate-content-height': `${info.titleHeight}px`,
    'system-navigate-content-padding-top': `${top}px`,
    'system-navigate-content-padding-right': `${custom.width ? right + custom.width + left : right}px`,
    'system-navigate-content-padding-bottom': `${bottom}px`,
    'system-navigate-content-padding-left': `${left}px`,
    'system-custom-content-height': `${info.customHeight}px`,
    'system-system-status-auto-height': `${info.systemStatusAutoHeight}px`,
  }
  return Object.entries(properties)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => `--${name}:${String(value).split(';')[0]};`)
    .join('')
}

/** Gives the bars their sizes already, so that pages stand still when the theme arrives. */
export function styleBars() {
  pageStyle.value = styleText(systemInfoOf(), {})
}

/** The member reads it once, however many pages failed on it. */
let isTelling = false

/** The theme while it is on its way: the first pages all ask for it. */
let styling: Promise<true> | undefined
/** No answer told the tenant's theme: the next page asks again. */
let isThemeLost = false

async function initSystemInfo(): Promise<true> {
  if ($store.get_systemInfo) return true

  const device = await services.getSystemInfo().catch(() => undefined)
  // Pages that start together all ask: a later answer must not take the theme away again.
  if ($store.get_systemInfo) return true
  $store.set_systemInfo(systemInfoOf(device))
  return true
}

/** The built-in theme, for a page that the member may enter without any start that asks for the tenant's. */
export async function styleAlone() {
  await initSystemInfo()
  if (!$store.get_styleProperty) pageStyle.value = styleText($store.get_systemInfo as systemInfo, defaultTheme)
}

export function createInitTools(fn: Side): InitTools {
  async function tellFailure(content: string) {
    if (isTelling) return

    isTelling = true
    await fn.Tools.showModal({ title: '提示', content, showCancel: false, confirmText: '知道了' })
    isTelling = false
    // Another page may have got it while the member was reading.
    if (!$store.get_platformConfig) $vFN.Http.toServeError()
  }

  async function buildStyle(): Promise<true> {
    const template = await fn.Tools.getDesignTemplate<theme>({ type: designTemplateType.theme })
    await initSystemInfo()
    const system = $store.get_systemInfo as systemInfo
    const own = template !== false && template._ok ? template.templateContext : null
    isThemeLost = template !== false && Boolean(template.isLost)
    const colours = { ...defaultTheme, ...filledFields(own) }
    system.theme = colours
    pageStyle.value = styleText(system, colours)
    $store.set_styleProperty(pageStyle.value)
    return true
  }

  return {
    async initConfigShop(isInit) {
      const stored = $store.get_platformConfig
      if (stored && !isInit) return stored

      const answer = await $vFN.Http.post<platformConfig | null>({
        url: 'mall-portal-api/api/login/getPlatform',
        isToken: false,
        isErrorAlert: false,
        toErrorPage: !stored,
      })
      if (answer._ok && isPlainRecord(answer.data)) {
        fn.Tools.setShopInfo(answer.data)
        const { name, ossDomain } = $store.get_platformConfig ?? answer.data
        appValues.$DESIGN_RESOURCE_DOMAIN = `${textOf(ossDomain)}/resource/`
        appTitle.value = name
        return answer.data
      }

      const reason = !answer._ok && answer.message
      // Another page may have got it while this call was failing.
      const known = $store.get_platformConfig
      if (!known) tellFailure(reason || '系统错误')
      // What the page shows stays, and so does what the member has put in.
      else if (isInit && reason) fn.Tools.showToast({ title: reason })
      else if (isInit) tellNoNetwork()
      return known ?? undefined
    },

    initSystemInfo,

    async initStyleProperty() {
      // The platform's configuration tells where the theme lies. Without it the default one would stay.
      const isStyled = $store.get_styleProperty && !isThemeLost
      if (isStyled || !$store.get_platformConfig) return true

      styling ??= buildStyle().finally(() => {
        styling = undefined
      })
      return styling
    },

    // A browser's bars take no colour from the page.
    setNavigationBarColor() {},

    initDevConfig: () => fn.Tools.initDomain(),

    initConsole() {
      if (Number(storage.get('configState')) !== 0) return
      const mute = () => {}
      Object.assign(console, { log: mute, error: mute, group: mute, groupCollapsed: mute })
    },

    testDelayTime: ms => new Promise(resolve => setTimeout(() => resolve(true), ms || 2000)),
  }
}
