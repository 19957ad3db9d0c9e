import { expect, it } from 'vitest'
import { handsOn, openApp } from './support'

declare global {
  interface Window {
    copied?: string
  }
}

it('leads to a room on the outside platform, and passes the room on, whatever its id is made of', async () => {
  const { page, goTo } = await openApp({
    member: 'M10001',
    path: '#/plugins/dou-drainage/liveList/index',
    services: {
      async copyText(text: string) {
        window.copied = text
      },
    },
  })
  const { top, press } = handsOn(page)
  const copied = () => page.evaluate(() => window.copied)
  const asked: unknown[] = []
  page.on('request', call => call.url().includes('live/getInfo') && asked.push(call.postDataJSON().author_openid))

  await top.getByText('南风').tap()
  await press(/去观看/)
  await press('复制链接')
  await expect.poll(copied).toContain('南风')
  await page.keyboard.press('Escape')

  await press(/分享/)
  await top.getByRole('dialog', { name: '分享到' }).getByText('复制链接').tap()
  await expect.poll(copied).toContain('liveDetail')
  const link = new URL((await copied()) ?? '')
  await goTo(link.pathname + link.search + link.hash)
  await top.getByText('本场爆品').waitFor()

  expect(asked).toHaveLength(2)
  expect(asked[1]).toBe(asked[0])
  expect(asked[0]).toMatch(/^_\d+\/aZ\+\d+=$/)
})
