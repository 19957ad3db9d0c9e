import { h, type VNode } from 'vue'
import { unknownSum } from '@/libs/utils/sumText'
import { fixedText, leadingNumber } from '@/libs/utils/values'
import './money.css'

export interface Money {
  value?: number | string | null
  /** What stands before the number; false for nothing. */
  icon?: string | false
  /** Crossed out. */
  isLine?: boolean
  /** Decimals shown; with 0 or less those that the value is written with. */
  toFixed?: number
  /** Between its thousands. */
  hasCommas?: boolean
}

/**
 * An amount with small sign and decimals, as plain elements: a control for each price would weigh on long lists. One that
 * the service left out, or that can't be read, is unknown and not 0.
 */
export function drawMoney({ value, icon = '￥', isLine, toFixed = 2, hasCommas }: Money): VNode {
  const amount = leadingNumber(value)
  const isKnown = Number.isFinite(amount)
  const text = toFixed > 0 ? fixedText(amount, toFixed) : String(value)
  // Rounded once and cut afterwards: parts that are rounded apart could make another amount.
  const [int = '', odd] = isKnown ? text.split('.') : [unknownSum]
  return h('span', { class: isLine ? 'money-text isLine' : 'money-text' }, [
    ...(icon && isKnown ? [h('span', { class: 'fontNumber sign' }, icon)] : []),
    h('span', { class: 'fontNumber int' }, hasCommas ? int.replace(/\B(?=(\d{3})+$)/g, ',') : int),
    ...(odd ? [h('span', { class: 'fontNumber odd' }, `.${odd}`)] : []),
  ])
}
