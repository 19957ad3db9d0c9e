// @vitest-environment happy-dom
import { expect, it } from 'vitest'
import { useStepAside } from './stepAside'
import { onPage } from './testPage'

it('steps aside while the page is scrolled down, and neither for a trembling thumb nor for a page that springs back', () => {
  const { page, self: isAside } = onPage(useStepAside)
  page.element = { scrollHeight: 2000, clientHeight: 800 } as HTMLElement
  const after = (...tops: number[]) => {
    for (const top of tops) page.emit('scroll', top)
    return isAside.value
  }

  expect(after(10, 20)).toBe(false)
  expect(after(60)).toBe(true)
  expect(after(300, 290, 310, 295)).toBe(true)
  expect(after(1260, 1200)).toBe(true)
  expect(after(1190, 1170)).toBe(false)
  expect(after(1180, 1165, 1500)).toBe(true)
  expect(after(0, -40, 0)).toBe(false)
})
