// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'
import { notices, showToast } from '@/runtime/notices'
import { appTitle, pageStyle } from '@/runtime/screen'
import { services } from '@/runtime/services'
import type { platformConfig } from '@/types/platform'
import { appValues } from '../../appValues'
import { $vFN, type GlobalTools, type MemberFacade, type Side } from '../../facade'
import { storage } from '../../storage'
import { $store } from '../../store'
import { aSide } from '../../testing'
import { createGetTools } from './get'
import { createInitTools } from './init'

vi.mock('@/runtime/services', () => ({ services: { getSystemInfo: vi.fn() } }))

const post = vi.fn()
const toServeError = vi.fn()

/**
 * Real reading tools work on the shared `$store`, and `given` replaces single ones. What the init
 * tools store can thus be checked in `$store` itself.
 */
const initTools = (given: Partial<GlobalTools> = {}) =>
  createInitTools(aSide<Side>({ Tools: { ...createGetTools(aSide<Side>()), ...given } }))

// Resetting also removes the answers that a test gave its mocks. The stores are emptied because a
// configuration left there would count as loaded.
beforeEach(() => {
  vi.resetAllMocks()
  $vFN.Http = aSide<MemberFacade>({ Http: { post, toServeError } }).Http
  $store.set_platformConfig(null)
  $store.set_systemInfo(null)
  $store.set_styleProperty('')
})

it('loads the configuration once, and lays a reload over it', async () => {
  const tools = initTools()
  post.mockResolvedValue({ _ok: true, data: { name: 'Mall', ossDomain: 'https://oss', customerUrl: 'https://help' } })
  await tools.initConfigShop()
  // Finds the configuration in the store and sends no second request.
  await tools.initConfigShop()
  expect(post).toHaveBeenCalledTimes(1)
  expect([appValues.$DESIGN_RESOURCE_DOMAIN, appTitle.value]).toEqual(['https://oss/resource/', 'Mall'])

  // The reload brings neither `ossDomain` nor `customerUrl`. Both survive, and so does the
  // resource address built from the first.
  post.mockResolvedValue({ _ok: true, data: { name: 'New mall' } })
  await tools.initConfigShop(true)
  expect($store.get_platformConfig).toMatchObject({ name: 'New mall', customerUrl: 'https://help' })
  expect([appValues.$DESIGN_RESOURCE_DOMAIN, appTitle.value]).toEqual(['https://oss/resource/', 'New mall'])
})

// The server's message is shown only if the answer itself reports failure. A successful answer
// without usable data, be it null or a text such as "<html>", gets the general wording, since
// "操作成功" would mislead.
it.each([
  { answer: { _ok: false, message: '维护中' }, content: '维护中' },
  { answer: { _ok: false }, content: '系统错误' },
  { answer: { _ok: true, data: null, message: '操作成功' }, content: '系统错误' },
  { answer: { _ok: true, data: '<html>' }, content: '系统错误' },
])('tells the member "$content" at the start and then opens the error page', async ({ answer, content }) => {
  // Holds the dialog's `resolve`, so the test decides when the member closes it.
  let close = () => {}
  const showModal = vi.fn(() => new Promise<never>(resolve => (close = resolve as () => void)))
  post.mockResolvedValue(answer)

  const tools = initTools({ showModal })
  expect(await tools.initConfigShop()).toBeUndefined()
  // The second failure falls into the open dialog and must not open another one.
  await tools.initConfigShop() // the next page, while the member still reads
  expect(showModal).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ content, showCancel: false }))
  expect(toServeError).not.toHaveBeenCalled()

  close()
  // The error page follows the closed dialog asynchronously, hence the waiting.
  await vi.waitFor(() => expect(toServeError).toHaveBeenCalledTimes(1))
})

// Three requests overlap: the first fails and opens the dialog, the second hangs, the third
// succeeds. Only then is the dialog closed and the second one fails. By that time a configuration
// is stored, so neither event may lead to the error page.
it('leaves a member alone who has got on without the configuration that failed', async () => {
  let close = () => {}
  const showModal = vi.fn(() => new Promise<never>(resolve => (close = resolve as () => void)))
  const tools = initTools({ showModal })
  let fail = (_: object) => {}
  post
    .mockResolvedValueOnce({ _ok: false })
    .mockReturnValueOnce(new Promise(resolve => (fail = resolve)))
    .mockResolvedValue({ _ok: true, data: { name: 'Mall' } })
  await tools.initConfigShop()
  // Not awaited, so that the next call can overtake it.
  const late = tools.initConfigShop()
  await tools.initConfigShop()
  close()
  fail({ _ok: false })

  // The late failure answers with the configuration that the third request stored.
  expect(await late).toEqual({ name: 'Mall' })
  // Lets pending promise callbacks run first; otherwise the checks that nothing happened would
  // pass too early.
  await new Promise(resolve => setTimeout(resolve))
  expect(showModal).toHaveBeenCalledTimes(1)
  expect(toServeError).not.toHaveBeenCalled()
})

it.each([
  { answer: { _ok: false }, title: '网络不正常，请稍后重试！' },
  { answer: { _ok: false, message: '维护中' }, title: '维护中' },
])('keeps the page when a refresh brings no configuration, and says "$title"', async ({ answer, title }) => {
  const stored: platformConfig = { name: 'Mall', ossDomain: '' }
  // With a configuration in the store a failed refresh costs the member nothing, so a toast is
  // enough and the page stays.
  $store.set_platformConfig(stored)
  post.mockResolvedValue(answer)

  expect(await initTools({ showToast }).initConfigShop(true)).toEqual(stored)
  // Tells the request layer not to open the error page by itself.
  expect(post).toHaveBeenCalledWith(expect.objectContaining({ toErrorPage: false }))
  expect(notices.toast).toMatchObject({ title })
  expect(toServeError).not.toHaveBeenCalled()
})

it('gives every page the default theme and bars where the platform and the device say nothing', async () => {
  document.documentElement.style.fontSize = '50px'
  // A device that gives no answer must still leave usable bar heights, which the list below
  // checks.
  vi.mocked(services.getSystemInfo).mockRejectedValue(new Error('none'))
  const getDesignTemplate = vi.fn(async () => ({ _ok: true, templateContext: { primaryColor: '' } as never }))
  // Only the first request is lost; later ones succeed with an empty colour, for which the default
  // has to step in.
  getDesignTemplate.mockResolvedValueOnce({ _ok: false, isLost: true, templateContext: null as never } as never)
  const tools = initTools({ getDesignTemplate })
  await tools.initSystemInfo()
  // No configuration is stored yet, so the theme is not requested.
  await tools.initStyleProperty()
  expect(getDesignTemplate, 'before it is known where the theme lies').not.toHaveBeenCalled()

  $store.set_platformConfig({ name: 'Mall', ossDomain: '' })
  // Two pages that start together share one request.
  await Promise.all([tools.initStyleProperty(), tools.initStyleProperty()])
  expect(getDesignTemplate).toHaveBeenCalledTimes(1)
  // The first answer was lost, so this call asks again. That answer arrives, and the call after it
  // asks no more, which makes two in all.
  await tools.initStyleProperty()
  await tools.initStyleProperty()
  expect(getDesignTemplate, 'again, as no answer had come').toHaveBeenCalledTimes(2)

  expect(pageStyle.value).toBe($store.get_styleProperty)
  expect(pageStyle.value).toMatch(/^--color-border:rgba\(0,0,0,0\.1\);--color-border-light:/)
  expect(pageStyle.value.split(';')).toHaveLength(45)
  for (const declaration of [
    '--margin:12px',
    '--color-primary:#4466CF',
    '--color-primary-text:#4466CF',
    '--color-effect-front:white',
    '--color-navigate:#f2f2f2',
    '--system-status-height:0px',
    '--system-title-height:44px',
    '--system-custom-height:34px',
    '--system-navigate-content-padding-right:8px',
  ]) {
    // The semicolons on both sides make the whole declaration match, not just the beginning of a
    // longer value.
    expect(pageStyle.value).toContain(`;${declaration};`)
  }
})

it("keeps the tenant's theme when a second page's device answer comes late", async () => {
  $store.set_platformConfig({ name: 'Mall', ossDomain: '' })
  // Collects the `resolve` of each device request in order, so the test can answer them one by
  // one.
  const answers: ((info: never) => void)[] = []
  vi.mocked(services.getSystemInfo).mockImplementation(() => new Promise(resolve => answers.push(resolve)))
  const tools = initTools({
    getDesignTemplate: async <T>() => ({
      _ok: true,
      templateContext: { primaryColor: 'red;--system-status-height:9px' } as T,
    }),
  })
  // Both requests are under way before either is answered. The second answer then arrives after
  // the theme has been stored.
  const pages = [tools.initSystemInfo(), tools.initSystemInfo()]
  answers[0]?.({ statusBarHeight: 20 } as never)
  await pages[0]
  await tools.initStyleProperty()
  answers[1]?.({ statusBarHeight: 20 } as never)
  await pages[1]

  // The late device answer is laid beside the theme and does not replace it.
  expect($store.get_systemInfo).toMatchObject({
    theme: { primaryColor: expect.any(String) },
    info: { statusHeight: 20 },
  })
  expect(pageStyle.value).toContain('--color-primary:red;')
  expect(pageStyle.value).toContain('--system-status-height:20px;')
})

it('mutes the console unless the developer wants its output', () => {
  const log = vi.fn()
  // All four methods share one mock, so output through any of them would show up in its calls.
  const output = { log, error: log, group: log, groupCollapsed: log }
  vi.stubGlobal('console', output)
  storage.set('configState', true)
  initTools().initConsole()
  output.log('heard')
  storage.set('configState', false)
  initTools().initConsole()
  output.log('not heard')
  vi.unstubAllGlobals()

  // Muting swaps the methods on the console object, so the mock itself still holds the calls it
  // got before.
  expect(log.mock.calls).toEqual([['heard']])
})
