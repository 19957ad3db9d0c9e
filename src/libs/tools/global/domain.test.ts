// @vitest-environment happy-dom
import { beforeEach, expect, it } from 'vitest'
import { appValues } from '../../appValues'
import type { Side } from '../../facade'
import { storage } from '../../storage'
import { aSide } from '../../testing'
import { createDomainTools, type domainOverrides } from './domain'

const gateway = 'https://gate.mall.example.com'

/** The tools after a start with these overrides and enabled programmes. */
function started(overrides?: domainOverrides, enabled?: unknown) {
  if (overrides) storage.set('apiDomainConfig', overrides)
  const getAppExtConfig = () => ({ platformId: '1001', domain_url: gateway, mobileUrl: '' })
  const getShopInfo = <T>() => enabled as T
  const tools = createDomainTools(aSide<Side>({ Tools: { getAppExtConfig, getShopInfo } }))
  tools.initDomain()
  return tools
}

// Overrides and the published table lie in storage and would otherwise carry over into the next
// test.
beforeEach(() => storage.clear())

it('reaches every service through the gateway, unless a developer says otherwise', () => {
  const tools = started({
    APP_MAIN_DOMAIN: { value: 'http://localhost:81', proxy: false },
    MERCHANT_DOMAIN: { value: 'http://localhost:82', proxy: null },
    STATIC_RESOURCE_DOMAIN: { value: 'http://localhost:83', proxy: false },
    SUDOKU_DOMAIN: { value: null, proxy: false },
  })

  expect(tools.getApiDomain('DEALER_DOMAIN')).toBe(`${gateway}/DEALER_DOMAIN/`)
  expect(tools.getApiDomain('APP_MAIN_DOMAIN')).toBe('http://localhost:81/')
  // A null `proxy` counts as true, so the key is still appended, here to the developer's own
  // address instead of the gateway.
  expect(tools.getApiDomain('MERCHANT_DOMAIN')).toBe('http://localhost:82/MERCHANT_DOMAIN/')
  expect(tools.getApiDomain('SUDOKU_DOMAIN')).toBe('/')
  expect(tools.getApiDomain('https://files.example.com/')).toBe('https://files.example.com/')
  // This address ignores `proxy`: it is the override or else the gateway, followed by the fixed
  // folder.
  expect(appValues.$STATIC_RESOURCE_DOMAIN).toBe('http://localhost:83/static-resource/')
  expect(Object.keys(tools.domainConfig)).toHaveLength(53)

  // The table is shared by all instances, so a second start without overrides has to wipe the
  // addresses of the first.
  storage.clear()
  started()
  expect(appValues.$STATIC_RESOURCE_DOMAIN).toBe(`${gateway}/static-resource/`)
  expect(tools.getApiDomainUrl()).toBe(gateway)
  // Cut at its dots, the gateway ends in "example" and "com"; the last but one is taken.
  expect(tools.getApiDomainName()).toBe('example')
})

it('opens a domain with its programme', () => {
  // The list holds a null, an entry without a code and a code that occurs twice. "group-buying" is
  // the code of no service, so it opens nothing.
  const programmes = [
    { appCode: 'discount-area', title: '折扣' },
    null,
    { title: '没有代码' },
    { appCode: 'group-buying', title: '团购' },
    { appCode: 'discount-area', title: '特价' },
  ]
  const open = (enabled: unknown) => {
    const tools = started(undefined, enabled)
    return Object.keys(tools.domainConfig).filter(tools.isAuthDomainApp)
  }
  // The first two are open by key, the last by its empty code. MINI_LIVE_DOMAIN has no code at all
  // and stays closed.
  const always = ['STATIC_RESOURCE_DOMAIN', 'APP_MAIN_DOMAIN', 'TEST_SERVER']

  expect(open(undefined)).toEqual(always)
  expect(open(programmes)).toEqual([...always, 'VESKOR_DOMAIN', 'DISCOUNT_AREA_DOMAIN'])

  const tools = started(undefined, programmes)
  expect(tools.isAuthDomainApp('https://elsewhere.example.com')).toBe(false)
  // Of two entries with the same code the later one counts.
  expect(tools.getAuthAppItemName('discount-area')).toBe('特价')
  expect(tools.getAuthAppItemName('sudoku')).toBe('平台')
})
