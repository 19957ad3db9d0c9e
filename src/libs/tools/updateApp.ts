import { showModal } from '@/runtime/notices'
import { type Services, services } from '@/runtime/services'
import { $vFN, type Side } from '../facade'
import { readJson } from '../json'

/** What only a native shell can do; a browser has nothing to install and starts the app by loading it. */
interface PackageServices {
  /** Tests the package's signature. */
  verifyPackage(path: string): Promise<boolean>
  installPackage(path: string): Promise<void>
  restartApp(): void
}

interface AppVersion {
  versionMain?: string | number
  versionSub?: string | number
  /** Address of the package that replaces the running app. */
  wgtUrl?: string
}

/** Brings an outdated app to its store, or lays a newer package over it. */
export async function updateApp(fn: Side) {
  const shell = services as Services & Partial<PackageServices>
  const restart = () => (shell.restartApp ? shell.restartApp() : location.reload())

  const answer = await $vFN.Http.post<{ extendExternalInfo?: string } | null>({
    url: 'mall-portal-api/api/login/getAppVersion',
  })
  const remote = answer._ok && readJson<AppVersion>(answer.data?.extendExternalInfo)
  if (!remote) return

  const device = await services.getSystemInfo().catch(() => undefined)
  if (!device) return
  const [main = Number.NaN, sub = Number.NaN] = device.version.split('.').map(Number)
  const remoteMain = Number(remote.versionMain)

  if (remoteMain > main) {
    const { confirm, cancel } = await showModal({
      title: '提示',
      content: '当前版本过低，请前往更新！',
      confirmText: '前往更新',
      cancelText: '重启应用',
    })
    const store = fn.Tools.getSystemType() === 'android' ? 'androidUrl' : 'iosUrl'
    if (cancel) return restart()
    if (!confirm) return
    fn.Tools.windowOpenUrl(fn.Tools.getShopInfo(store) ?? '')
    // A browser may open the store in this very window, which loading the app anew would stop.
    shell.restartApp?.()
    return
  }

  // A package of an older main version would take the app back, whatever its second number.
  if (remoteMain < main || !(Number(remote.versionSub) > sub) || !remote.wgtUrl) return
  if (!shell.verifyPackage || !shell.installPackage) return
  const path = await fn.Tools.downloadFile(remote.wgtUrl)
  if (!path || !(await shell.verifyPackage(path).catch(() => false))) return

  try {
    await shell.installPackage(path)
  } catch (error) {
    console.error('install fail...', error)
    return
  }
  const { confirm } = await showModal({
    title: '提示',
    content: '检测到系统更新！',
    confirmText: '立即更新',
    cancelText: '稍后更新',
  })
  if (confirm) restart()
}
