// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'
import { events } from '../events'
import { $oFN, $vFN, type MemberFacade, type MerchantFacade } from '../facade'
import { aSide } from '../testing'
import { useListPageStore } from './listPage'
import { usePageStoreBase } from './pageStoreBase'
import { useRecord } from './record'
import { useSubmit } from './submit'
import { onPage } from './testPage'

const settled = () => new Promise(resolve => setTimeout(resolve, 5))
const initConfigApp = vi.fn()

const post = vi.fn()
const postAsMember = vi.fn()

beforeEach(() => {
  vi.spyOn(console, 'log').mockImplementation(() => {})
  initConfigApp.mockReset().mockResolvedValue({ storeId: 5 })
  for (const client of [post, postAsMember]) client.mockReset().mockResolvedValue({ _ok: true })
  const Tools = { toRecomMemberCode: async () => {}, initConfigApp, setPageShare() {}, initSensorsData() {} }
  Object.assign($oFN, aSide<MerchantFacade>({ Http: { post }, Tools: Tools as unknown as MerchantFacade['Tools'] }))
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post: postAsMember } }))
})

async function openPage() {
  const hooks: string[] = []
  const note = (name: string) => () => hooks.push(name)
  const opened = onPage(() =>
    usePageStoreBase({
      _onBeforeCreate: note('beforeCreate'),
      _onBeforeMount: note('beforeMount'),
      _onCreated: note('created'),
      _onMounted: note('mounted'),
      _onPullDownRefresh: note('refresh'),
    }),
  )
  opened.page.emit('load', {})
  opened.page.emit('show')
  opened.page.emit('ready')
  await settled()
  return { ...opened, hooks }
}

const firstShow = ['beforeCreate', 'beforeMount', 'created', 'mounted']

it('runs its hooks only for a merchant who passes the checks, and the missed ones once they do', async () => {
  initConfigApp.mockResolvedValueOnce(undefined)
  const { page, self, hooks } = await openPage()
  expect(hooks).toEqual([])
  expect(self).toMatchObject({ pageLoad: false, pageHasBegun: false })

  page.emit('show')
  await settled()

  expect(hooks).toEqual(firstShow)
  expect(self.pageHasBegun).toBe(true)
})

it('loads every open merchant page anew on request, with its content in place, and none that has ended', async () => {
  const covered = await openPage()
  const ended = await openPage()
  covered.setTop(false)
  ended.page.emit('unload')
  ended.page.end()
  for (const { hooks } of [covered, ended]) hooks.length = 0

  events.emit('onRefreshPage')
  expect(covered.self.pageLoad).toBe(false)
  await settled()

  expect(covered.hooks).toEqual(['refresh', ...firstShow])
  expect(ended.hooks).toEqual([])
  expect(initConfigApp).toHaveBeenLastCalledWith(expect.objectContaining({ isInit: true, page: covered.page }))
})

it("serves a store's customers: no own store is asked for, and calls are made for the member", async () => {
  const data = { storeId: 7 }
  const { page, self } = onPage(() => ({
    ...useListPageStore({ title: '订单', request: () => ({ url: 'list', data }), base: { isCustomer: true } }),
    record: useRecord(() => ({ url: 'money', data, side: 'member' })),
    ...useSubmit(),
  }))
  page.emit('load', {})
  page.emit('show')
  await settled()
  await self.record.load()
  await self.submit({ lost: 'repeat', request: { url: 'recharge', data } })

  expect(initConfigApp).toHaveBeenCalledWith(expect.objectContaining({ verifiyLogin: true, verifiyStore: false }))
  const forMember = { data, statusMode: 'user' }
  const sent = ({ mock }: typeof post) => mock.calls.map(([request]) => request)
  expect(sent(post)).toMatchObject([
    { url: 'list', ...forMember },
    { url: 'recharge', ...forMember },
  ])
  expect(sent(postAsMember)).toMatchObject([{ url: 'money', data }])
})
