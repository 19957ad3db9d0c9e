import type { theme } from '@/types/design'
import type { platformConfig } from '@/types/platform'
import type { Side } from '../../facade'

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

export declare function createInitTools(fn: Side): InitTools
