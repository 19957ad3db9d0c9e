import type { tabbarBaseConfig } from '@/types/design'

const kept = new Map<string, HTMLImageElement>()

/**
 * Fetches the icons that the bars of the other tabs show. On a slow network they would be gone for a moment at each
 * change. The page that is opening goes first.
 */
export function keepIcons(items: () => tabbarBaseConfig['list']) {
  setTimeout(() => {
    for (const address of items().flatMap(({ iconPath, selectedIconPath }) => [iconPath, selectedIconPath])) {
      if (!address || kept.has(address)) continue
      const icon = new Image()
      icon.src = address
      kept.set(address, icon)
    }
  }, 2000)
}
