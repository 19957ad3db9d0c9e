import type { CSSProperties } from 'vue'
import { isEmpty } from '@/libs/utils/check'

/** One setting of a design template, in design pixels; its other fields serve the design tool. */
export interface DesignEntry {
  value?: unknown
}

export type DesignStyleGroup = Record<string, DesignEntry | null | undefined>

export interface DesignTools {
  /** The style of one part of a design box, ready for an element. */
  getDesignDomItemStyle(group: DesignStyleGroup): CSSProperties
  getDesignPx(): { unit: string; scale: number }
  toDesignDomItemSize(entry: DesignEntry): string
  toDesignDomItemColor(entry: DesignEntry): string
  /** Also for paddings and corners: top, right, bottom, left. */
  toDesignDomItemMargin(entry: DesignEntry): string
  /** Sides count from 0: top, right, bottom, left. */
  toDesignDomItemBorder(entry: DesignEntry, side: number): string
}

const designPx = { unit: 'rpx', scale: 2 }

/** A design length in screen units: 14 is "28rpx". */
export const toRpx = (length: unknown) => `${Number(length) * designPx.scale}${designPx.unit}`

const listOf = ({ value }: DesignEntry): unknown[] => (Array.isArray(value) ? value : [])

const toDesignDomItemSize = (entry: DesignEntry) => toRpx(entry.value)
const toDesignDomItemColor = (entry: DesignEntry) => entry.value as string
const toDesignDomItemMargin = (entry: DesignEntry) => listOf(entry).map(toRpx).join(' ')

function toDesignDomItemBorder(entry: DesignEntry, side: number) {
  const [width, line, colour] = listOf({ value: listOf(entry)[side] })
  return `${toRpx(width)} ${line} ${colour}`
}

const sizes = [
  'fontSize',
  'width',
  'height',
  'lineHeight',
  'top',
  'left',
  'bottom',
  'right',
  'gridGap',
  'gridRowGap',
  'gridColumnGap',
]
const texts = [
  'background',
  'color',
  'fontWeight',
  'textAlign',
  'boxSizing',
  'justifyContent',
  'alignItems',
  'flexDirection',
  'textDecoration',
]
const margins = ['margin', 'padding', 'borderRadius']
const borders = ['borderTop', 'borderRight', 'borderBottom', 'borderLeft']

function getDesignDomItemStyle(group: DesignStyleGroup): CSSProperties {
  const style: Record<string, string> = {}
  for (const [name, entry] of Object.entries(group)) {
    // A size left empty must not read as 0.
    if (!entry || isEmpty(entry.value)) continue

    if (sizes.includes(name)) style[name] = toDesignDomItemSize(entry)
    else if (texts.includes(name)) style[name] = toDesignDomItemColor(entry)
    else if (margins.includes(name)) style[name] = toDesignDomItemMargin(entry)
    else if (name === 'border') {
      for (const [side, border] of borders.entries()) style[border] = toDesignDomItemBorder(entry, side)
    } else if (name === 'isShow' && entry.value === false) style.display = 'none'
  }
  return style
}

export function createDesignTools(): DesignTools {
  return {
    getDesignDomItemStyle,
    getDesignPx: () => ({ ...designPx }),
    toDesignDomItemSize,
    toDesignDomItemColor,
    toDesignDomItemMargin,
    toDesignDomItemBorder,
  }
}
