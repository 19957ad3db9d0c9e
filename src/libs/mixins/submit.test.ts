// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { $oFN, $vFN, type MemberFacade, type MerchantFacade } from '../facade'
import type { requestOptions } from '../http/types'
import { aSide } from '../testing'
import { useForm } from './form'
import { useRecord } from './record'
import { useSubmit } from './submit'
import { onPage } from './testPage'

const post = vi.fn()
beforeEach(() => {
  vi.useFakeTimers()
  post.mockReset()
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post } }))
})
afterEach(() => vi.useRealTimers())

it('sends once until the page is left, and again after a refusal', async () => {
  const { page, self } = onPage(useSubmit)
  const back = vi.spyOn(page, 'back')
  const save = () => self.submit({ request: { url: 'save' }, success: '保存成功', leaveAfter: 1000 })

  post.mockResolvedValue({ _ok: false })
  expect(await Promise.all([save(), save()])).toEqual([false, false])
  expect(post).toHaveBeenCalledTimes(1)

  post.mockResolvedValue({ _ok: true })
  const saved = save()
  await vi.advanceTimersByTimeAsync(900)
  expect(await save()).toBe(false)
  expect(back).not.toHaveBeenCalled()

  await vi.advanceTimersByTimeAsync(100)
  expect(await saved).toBe(true)
  expect(back).toHaveBeenCalledOnce()
  expect(post).toHaveBeenCalledTimes(2)
})

it('asks through the client of the page’s side, which gets a copy of the form', async () => {
  const ofMerchant = vi.fn(async ({ data }: requestOptions) => {
    Object.assign(data as object, { storeId: 501 })
    return { _ok: true }
  })
  Object.assign($oFN, aSide<MerchantFacade>({ Http: { post: ofMerchant as never } }))
  const { page, self } = onPage(useSubmit)
  page.self = { isMerchant: true }
  const form = { name: '自提柜' }

  expect(await self.submit({ request: { url: 'save', data: form } })).toBe(true)

  expect(form).toEqual({ name: '自提柜' })
  expect(post).not.toHaveBeenCalled()
})

it('keeps the newest answer of a record, whichever comes last', async () => {
  const answers: ((answer: object) => void)[] = []
  post.mockImplementation(() => new Promise(resolve => answers.push(resolve)))
  const { self } = onPage(() => useRecord<string>(() => ({ url: 'item' })))
  const loads = [self.load(), self.load()]

  answers[1]?.({ _ok: true, data: 'new' })
  answers[0]?.({ _ok: true, data: 'old' })

  expect(await Promise.all(loads)).toEqual([false, true])
  expect(self.value).toBe('new')
})

it('takes a null of the service for nothing, at every depth', async () => {
  post.mockResolvedValue({ _ok: true, data: { list: [{ name: null }], rules: null } })
  const { self } = onPage(() => useRecord<{ rules?: string[]; list: { name?: string }[] }>(() => ({ url: 'item' })))
  await self.load()

  const { rules = ['默认'], list } = self.value ?? { list: [] }
  expect([rules, list[0]?.name]).toEqual([['默认'], undefined])
})

it('fills only what the member has not changed', () => {
  const { form, fill } = useForm({ name: '', mobile: '', area: null as { city: string } | null })
  form.name = '小满'

  fill({ name: '旧名', mobile: '138', area: { city: '杭州' } })
  expect(form).toEqual({ name: '小满', mobile: '138', area: { city: '杭州' } })

  fill({ mobile: '139', area: { city: '上海' } })
  expect(form).toEqual({ name: '小满', mobile: '139', area: { city: '上海' } })
})
