import type { amount } from '@/types/amount'

/** What the member has earned by the blind boxes of stores. */
export interface BlindBoxIncome {
  createBoxIncome?: amount
  directIncome?: amount
  indirectIncome?: amount
}

export const blindBoxFigures = ({ createBoxIncome, directIncome, indirectIncome }: BlindBoxIncome) => [
  { label: '盲盒收益(元)', value: createBoxIncome, hasCommas: true },
  { label: '直推收益(元)', value: directIncome, hasCommas: true },
  { label: '间推收益(元)', value: indirectIncome, hasCommas: true },
]
