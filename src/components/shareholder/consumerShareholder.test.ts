import { expect, it } from 'vitest'
import type { posterView } from '@/types/poster'
import type { shareholderLevel } from '@/types/shareholder'
import { layLevels } from './consumerShareholder'
import { rightsOf } from './rights'

const aLevel = (grade: number, own: Partial<shareholderLevel> = {}): shareholderLevel => ({
  id: grade,
  name: `${grade}级`,
  grade,
  directRatio: 5,
  indirectRatio: 2,
  ...own,
})

it('writes the four highest levels over the poster, with what each of them is granted', () => {
  const seat = { name: 'consumerShareholderRights', id: 'seat', config: { x: 20, y: 100 } } as posterView
  const rightsCondition = rightsOf({
    cardCondition: { isSelect: 1, conditionValue: { cardIdList: [3, 4], choiceType: 2, cycleDays: 30 } },
    discountCondition: { isSelect: 1, conditionValue: 9.5 },
    flowRevenueCondition: { isSelect: 0, conditionValue: { days: 9, discount: 9, minMoney: 9 } },
  })
  const levels = [aLevel(1), aLevel(10, { rightsCondition }), aLevel(2), aLevel(3), aLevel(4)]

  const { view = [] } = layLevels({ view: [seat] }, levels)
  expect(view.map(({ config: { text, y } }) => [text, y])).toEqual([
    ['10级', 100],
    ['消费9.5折,每30天赠次卡2张,5%直推2%间推收益！', 114],
    ['4级', 132],
    ['5%直推2%间推收益！', 146],
    ['3级', 164],
    ['5%直推2%间推收益！', 178],
    ['2级', 196],
    ['5%直推2%间推收益！', 210],
    ['...', 223],
    [undefined, 100],
  ])
  expect(layLevels({ view: [] }, levels)).toEqual({ view: [] })
})
