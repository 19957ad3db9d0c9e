import { expect, it } from 'vitest'
import { handsOn, openApp } from './support'

it('plants, books herbs and takes them out, and each record and sum follows', async () => {
  const { page, goTo } = await openApp({
    member: 'M10001',
    path: '#/plugins/crowd-funding/activity-area/home/index',
  })
  const { top, press } = handsOn(page)
  const dialog = page.locator('[data-popup].shown')
  const open = (name: string) => top.getByRole('link', { name }).tap()
  const enter = async (field: string, amount: string) => {
    await dialog.getByPlaceholder(field).fill(amount)
    await dialog.getByRole('button', { name: '确定' }).tap()
  }
  const figure = async (label: string) =>
    Number(
      await top
        .locator('dl > div', { has: page.getByText(label, { exact: true }) })
        .locator('dd')
        .first()
        .textContent(),
    )

  await top.getByRole('button', { name: '种植开始' }).first().tap()
  await dialog.getByText('1个抢单券可抢种植额度 100').waitFor()
  await enter('请输入艾草数量', '150')
  await page.getByText('参与成功').waitFor()

  await goTo('#/plugins/crowd-funding/my-aimiao/home/index')
  await top.getByText('艾草数量').waitFor()
  const [herbs, booked] = [await figure('艾草数量'), await figure('我的预约艾草')]
  await open('参与记录')
  await top.getByText('道具消耗：1.5 抢单劵').first().waitFor()
  await page.goBack()

  await open('预约艾草')
  await press('放入艾草')
  await enter('请输入放入艾草数量', '50')
  await top.getByText(String(booked + 50), { exact: true }).waitFor()
  await open('投入记录')
  await top.getByText('0.5张').waitFor()
  await page.goBack()
  await page.goBack()

  await open('艾草提现')
  await press('提现')
  await dialog.getByPlaceholder('请输入艾草数量').fill('150')
  await dialog.getByText('说明：抵扣劵可抵扣9艾草').waitFor()
  await dialog.getByText('不使用抵扣劵').tap()
  await dialog.getByText('￥70.50').waitFor()
  await dialog.getByRole('button', { name: '确定' }).tap()
  await page.getByText('提现成功').waitFor()
  await expect.poll(() => figure('艾草数量')).toBe(herbs - 200)
  await open('提现记录')
  await top.getByText('+70.5', { exact: true }).waitFor()
  await page.goBack()
  await page.goBack()
  await top.getByText('我的团队').waitFor()
  await expect.poll(() => figure('艾草数量')).toBe(herbs - 200)
})
