import type { dealerPickup } from '@/types/dealer'

const states = [
  { text: '申请中', colour: 'var(--color-info)' },
  { text: '已发货', colour: 'var(--color-success)' },
  { text: '已驳回', colour: 'var(--color-error)' },
]

/** How far a pick-up is; one that the app doesn't know has no word. */
export const stateOf = ({ status }: dealerPickup) => states[Number(status ?? Number.NaN)]
