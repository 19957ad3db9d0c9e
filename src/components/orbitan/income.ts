import { sizeOf, unknownSum } from '@/libs/utils/sumText'
import type { deviceIncome } from '@/types/orbitan'
import { orbitanTime } from './services'

/** What a start has brought in, as the row of a ledger. */
export const incomeLine = ({ order_no, device_no, bonus_amount, created_at }: deviceIncome) => ({
  top: `流水号 ${order_no ?? ''}`,
  title: `设备号 ${device_no ?? ''}`,
  lines: [orbitanTime(created_at)],
  end: `+${sizeOf(bonus_amount) || unknownSum}`,
  endColor: 'var(--color-success)',
})
