import { beforeEach, expect, it, vi } from 'vitest'
import { appValues } from '../../appValues'
import { $vFN, type MemberFacade, type Side } from '../../facade'
import type { staticAnswer } from '../../http/types'
import { $store } from '../../store'
import { aSide } from '../../testing'
import { createTemplateTools } from './template'

const stack = vi.hoisted(() => ({ top: 'designed page' }))
vi.mock('@/runtime/stack', () => ({ topPage: () => stack.top }))

const files: Record<string, object> = {}
const fetched: string[] = []
const jumpLogin = vi.fn()
const gotoBindMobile = vi.fn()

const { getDesignTemplate } = createTemplateTools(
  aSide<Side>({
    Tools: {
      getSid: () => '1001',
      getUserInfo: (path?: string) => (path ? ($store.get_userInfo?.[path] ?? null) : null) as never,
      gotoBindMobile,
      getUrlString: () => '/packSource/microPage/index?id=5',
    },
  }),
)

beforeEach(() => {
  vi.clearAllMocks()
  fetched.length = 0
  for (const path of Object.keys(files)) delete files[path]
  appValues.$DESIGN_RESOURCE_DOMAIN = 'https://oss.example/resource/'
  $store.set_userInfo(null)
  Object.assign(
    $vFN,
    aSide<MemberFacade>({
      Http: {
        async static<T>({ domain, url }: { domain: string; url: string }) {
          const path = url.replace(/\?timestamp=\d+$/, '')
          fetched.push(domain + path)
          return (files[path] ? { _ok: true, ...files[path] } : { _ok: false, _status: 404 }) as staticAnswer<T>
        },
      },
      Tools: { jumpLogin },
    }),
  )
})

const aPage = (config = {}) => ({ templateContext: JSON.stringify({ page: [{ config }], view: [] }) })

it('looks for the file of the id, then for the default of the type, then takes the built-in template', async () => {
  const builtIn = { view: [] }
  files['1001/6/88.json'] = { templateContext: 'not JSON' }
  const request = { type: 6, id: 88, default: builtIn } as const

  expect(await getDesignTemplate(request)).toMatchObject({ _ok: true, templateContext: builtIn })
  expect(fetched).toEqual([
    'https://oss.example/resource/1001/6/88.json',
    'https://oss.example/resource/1001/6/default.json',
  ])
  expect(request).not.toHaveProperty('id')

  files['1001/6/default.json'] = aPage()
  expect(await getDesignTemplate({ type: 6, id: 0 })).toMatchObject({ _ok: true, templateContext: { view: [] } })
  expect(await getDesignTemplate({ type: -1 })).toMatchObject({ _ok: false, templateContext: null })
  files['1001/6/7.json'] = { templateContext: 'null' }
  expect(await getDesignTemplate({ type: 6, id: 7 })).toMatchObject({ _ok: true, templateContext: null })
  expect(fetched.slice(2).map(path => path.slice(29))).toEqual([
    '1001/6/default.json',
    '1001/-1/default.json',
    '1001/6/7.json',
  ])
})

it('tells a page that was never laid out from one that did not come', async () => {
  expect(await getDesignTemplate({ type: 10, id: 7 })).toMatchObject({ _ok: false, isLost: false })

  files['1001/10/7.json'] = { _ok: false, _status: 502 }
  expect(await getDesignTemplate({ type: 10, id: 7 }), 'the default is missing').toMatchObject({ isLost: true })
  files['1001/10/default.json'] = { templateContext: 'null' }
  expect(await getDesignTemplate({ type: 10, id: 7 }), 'the default is empty').toMatchObject({ isLost: true })
})

it('keeps an id from a link inside the folder of its type', async () => {
  await getDesignTemplate({ type: 10, id: '../../upload/x' })

  expect(new URL(fetched[0] ?? '').pathname).toMatch(/^\/resource\/1001\/10\/[^/]+$/)
})

it.each([
  ['asks a visitor to log in', { isForceLogin: '1' }, null, 'login'],
  ['shows the page to a member', { isForceLogin: 1 }, { memberCode: 'M1' }, 'page'],
  ['asks a visitor for a mobile', { isForceBindMobile: 1 }, null, 'mobile'],
  ['asks a member without mobile for one', { isForceLogin: 1, isForceBindMobile: 1 }, { memberCode: 'M1' }, 'mobile'],
  ['shows the page to a member with a mobile', { isForceBindMobile: 1 }, { mobile: '13800000000' }, 'page'],
  ['shows a page without rules to everybody', { isForceLogin: 0 }, null, 'page'],
])('%s', async (_, rules, member, seen) => {
  files['1001/10/default.json'] = aPage(rules)
  $store.set_userInfo(member)

  // The rules hold for the default file too, and count once.
  const answer = await getDesignTemplate({ type: 10, id: 5 })

  expect(answer === false).toBe(seen !== 'page')
  expect(jumpLogin).toHaveBeenCalledTimes(seen === 'login' ? 1 : 0)
  expect(gotoBindMobile.mock.calls).toEqual(
    seen === 'mobile' ? [[{ isBindMobile: 1, isOpenInvite: 0, from: '/packSource/microPage/index?id=5' }]] : [],
  )
})

it('sends nobody away from a page that they opened while the template was on its way', async () => {
  files['1001/10/default.json'] = aPage({ isForceLogin: 1 })
  const answer = getDesignTemplate({ type: 10, id: 5 })
  stack.top = 'next page'

  expect(await answer).toBe(false)
  expect(jumpLogin).not.toHaveBeenCalled()
})
