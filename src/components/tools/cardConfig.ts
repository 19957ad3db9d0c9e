import { toRpx } from '@/libs/tools/global/design'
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

/** The settings for the card's style sheet, which reads them by their names: `--nameColor`. Numbers are design pixels. */
export function cardStyle<Config extends object>(defaults: Config, own: Config): Record<string, string> {
  const isLength = (name: string) => typeof (defaults as Record<string, unknown>)[name] === 'number'
  return Object.fromEntries(
    Object.entries(own).map(([name, value]) => [`--${name}`, isLength(name) ? toRpx(value) : `${value}`]),
  )
}
