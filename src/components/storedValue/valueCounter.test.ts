import { expect, it } from 'vitest'
import { isPrice, restAfter } from './valueCounter'

it('takes amounts to the cent, and none below 0', () => {
  expect(['1.10', '0', '.5', '1.', '1.005', '-5', '.', '1e21'].filter(isPrice)).toEqual(['1.10', '0', '.5', '1.'])
})

it('tells what stays exactly, and nothing of a sum that nobody knows', () => {
  expect([restAfter(10, '9.71'), restAfter('0.30', '0.3'), restAfter(5, ''), restAfter(undefined, '1')]).toEqual([
    '0.29',
    '0',
    '5',
    undefined,
  ])
})
