import type { crowdActivity, crowdPhase } from '@/types/crowdFunding'

type Period = 'early' | 'grab' | 'rush' | 'over'

/** An instant that is a boundary belongs to no window. */
export function periodOf(phase: crowdPhase, now = Date.now()): Period {
  const { purchase_coupon_begin: opens, buy_begin: rushes, buy_end: ends } = phase
  const seconds = now / 1000
  if (seconds < opens) return 'early'
  if (seconds > opens && seconds < rushes) return 'grab'
  return seconds > rushes && seconds < ends ? 'rush' : 'over'
}

export interface Standing {
  /** Seconds until the next boundary has passed; -1 when there is none. */
  left: number
  state: string
  button: string
  disabled?: boolean
}

export function standingOf({ progress, phase }: crowdActivity, now = Date.now()): Standing {
  if (Number(progress) >= 100) return { left: -1, state: '结束', button: '种植完成', disabled: true }

  const over = { left: -1, state: '结束', button: '种植开始' }
  if (!phase) return over
  // One millisecond more: at the boundary itself no window holds.
  const until = (at: number) => (at * 1000 - now + 1) / 1000
  return {
    early: { left: until(phase.purchase_coupon_begin), state: '开始抢单', button: '暂未开启', disabled: true },
    grab: { left: until(phase.buy_begin), state: '结束抢单', button: '种植开始' },
    rush: { left: until(phase.buy_end), state: '结束抢购', button: '种植开始' },
    over,
  }[periodOf(phase, now)]
}
