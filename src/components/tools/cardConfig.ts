import { isEmpty } from '@/libs/utils'

/** What a card is drawn with: its defaults, and over them what the design sets. 0 and false are settings, an empty text isn't. */
export function cardConfig<Config extends object>(defaults: Config, config?: Partial<Config> | null): Config {
  const own = (config ?? {}) as Record<string, unknown>
  const entries = Object.entries(defaults).map(([key, value]) => [
    key,
    Object.hasOwn(own, key) && !isEmpty(own[key]) ? own[key] : value,
  ])
  return Object.fromEntries(entries)
}
