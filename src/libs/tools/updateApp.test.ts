// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'
import { notices } from '@/runtime/notices'
import type { Services } from '@/runtime/services'
import { $vFN, type MemberFacade, type Side } from '../facade'
import type { responseEnvelope } from '../http/types'
import { aSide } from '../testing'
import { updateApp } from './updateApp'

const shell = { verifyPackage: vi.fn(), installPackage: vi.fn(), restartApp: vi.fn() }
// Version 2.3.0 is read as main 2 and sub 3; the releases in the tests below are newer or older
// than these two numbers.
window.appServices = { getSystemInfo: async () => ({ version: '2.3.0' }), ...shell } as unknown as Partial<Services>

const windowOpenUrl = vi.fn()
const side = aSide<Side>({
  Tools: {
    windowOpenUrl,
    downloadFile: async url => `local ${url}`,
    getSystemType: () => 'android',
    getShopInfo: ((field: string) => `https://store.example/${field}`) as Side['Tools']['getShopInfo'],
  },
})

/**
 * The versions are `unknown` because the tests pass them both as numbers and as text.
 */
function released(versionMain: unknown, versionSub: unknown) {
  const data = { extendExternalInfo: JSON.stringify({ versionMain, versionSub, wgtUrl: 'https://a.example/app.wgt' }) }
  const post = async <T>() => ({ _ok: true, data }) as responseEnvelope<T>
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post } }))
}

beforeEach(() => {
  vi.resetAllMocks()
  // The reset above also removes mocked answers, so the signature test must be made to pass again
  // before each test.
  shell.verifyPackage.mockResolvedValue(true)
})

it('leads an app of an older main version to its store', async () => {
  released('3', 0)
  // Not awaited yet: `updateApp` waits for the answer to its question, which the test gives only
  // once the question has appeared.
  const done = updateApp(side)
  await vi.waitFor(() => expect(notices.questions[0]?.content).toBe('当前版本过低，请前往更新！'))
  notices.questions[0]?.answer(true)
  await done

  expect(windowOpenUrl).toHaveBeenCalledWith('https://store.example/androidUrl')
  expect(shell.restartApp).toHaveBeenCalled()
  expect(shell.installPackage).not.toHaveBeenCalled()
})

it('installs a newer package and restarts when the member likes', async () => {
  released(2, '4')
  const done = updateApp(side)
  await vi.waitFor(() => expect(notices.questions[0]?.content).toBe('检测到系统更新！'))
  // The package is already installed when the question comes up; the answer decides only about the
  // restart.
  expect(shell.installPackage).toHaveBeenCalledWith('local https://a.example/app.wgt')
  notices.questions[0]?.answer(false)
  await done

  expect(shell.restartApp).not.toHaveBeenCalled()
})

// Each row breaks one condition against 2.3: a failed signature despite 4 > 3, a sub of 3 that
// isn't above 3, a main of 1 below 2 despite its sub of 9, and 'next', which becomes NaN and is
// never greater.
it.each([
  ['fails its test', 2, 4, false],
  ['is no newer', 2, 3, true],
  ['belongs to an older main version', 1, 9, true],
  ['has no number', 2, 'next', true],
])('never installs a package that %s', async (_, main, sub, isSound) => {
  released(main, sub)
  shell.verifyPackage.mockResolvedValue(isSound)

  await updateApp(side)

  expect(shell.installPackage).not.toHaveBeenCalled()
  expect(notices.questions).toEqual([])
})
