import { expect, it } from 'vitest'
import { handsOn, openApp } from './support'

async function openQuiz(quizSeconds = 60) {
  const app = await openApp({ member: 'M10001', path: '#/packAnswerReward/home/index', records: { quizSeconds } })
  const hands = handsOn(app.page)
  const attempts = () => app.records.quizAttempts.filter(({ owner }) => owner === 'M10001')

  /** Takes these options of the questions in turn, as far as they go. */
  async function answer(...choices: string[][]) {
    for (const [index, options] of choices.entries()) {
      if (index) await hands.press('下一题')
      for (const option of options) await hands.top.getByRole('button', { name: option }).tap()
    }
  }
  return { ...app, ...hands, attempts, answer }
}

const all = [
  ['赣南脐橙'],
  ['密封', '敞口放在灶台边', '放在阴凉处', '敞口放在灶台边', '冷藏'],
  ['冷藏并尽快喝完'],
  ['燕麦'],
  ['：5 克'],
]

it('answers a quiz once, also when the answer to it gets lost, and leads to the reward', async () => {
  const { page, top, press, attempts, answer, route } = await openQuiz()
  await press('开始答题')
  await top.getByText('请选择以上选项中正确的答案').waitFor()
  await answer(...all)
  await page.route('**/activity/submit', async route => {
    await route.fetch()
    await route.abort()
  })
  await press('提交答案')
  await top.getByText('本次击败了全国 80% 的选手').waitFor()
  expect(attempts()).toHaveLength(3)
  expect(attempts()[0]?.answer?.[1]).toEqual([320, 321, 323])

  await page.goBack()
  await top.getByText('剩余次数').waitFor()
  expect(await route()).toBe('packAnswerReward/home/index')
  expect(await top.getByText('上次答题').count()).toBe(0)
  await press('查看我的答题记录')
  await top.getByRole('link').first().tap()
  await press('分数达标 申请推广员')
  await expect.poll(route).toContain('packSub/applyPopularize/index')
})

it('keeps the answers without network, and tells after a reload what became of the attempt', async () => {
  const { page, top, press, attempts, answer } = await openQuiz()
  await press('开始答题')
  await answer(...all)
  await page.route('**/answer-reward/**', route => route.abort())
  await press('提交答案')
  await top.getByText('没有收到提交结果').waitFor()
  await page.unroute('**/answer-reward/**')
  await press('提交答案')
  await top.getByText('本次得分').waitFor()
  expect(attempts()).toHaveLength(3)

  await page.goBack()
  await press('开始答题')
  await answer(['杨梅'])
  await page.reload()
  await top.getByText('上次答题没有提交，已计入答题次数').waitFor()
  expect(attempts()).toHaveLength(4)

  // Left while the answers are on their way.
  let arrive = () => {}
  await press('开始答题')
  await top.getByText('59s').waitFor()
  await answer(...all)
  await page.route('**/activity/submit', route => {
    arrive = () => route.continue()
  })
  await press('提交答案')
  await page.goBack()
  await top.getByText('上次答题没有提交').waitFor()
  arrive()
  await top.getByText('上次答题已提交，得分 80').waitFor()
})

it('ends an attempt when its time is over, and stops the clock once the page is put away', async () => {
  const { page, top, press, attempts, answer, records, route } = await openQuiz(2)
  await press('开始答题')
  await page.getByText('答题时间已到，请下次再接再厉呦~').waitFor()
  await page.getByRole('button', { name: '确定' }).tap()
  await top.getByText('已答次数').waitFor()
  expect(attempts()[0]?.answer).toBeUndefined()

  records.quizSeconds = 60
  await press('开始答题')
  await top.getByText('58s').waitFor()
  await top.getByRole('img', { name: '功能直达' }).tap()
  await page.getByText('搜索', { exact: true }).tap()
  await expect.poll(route).toContain('goodsSearch')
  await page.goBack()
  await top.getByText('计时已停止').waitFor()
  await answer(...all)
  await press('提交答案')
  await top.getByText('本次得分').waitFor()
})
