import { h, type VNode } from 'vue'
import { isEmpty } from '@/libs/utils'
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
}

/** An amount with small sign and decimals, as plain elements: a control for each price would weigh on long lists. */
export function drawMoney({ value, icon = '￥', isLine, toFixed = 2 }: Money): VNode {
  const amount = isEmpty(value) ? 0 : value
  // Rounded once and cut afterwards: parts that are rounded apart could make another amount.
  const [int, odd] = (toFixed > 0 ? fixedText(leadingNumber(amount), toFixed) : String(amount)).split('.')
  return h('span', { class: isLine ? 'money-text isLine' : 'money-text' }, [
    ...(icon ? [h('span', { class: 'fontNumber sign' }, icon)] : []),
    h('span', { class: 'fontNumber int' }, int),
    ...(odd ? [h('span', { class: 'fontNumber odd' }, `.${odd}`)] : []),
  ])
}
