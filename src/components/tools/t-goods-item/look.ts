import type { CSSProperties } from 'vue'
import { toRpx } from '@/components/design/designBox'
import type { GoodsItemConfig } from './config'

const ratios: Record<string, string> = { w1h1: '1', w2h1: '2', w3h2: '3 / 2', w3h4: '3 / 4', w16h9: '16 / 9' }
const directions: Record<string, CSSProperties['flexDirection']> = { top: 'column', right: 'row-reverse' }

/** Several lengths, as paddings and corners have them. */
const toRpxs = (...lengths: number[]) => lengths.map(toRpx).join(' ')

function nameStyle(config: GoodsItemConfig): CSSProperties {
  const isAuto = config.heightType === 'auto'
  const lines = config.heightType === 'fixed' ? Math.max(1, config.nameLineClamp) : Number(config.nameLineClamp)
  const height = toRpx(lines * config.nameLineHeight)
  return {
    marginBottom: toRpx(config.nameMarginBottom),
    color: config.nameColor,
    fontSize: toRpx(config.nameFontSize),
    lineHeight: toRpx(config.nameLineHeight),
    ...(lines > 0 && { WebkitLineClamp: lines, [isAuto ? 'maxHeight' : 'height']: height }),
  }
}

/** The styles of a card's parts. */
export function goodsItemLook(config: GoodsItemConfig) {
  const isTop = config.imgMode === 'top'
  return {
    card: {
      flexDirection: directions[config.imgMode],
      padding: toRpxs(config.boxPaddingTop, config.boxPaddingRight, config.boxPaddingBottom, config.boxPaddingLeft),
      borderRadius: toRpx(config.boxRadius),
      background: config.boxBgColor,
    },
    picture: {
      width: isTop ? undefined : toRpx(config.imgWidth),
      aspectRatio: Object.hasOwn(ratios, config.imgRatio) ? ratios[config.imgRatio] : undefined,
      borderRadius: toRpx(config.imgRadius),
    },
    text: {
      marginTop: toRpx(config.textMarginTop),
      padding: toRpxs(config.textPaddingTop, config.textPaddingRight, config.textPaddingBottom, config.textPaddingLeft),
      background: config.textBgColor,
    },
    name: nameStyle(config),
    labels: { marginLeft: toRpx(-config.labelMarginLeft) },
    label: {
      height: toRpx(Number(config.labelBorderWidth) + Number(config.labelLineHeight)),
      margin: `0 0 ${toRpx(config.labelMarginBottom)} ${toRpx(config.labelMarginLeft)}`,
      padding: `0 ${toRpx(config.labelPaddingLR)}`,
      border: `${toRpx(config.labelBorderWidth)} ${config.labelBorderStyle} ${config.labelBorderColor}`,
      borderRadius: toRpx(config.labelRadius),
      background: config.labelBgColor,
      color: config.labelColor,
      fontSize: toRpx(config.labelFontSize),
      lineHeight: toRpx(config.labelLineHeight),
    },
    sale: {
      margin: `0 ${toRpx(config.saleMarginRight)} ${toRpx(config.saleMarginBottom)} 0`,
      color: config.saleColor,
      fontSize: toRpx(config.saleFontSize),
      lineHeight: toRpx(config.saleLineHeight),
    },
    buy: {
      width: config.buyButtonType === 'icon' ? toRpx(config.buyButtonSize) : undefined,
      height: toRpx(config.buyButtonSize),
      padding: `0 ${toRpx(config.buyButtonPaddingLR)}`,
      border: `${toRpx(config.buyButtonBorderWidth)} ${config.buyButtonBorderStyle} ${config.buyButtonBorderColor}`,
      borderRadius: toRpx(config.buyButtonRadius),
      background: config.buyButtonBgColor,
      color: config.buyButtonColor,
      fontSize: toRpx(config.buyButtonFontSize),
    },
    buyPicture: { height: toRpx(config.buyButtonSize) },
  } satisfies Record<string, CSSProperties>
}
