import { expect, it } from 'vitest'
import { standingOf } from './roles'

it.each([
  [
    ['shopkeeper', 'agent'],
    { identity: '分润方', info: 'agent/info', canRecharge: true, income: 'agent/income', scan: 'shopkeeper/deviceUp' },
  ],
  [['admin', 'clerk'], { identity: '店员', count: 'admin/count', money: 'clerk/money', scan: 'clerk/deviceUp' }],
  [['area_agent'], { identity: '区域代理', info: 'areaAgent/info', income: 'agent/income' }],
  [['shopkeeper', 'factory', 'unheard-of'], { identity: '工厂', money: 'shopkeeper/money', scan: 'factory/deviceUp' }],
])('gives the roles %j what they have together, the last one’s where several have it', (roles, standing) => {
  expect(standingOf(roles)).toMatchObject(standing)
})

it('gives nothing for roles that it does not know', () => {
  expect(standingOf(['distributor', 'toString'])).toEqual({})
})
