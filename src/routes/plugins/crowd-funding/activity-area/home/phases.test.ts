/*
 * Checks what standingOf tells at fixed times, at the boundaries of a phase and between them.
 */
import { expect, it } from 'vitest'
import { standingOf } from './phases'

const phase = { stage: 3, phase: 1, purchase_coupon_begin: 100, buy_begin: 200, buy_end: 300 }
const row = { id: 1, name: '艾园', min_put: 1, max_put: 9, progress: '40', phase }

// Times are in milliseconds while the phase holds seconds. At 40 000 it is 60 s to the opening at
// 100, and the millisecond that standingOf adds makes 60.001.
it.each([
  [40_000, { left: 60.001, state: '开始抢单', button: '暂未开启', disabled: true }],
  [100_000, { left: -1, state: '结束', button: '种植开始' }],
  [100_001, { left: 100, state: '结束抢单', button: '种植开始' }],
  [200_000, { left: -1, state: '结束', button: '种植开始' }],
  [200_001, { left: 100, state: '结束抢购', button: '种植开始' }],
  [300_000, { left: -1, state: '结束', button: '种植开始' }],
])('tells at %i ms where a phase stands, and how long until that has passed', (now, standing) => {
  expect(standingOf(row, now)).toEqual(standing)
})

it('is over for good once all is planted, whatever the clock says', () => {
  const planted = { left: -1, state: '结束', button: '种植完成', disabled: true }
  // 150 s lies inside the grab window, so the progress alone decides here.
  expect(standingOf({ ...row, progress: '100' }, 150_000)).toEqual(planted)
})
