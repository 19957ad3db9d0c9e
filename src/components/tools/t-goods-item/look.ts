import type { InjectionKey } from 'vue'
import { toRpx } from '@/libs/tools/global/design'
import { cardConfig, cardStyle } from '../cardConfig'
import { type GoodsItemConfig, goodsItemDefaultConfig } from './config'

/** Any other leaves the picture no height. */
const ratios: Record<string, string> = { w1h1: '1', w2h1: '2', w3h2: '3 / 2', w3h4: '3 / 4', w16h9: '16 / 9' }

function nameHeight({ heightType, nameLineClamp, nameLineHeight }: GoodsItemConfig): Record<string, string> {
  const lines = heightType === 'fixed' ? Math.max(1, nameLineClamp) : Number(nameLineClamp)
  if (!(lines > 0)) return { '--nameLineClamp': 'none' }

  const height = heightType === 'auto' ? 'auto' : toRpx(lines * nameLineHeight)
  return { '--nameLineClamp': `${lines}`, '--nameHeight': height }
}

/** The settings of a card, and `style` for its style sheet, which reads them by their names: `--nameColor`. */
export function goodsItemLook(config?: Partial<GoodsItemConfig> | null) {
  const own = cardConfig(goodsItemDefaultConfig, config)
  const style: Record<string, string> = {
    ...cardStyle(goodsItemDefaultConfig, own),
    '--imgRatio': (Object.hasOwn(ratios, own.imgRatio) && ratios[own.imgRatio]) || '99999',
    ...nameHeight(own),
  }
  return { ...own, labelMaxNum: own.labelMaxNum < 0 ? Number.POSITIVE_INFINITY : own.labelMaxNum, style }
}

/** The look that a list has for all its cards: on every card it would weigh more than the card itself. */
export const listLook: InjectionKey<ReturnType<typeof goodsItemLook>> = Symbol('listLook')
