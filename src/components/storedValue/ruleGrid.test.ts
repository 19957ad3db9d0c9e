import { expect, it } from 'vitest'
import type { posterView } from '@/types/poster'
import { layRules } from './ruleGrid'

const aView = (name: string, config: object = {}) =>
  ({ id: name, name, config: { applyType: 'text', x: 0, y: 0, ...config } }) as posterView

const settings = { x: 10, y: 100, boxBorderRadius: 6, textSeat: '敬请期待', backgroundColorRecharge: 'red' }

it('lays the six smallest rules over the poster, each box under its words', () => {
  const rules = [700, 200, 100, 300, 600, 500, 400].map(rechargeAmount => ({ rechargeAmount, giveAmount: 0 }))
  const given = rules.map(rule => (rule.rechargeAmount === 200 ? { ...rule, giveAmount: '20.50' } : rule))
  const template = { view: [aView('title'), aView('rechargeRuleShare', settings)] }

  const { view = [] } = layRules(template, 'rechargeRuleShare', given)
  expect(view.map(({ config }) => config.text ?? '').filter(Boolean)).toEqual([
    '充100元',
    '充200元',
    '送20.5元',
    '充300元',
    '充400元',
    '充500元',
    '充600元',
  ])
  // The second cell: both texts, then the box.
  expect(view.slice(2, 5).map(({ config: { x, y, width, textAlign } }) => [x, y, width, textAlign])).toEqual([
    [250, 100, 110, 'right'],
    [365, 100, 110, 'left'],
    [250, 100, 220, 'center'],
  ])
  expect(view.slice(-2)).toEqual(template.view)
})

it('fills cells without a rule with the words of the template, which may have no grid at all', () => {
  const { view = [] } = layRules({ view: [aView('rechargeRuleLaunch', settings)] }, 'rechargeRuleLaunch', [
    { rechargeAmount: 100, giveAmount: 20 },
  ])
  expect(view.slice(0, -1).map(({ config: { text, fontSize, lineHeight } }) => [text, fontSize, lineHeight])).toEqual([
    ['充100元', 12, 30],
    ['送20元', 16, 68],
    ['', 16, 50],
    ...Array.from({ length: 5 }, () => ['敬请期待', 12, 50]),
  ])
  const plain = { view: [aView('title')] }
  expect(layRules(plain, 'rechargeRuleLaunch', [])).toBe(plain)
})
