import { expect, it } from 'vitest'
import { rpxStyle, rpxToRem } from './rpx'

it.each([
  ['28rpx', '0.28rem'],
  ['-7.5rpx auto .5rpx', '-0.075rem auto 0.005rem'],
  ['calc(44px + 0rpx)', 'calc(44px + 0rem)'],
  ['calc(100vh - 88rpx)', 'calc(100dvh - 0.88rem)'],
  ['50vw', '3.75rem'],
  ['0 0 4rpx 2rpx,8rpx 1vw', '0 0 0.04rem 0.02rem,0.08rem 0.075rem'],
  ['100dvh', '100dvh'],
  ['url(a-20rpx.png) 4rpx', 'url(a-20rpx.png) 0.04rem'],
  ['"5vw"', '"5vw"'],
  ['var(--gap2vw)', 'var(--gap2vw)'],
])('writes %s as %s', (value, written) => {
  expect(rpxToRem(value)).toBe(written)
})

it('converts every form that a style comes in and leaves the record as it is', () => {
  const record = { width: '750rpx', opacity: 1 }

  expect(rpxStyle([record, 'top:10rpx', null])).toEqual([{ width: '7.5rem', opacity: 1 }, 'top:0.1rem', null])
  expect(record.width).toBe('750rpx')
})
