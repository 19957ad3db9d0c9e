import { createStorage } from '../storage'
import type { SystemInfo } from './types'

const storage = createStorage<{ deviceId: string }>()

// An iPad calls itself a Mac, but no Mac has a touch screen.
export const isIos = () =>
  /iPhone|iPad|iPod/.test(navigator.userAgent) ||
  (/Macintosh/.test(navigator.userAgent) && navigator.maxTouchPoints > 1)

const others = { android: /Android [\d.]+/, windows: /Windows NT [\d.]+/, mac: /Mac OS X [\d._]+/, linux: /Linux/ }

function readSystem() {
  const agent = navigator.userAgent
  if (isIos()) {
    const version = /OS (\d[\d_]*) like/.exec(agent)?.[1]?.replaceAll('_', '.') ?? ''
    return { platform: 'ios', system: `iOS ${version}`.trim(), model: /iPhone|iPod/.exec(agent)?.[0] ?? 'iPad' }
  }
  const [platform, pattern] = Object.entries(others).find(([, named]) => named.test(agent)) ?? ['other', /$/]
  const model = /Android [\d.]+; ([^;)]+?)(?: Build[^;)]*)?[;)]/.exec(agent)?.[1]
  return { platform, system: pattern.exec(agent)?.[0].replaceAll('_', '.') ?? '', model }
}

function readDeviceId() {
  const known = storage.get('deviceId')
  if (known) return known

  const made = Array.from(crypto.getRandomValues(new Uint8Array(16)), byte => byte.toString(16).padStart(2, '0')).join(
    '',
  )
  storage.set('deviceId', made)
  return made
}

function readInsets() {
  const probe = document.createElement('div')
  const side = (name: string) => `env(safe-area-inset-${name}, 0px)`
  probe.style.cssText = `position:fixed;visibility:hidden;padding:${['top', 'right', 'bottom', 'left'].map(side).join(' ')}`
  document.body.append(probe)
  const { paddingTop, paddingRight, paddingBottom, paddingLeft } = getComputedStyle(probe)
  const px = (text: string) => Number.parseFloat(text) || 0
  const insets = { top: px(paddingTop), right: px(paddingRight), bottom: px(paddingBottom), left: px(paddingLeft) }
  probe.remove()
  return insets
}

export async function getSystemInfo(): Promise<SystemInfo> {
  const box = document.getElementById('app')
  const windowWidth = box?.clientWidth || innerWidth
  const windowHeight = box?.clientHeight || innerHeight
  const insets = readInsets()
  const { top, left } = insets
  const right = windowWidth - insets.right
  const bottom = windowHeight - insets.bottom
  return {
    ...readSystem(),
    deviceId: readDeviceId(),
    version: '1.0.0',
    language: navigator.language,
    pixelRatio: devicePixelRatio,
    screenWidth: screen.width,
    screenHeight: screen.height,
    windowWidth,
    windowHeight,
    statusBarHeight: 0,
    safeAreaInsets: insets,
    safeArea: { top, left, right, bottom, width: right - left, height: bottom - top },
  }
}

/** Not every browser tells. */
interface Connection {
  type?: string
  effectiveType?: string
}

export async function getNetworkType(): Promise<string> {
  if (!navigator.onLine) return 'none'
  const { type, effectiveType } = (navigator as { connection?: Connection }).connection ?? {}
  if (type === 'wifi' || type === 'ethernet') return type
  return (type === 'cellular' && effectiveType) || 'unknown'
}
