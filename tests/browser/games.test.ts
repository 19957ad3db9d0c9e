import { expect, it } from 'vitest'
import { held } from '../../demo/areas/ledger'
import { handsOn, openApp } from './support'

it('plays once for each card and each draw, and loses no chance without a word', async () => {
  const { page, drag, records, goTo } = await openApp({
    member: 'M10001',
    path: '#/plugins/scratch-card/home/index',
  })
  const { top, press } = handsOn(page)
  const result = page.getByRole('dialog', { name: '抽奖结果' })
  async function close() {
    await result.getByRole('button', { name: '确定' }).tap()
    await result.waitFor({ state: 'hidden' })
  }
  const points = () => held(records, 'M10001', 'asset1')
  const before = points()

  const card = top.getByRole('button', { name: '刮开此涂层' })
  const { x, y, width } = (await card.boundingBox()) ?? { x: 0, y: 0, width: 0 }
  const rub = (row: number) => drag({ x: x + 4, y: y + row }, { x: width - 8 })
  await rub(12)
  await top.getByText('剩余参与 4 次').waitFor()
  expect(await result.isVisible()).toBe(false)
  for (const row of [28, 44, 60]) await rub(row)
  await result.getByText('恭喜您获得88 积分').waitFor()
  expect(points()).toBe(before + 88)
  await close()

  // The play reaches the platform, its answer never comes back.
  await press('再开一个')
  const lose = { times: 1 }
  await page.route(
    '**/activity/play',
    async call => {
      await call.fetch()
      await call.abort()
    },
    lose,
  )
  await card.press('Enter')
  await result.getByText('本次参与已计入，请在“我的记录”中查看').waitFor()
  await close()
  expect(records.plays['scratch-card/M10001']).toHaveLength(2)

  await press('再开一个')
  await page.route('**/activity/play', call => call.abort(), lose)
  await card.press('Enter')
  await result.getByText('本次没有扣除参与次数').waitFor()
  await close()
  expect(records.plays['scratch-card/M10001']).toHaveLength(2)

  records.plays['scratch-card/M10001'] = Array.from({ length: 5 }, () => Date.now())
  await goTo('#/plugins/scratch-card/home/index?again=1')
  await top.getByText('剩余参与 0 次').waitFor()
  await rub(40)
  await page.getByText('可参与次数不足').waitFor()
  await page.getByRole('button', { name: '确定' }).tap()
  await page.getByText('可参与次数不足').waitFor({ state: 'detached' })

  await goTo('#/plugins/sudoku/home/index')
  await top.getByRole('button', { name: '抽奖' }).dblclick()
  await result.getByText('恭喜您获得满 99 减 20 券').waitFor()
  await close()
  await top.getByText('剩余参与 2 次').waitFor()
  expect(records.memberCoupons.M10001?.[0]).toMatchObject({ couponName: '满 99 减 20 券', expireStatus: 1 })
  await press('我的记录')
  await top.getByText('满 99 减 20 券').first().waitFor()
})
