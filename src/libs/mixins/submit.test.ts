// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { dropToast, notices, showToast } from '@/runtime/notices'
import * as stack from '@/runtime/stack'
import { $oFN, $vFN, type MemberFacade, type MerchantFacade } from '../facade'
import type { requestOptions } from '../http/types'
import { noteChange, noteDoubt, noteSeen, renewOld } from '../pageWork'
import { setTokenOwner, storage } from '../storage'
import { aSide } from '../testing'
import { useForm } from './form'
import { useRecord } from './record'
import { useSubmit } from './submit'
import { onPage } from './testPage'

vi.mock(import('@/runtime/stack'), async actual => ({ ...(await actual()), topPage: vi.fn() }))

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
  const save = () => self.submit({ lost: 'repeat', request: { url: 'save' }, success: '保存成功', leaveAfter: 1000 })

  post.mockResolvedValue({ _ok: false })
  expect(await Promise.all([save(), save()])).toEqual([false, false])
  expect(post).toHaveBeenCalledTimes(1)

  post.mockResolvedValue({ _ok: true })
  const saved = save()
  await vi.advanceTimersByTimeAsync(900)
  expect(await save()).toBe(false)
  expect(page.loading).toBeUndefined()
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
  page.self = { side: 'merchant' }
  const form = { name: '自提柜' }

  expect(await self.submit({ lost: 'repeat', request: { url: 'save', data: form } })).toBe(true)

  expect(form).toEqual({ name: '自提柜' })
  expect(post).not.toHaveBeenCalled()
})

it('keeps the newest answer of a record, whichever comes last, and every reading answers for it', async () => {
  const answers: ((answer: object) => void)[] = []
  post.mockImplementation(() => new Promise(resolve => answers.push(resolve)))
  const { self } = onPage(() => useRecord<string>(() => ({ url: 'item' })))
  const loads = [self.load(), self.load()]

  answers[1]?.({ _ok: true, data: 'new' })
  answers[0]?.({ _ok: true, data: 'old' })

  expect(await Promise.all(loads)).toEqual([true, true])
  expect(self.value).toBe('new')
})

it('never shows what was known before a change when nothing new can be read', async () => {
  const { self } = onPage(() => {
    const balance = useRecord<string>(() => ({ url: 'balance' }))
    return { balance, ...useSubmit() }
  })
  const offline = { _ok: false, _failType: 'SystemError' }
  const charge = () =>
    self.submit({ lost: 'repeat', request: { url: 'charge' }, success: '扣款成功', renew: self.balance.load })
  post.mockResolvedValue({ _ok: true, data: '822' })
  await self.balance.load()

  post.mockResolvedValue(offline)
  await self.balance.load()
  expect(self.balance.value).toBe('822')

  post.mockResolvedValueOnce({ _ok: true })
  expect(await charge()).toBe(true)
  expect(self.balance.value).toBeUndefined()
  expect(notices.toast?.title).toBe('扣款成功')
  // The client would tell of it in place of the success.
  expect(post.mock.lastCall?.[0]).toMatchObject({ url: 'balance', isErrorAlert: false })

  self.balance.value = '822'
  expect(await charge()).toBe(false)
  expect(self.balance.value).toBeUndefined()
})

it('says why a sum has gone, but not in place of what was just done', async () => {
  const { page, self } = onPage(() => useRecord<string>(() => ({ url: 'balance' })))
  post.mockResolvedValue({ _ok: true, data: '822' })
  await self.load()
  post.mockResolvedValue({ _ok: false, _failType: true, _failMessage: '系统繁忙' })
  dropToast('扣款成功')
  noteChange()
  await renewOld(page)
  expect(self.value).toBeUndefined()
  expect(notices.toast?.title).toBe('系统繁忙')

  self.value = '822'
  showToast({ title: '提现成功' })
  noteChange()
  await renewOld(page)
  expect(notices.toast?.title).toBe('提现成功')
  await vi.advanceTimersByTimeAsync(2000)
  expect(notices.toast?.title).toBe('系统繁忙')
})

it('leads on only from the page that is on top', async () => {
  const toLink = vi.fn()
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post }, Tools: { toLink } }))
  const { self, setTop } = onPage(useSubmit)
  const order = () =>
    self.submit<number>({
      lost: 'repeat',
      request: { url: 'order' },
      next: id => ({ path: '/packOrder/pay/index', query: { id } }),
    })

  post.mockResolvedValue({ _ok: true, data: 7 })
  await order()
  expect(toLink).toHaveBeenCalledExactlyOnceWith({ path: '/packOrder/pay/index', query: { id: 7 } })

  post.mockImplementation(async () => {
    setTop(false)
    return { _ok: true, data: 8 }
  })
  expect(await order()).toBe(true)
  expect(toLink).toHaveBeenCalledOnce()
})

it('leads to the records when nobody knows whether it has happened', async () => {
  const { self } = onPage(useSubmit)
  const records = vi.fn()
  const withdraw = () => self.submit({ request: { url: 'withdraw' }, lost: { what: '提现', records } })

  post.mockResolvedValue({ _ok: false, _failType: true, message: '余额不足' })
  await withdraw()
  expect(notices.questions).toEqual([])

  post.mockResolvedValue({ _ok: false, _failType: 'SystemError' })
  const sent = withdraw()
  await vi.waitFor(() => expect(notices.questions[0]).toMatchObject({ confirmText: '提现记录' }))
  notices.questions[0]?.answer(true)
  await sent
  expect(records).toHaveBeenCalledOnce()
})

it('tells of what was lost also after a reload, and sends it again only once the member has looked', async () => {
  const there = onPage(useSubmit).page
  const records = vi.fn(() => vi.mocked(stack.topPage).mockReturnValue(there))
  const transfer = (self: ReturnType<typeof useSubmit>) =>
    self.submit({ request: { url: 'transfer' }, lost: { what: '转赠', records } })
  const answer = async (confirmText: string, isConfirmed: boolean) => {
    await vi.waitFor(() => expect(notices.questions[0]).toMatchObject({ confirmText }))
    notices.questions[0]?.answer(isConfirmed)
  }

  post.mockResolvedValue({ _ok: false, _failType: 'SystemError' })
  const lost = transfer(onPage(useSubmit).self)
  await answer('转赠记录', false)
  await lost

  post.mockResolvedValue({ _ok: true })
  const { self } = onPage(useSubmit)
  const told = transfer(self)
  await answer('转赠记录', true)
  expect(await told).toBe(false)
  expect(records).toHaveBeenCalledOnce()

  // The records haven't come.
  const declined = transfer(self)
  await answer('继续转赠', false)
  expect(await declined).toBe(false)
  expect(post).toHaveBeenCalledOnce()

  noteSeen(onPage(useSubmit).page)
  const unsure = transfer(self)
  await answer('转赠记录', false)
  expect(await unsure).toBe(false)

  noteSeen(there)
  expect(await transfer(self)).toBe(true)
})

it('reads the records anew for whoever is led there, and counts them as seen only where they show', async () => {
  const { page, self: log, setTop } = onPage(() => useRecord(() => ({ url: 'log' })))
  vi.mocked(stack.topPage).mockReturnValue(page)
  const register = () =>
    onPage(useSubmit).self.submit({ request: { url: 'register' }, lost: { what: '登记', records: () => {} } })
  const look = async (isLed: boolean) => {
    const sent = register()
    await vi.waitFor(() => expect(notices.questions[0]).toMatchObject({ confirmText: '登记记录' }))
    notices.questions[0]?.answer(isLed)
    await sent
    await renewOld(page)
  }
  post.mockResolvedValue({ _ok: true })
  await log.load()
  post.mockResolvedValueOnce({ _ok: false, _failType: 'SystemError' })
  await look(false)

  setTop(false)
  await look(true)
  setTop(true)
  await look(true)
  expect(await register()).toBe(true)
})

it('sends what was lost again without a look if the member insists, so that a form isn’t filled in for nothing', async () => {
  const { self } = onPage(useSubmit)
  const add = () => self.submit({ request: { url: 'add' }, lost: { what: '添加', records: () => {} } })
  const answer = async (text: string, isConfirmed: boolean) => {
    await vi.waitFor(() => expect(notices.questions[0]).toMatchObject({ confirmText: text }))
    notices.questions[0]?.answer(isConfirmed)
  }
  post.mockResolvedValueOnce({ _ok: false, _failType: 'SystemError' }).mockResolvedValue({ _ok: true })
  const lost = add()
  await answer('添加记录', false)
  await lost

  const declined = add()
  await answer('继续添加', false)
  expect(await declined).toBe(false)
  const told = add()
  await answer('添加记录', false)
  expect(await told).toBe(false)
  expect(post).toHaveBeenCalledOnce()

  const again = add()
  await answer('继续添加', true)
  expect(await again).toBe(true)
})

it('asks before it sends again what nobody can look up, also after a reload', async () => {
  const submitting = () => onPage(useSubmit).self
  const repair = (self: ReturnType<typeof useSubmit>) =>
    self.submit({ request: { url: 'repair' }, lost: { what: '报修' } })
  const answer = async (text: string, isConfirmed: boolean) => {
    await vi.waitFor(() => expect(notices.questions[0]).toMatchObject({ confirmText: text }))
    notices.questions[0]?.answer(isConfirmed)
  }
  post.mockResolvedValueOnce({ _ok: false, _failType: 'SystemError' }).mockResolvedValue({ _ok: true })
  const self = submitting()
  const lost = repair(self)
  await answer('知道了', true)
  await lost

  const declined = repair(self)
  await answer('继续报修', false)
  expect(await declined).toBe(false)
  expect(post).toHaveBeenCalledOnce()

  // That says nothing of the first one.
  post.mockResolvedValueOnce({ _ok: false, _failType: true })
  const refused = repair(self)
  await answer('继续报修', true)
  expect(await refused).toBe(false)

  const again = repair(submitting())
  await answer('继续报修', true)
  expect(await again).toBe(true)
})

it('asks anew when the answer comes while its member is asked, and as long as they want no other', async () => {
  const transfer = ({ self } = onPage(useSubmit)) =>
    self.submit({ request: { url: 'transfer' }, lost: { what: '转账' } })
  const ask = async (content: string, isConfirmed: boolean) => {
    await vi.waitFor(() => expect(notices.questions[0]).toMatchObject({ content: expect.stringContaining(content) }))
    notices.questions[0]?.answer(isConfirmed)
  }
  let arrive = (_: object) => {}
  post.mockReturnValueOnce(
    new Promise(resolve => {
      arrive = resolve
    }),
  )
  const first = transfer()
  const page = onPage(useSubmit)
  const second = transfer(page)
  await vi.waitFor(() => expect(notices.questions).toHaveLength(1))
  arrive({ _ok: true })
  await first
  await ask('仍没有收到', true)
  await ask('已有结果', false)
  expect(await second).toBe(false)
  const third = transfer(page)
  await ask('已有结果', false)
  expect(await third).toBe(false)
  expect(post).toHaveBeenCalledOnce()
})

it('tells of what was lost only to the member who sent it, and about that thing', async () => {
  const { self } = onPage(useSubmit)
  const charge = (about: number) => self.submit({ request: { url: 'charge' }, lost: { what: '扣款', about } })
  const logIn = (memberCode: string) => {
    storage.set('token', `${memberCode}’s`)
    setTokenOwner(memberCode)
  }

  logIn('M1')
  post.mockImplementationOnce(async () => {
    // Its login had ended: nothing was taken.
    storage.remove('token')
    return { _ok: false, _failType: 'NotLogin' }
  })
  await charge(1)
  logIn('M1')
  post.mockResolvedValueOnce({ _ok: false, _failType: 'SystemError' })
  const lost = charge(1)
  await vi.waitFor(() => expect(notices.questions).toHaveLength(1))
  notices.questions[0]?.drop()
  await lost
  expect(post).toHaveBeenCalledTimes(2)

  post.mockResolvedValue({ _ok: true })
  expect(await charge(2)).toBe(true)
  logIn('M2')
  expect(await charge(1)).toBe(true)
  storage.clear()
})

it('reads or leaves the page when what was lost has arrived, though the form was changed since', async () => {
  const { page, self } = onPage(useSubmit)
  const back = vi.spyOn(page, 'back')
  const isDone = vi.fn().mockResolvedValueOnce(false).mockResolvedValue(true)
  const renew = vi.fn()
  const apply = (name: string, leaveAfter?: number) =>
    self.submit({ lost: isDone, request: { url: 'apply', data: { name } }, renew, leaveAfter })
  post.mockResolvedValue({ _ok: false, _failType: 'SystemError' })
  await apply('小满')
  renew.mockClear()

  expect(await apply('小雪')).toBe(false)
  expect(renew).toHaveBeenCalledOnce()
  expect(back).not.toHaveBeenCalled()

  const last = apply('小雨', 1000)
  await vi.advanceTimersByTimeAsync(1000)
  expect(await last).toBe(false)
  expect(back).toHaveBeenCalledOnce()
  expect(post).toHaveBeenCalledOnce()
})

it('asks the platform about what was lost last, and tells the member of what was lost before', async () => {
  const { self } = onPage(useSubmit)
  const isDone = vi.fn(async (): Promise<boolean | undefined> => undefined)
  const writeOff = async (about: number) => {
    const sent = self.submit({ request: { url: 'writeOff', data: { about } }, lost: { what: '核销', isDone, about } })
    await vi.waitFor(() => expect(notices.questions).toHaveLength(1))
    notices.questions[0]?.drop()
    return sent
  }
  post.mockResolvedValue({ _ok: false, _failType: 'SystemError' })
  await writeOff(1)
  await writeOff(2)
  expect(post).toHaveBeenCalledTimes(2)

  isDone.mockClear()
  expect(await writeOff(1)).toBe(false)
  expect(isDone).not.toHaveBeenCalled()
  await writeOff(2)
  expect(isDone).toHaveBeenCalledOnce()
  expect(post).toHaveBeenCalledTimes(2)
})

it('is free for the next thing while the page still reads what has come of the last one', async () => {
  const { page, self } = onPage(useSubmit)
  let show = () => {}
  const renew = () => new Promise<void>(resolve => (show = resolve))
  const remove = (id: number) => self.submit({ lost: 'repeat', request: { url: 'delete', data: { id } }, renew })
  post.mockResolvedValue({ _ok: true })

  remove(1)
  await vi.waitFor(() => expect(post).toHaveBeenCalledOnce())
  await vi.advanceTimersByTimeAsync(0)
  expect([self.isBusy.value, page.loading]).toEqual([false, undefined])
  expect(await remove(1)).toBe(false)
  expect(page.loading).toBeDefined()
  remove(2)
  await vi.waitFor(() => expect(post).toHaveBeenCalledTimes(2))
  await vi.advanceTimersByTimeAsync(0)
  show()
  await vi.advanceTimersByTimeAsync(0)
  expect(page.loading).toBeUndefined()

  // The reading ends behind a question that comes to nothing.
  remove(3)
  await vi.advanceTimersByTimeAsync(0)
  await remove(3)
  const clear = self.submit({ lost: 'repeat', question: '清空？', request: { url: 'clear' } })
  show()
  await vi.advanceTimersByTimeAsync(0)
  notices.questions[0]?.answer(false)
  expect(await clear).toBe(false)
  expect(page.loading).toBeUndefined()
})

it('takes down no loading sign but its own', async () => {
  const { page, self } = onPage(() => [useSubmit(), useSubmit()] as const)
  let show = () => {}
  const renew = () => new Promise<void>(resolve => (show = resolve))
  const remove = () => self[0].submit({ lost: 'repeat', request: { url: 'delete' }, renew })
  post.mockResolvedValueOnce({ _ok: true }).mockReturnValue(new Promise(() => {}))

  remove()
  await vi.advanceTimersByTimeAsync(0)
  await remove()
  self[1].submit({ lost: 'repeat', request: { url: 'save' } })
  show()
  await vi.advanceTimersByTimeAsync(0)
  expect(page.loading).toMatchObject({ mask: true })
})

it('leaves the word of a success to a finger that taps on', async () => {
  const { self } = onPage(useSubmit)
  const withdraw = (fault?: string) =>
    self.submit({ lost: 'repeat', fault, request: { url: 'withdraw' }, success: '提现成功' })
  post.mockResolvedValue({ _ok: true })
  await withdraw()

  for (let taps = 0; taps < 4; taps += 1) {
    await withdraw('请输入金额')
    await vi.advanceTimersByTimeAsync(350)
  }
  expect(notices.toast?.title).toBe('提现成功')
  await vi.advanceTimersByTimeAsync(2000)
  await withdraw('请输入金额')
  expect(notices.toast?.title).toBe('请输入金额')
})

it('says what is wrong in a form that was filled in again, also while a success still stands there', async () => {
  const { self } = onPage(useSubmit)
  const withdraw = (fault?: string) =>
    self.submit({ lost: 'repeat', fault, request: { url: 'withdraw' }, success: '提现成功' })
  post.mockResolvedValue({ _ok: true })
  await withdraw()

  await vi.advanceTimersByTimeAsync(1000)
  expect(notices.toast?.title).toBe('提现成功')
  await withdraw('余额不足')
  expect(notices.toast?.title).toBe('余额不足')
})

it('stays busy while nothing more can be sent', async () => {
  const { self } = onPage(useSubmit)
  let end = () => {}
  const goOn = () => new Promise<void>(resolve => (end = resolve))
  const request = { url: 'save' }
  const cases = [
    { answer: { _ok: false, _failType: 'SystemError' }, given: { request, renew: goOn } },
    { answer: { _ok: true }, given: { request, done: goOn } },
    { answer: { _ok: true }, given: { request: async () => request, renew: goOn } },
  ]
  for (const { answer, given } of cases) {
    post.mockResolvedValue(answer)
    const sent = self.submit({ lost: 'repeat', ...given })
    await vi.advanceTimersByTimeAsync(0)
    expect(self.isBusy.value).toBe(true)
    end()
    await sent
    await vi.advanceTimersByTimeAsync(0)
    expect(self.isBusy.value).toBe(false)
  }
})

it('sends nothing for another member than the one who was asked', async () => {
  const { self } = onPage(useSubmit)
  storage.set('token', 'hers')
  const give = self.submit({ lost: 'repeat', question: '确定转赠？', request: { url: 'transfer' } })
  storage.set('token', 'his')
  notices.questions[0]?.answer(true)

  expect(await give).toBe(false)
  expect(post).not.toHaveBeenCalled()
  storage.remove('token')
})

it('reads what is old when its page shows again, without a word, and keeps it until the new one has come', async () => {
  const { page, self } = onPage(() => {
    const balance = useRecord<string>(() => ({ url: 'balance' }))
    const start = useRecord<string>(() => ({ url: 'start' }), { isStep: true })
    return { balance, start }
  })
  post.mockResolvedValue({ _ok: true, data: '822' })
  await Promise.all([self.balance.load(), self.start.load()])
  await renewOld(page)
  expect(post).toHaveBeenCalledTimes(2)

  noteChange()
  post.mockResolvedValue({ _ok: true, data: '900' })
  const renewed = renewOld(page)
  expect(self.balance.value).toBe('822')
  await renewed
  expect([self.balance.value, self.start.value]).toEqual(['900', '822'])
  expect(post).toHaveBeenLastCalledWith(expect.objectContaining({ url: 'balance', isErrorAlert: false }), page)

  // Perhaps nothing has changed: what is there then outlives a lost answer, and is still asked for.
  noteDoubt()
  post.mockClear()
  post.mockResolvedValue({ _ok: false, _failType: 'SystemError' })
  await renewOld(page)
  await renewOld(page)
  expect([post.mock.calls.length, self.balance.value]).toEqual([1, '900'])
  Object.assign(page.self, { pageInShowNum: 2 })
  await renewOld(page)
  expect([post.mock.calls.length, self.balance.value]).toEqual([2, '900'])
})

it('names the merchant client’s refusals, and says why on the page', async () => {
  const Http = { post: async () => ({ _ok: false as const, code: '500', message: '门店不存在' }) }
  Object.assign($oFN, aSide<MerchantFacade>({ Http: Http as never }))
  const { page, self } = onPage(() => useRecord(() => ({ url: 'store' })))
  const pageReasons = new Map()
  page.self = { side: 'merchant', pageReasons }

  expect(await self.load()).toBe(false)
  expect(self.refusal.value).toMatchObject({ _failType: true, _failMessage: '门店不存在' })
  expect([...pageReasons.values()]).toEqual(['门店不存在'])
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
