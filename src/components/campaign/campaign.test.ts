// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest'
import { watch } from 'vue'
import { $oFN, type MerchantFacade } from '@/libs/facade'
import type { PageStoreBase } from '@/libs/mixins/pageStoreBase'
import { onPage } from '@/libs/mixins/testPage'
import { storage } from '@/libs/storage'
import { aSide } from '@/libs/testing'
import { blindBox } from './blindBox'
import type { Campaign } from './campaign'
import { useCampaignForm } from './campaignForm'
import { invitePrize } from './invitePrize'
import { useManaging } from './managing'
import { claimsOf, redPacket } from './redPacket'
import { secondaryCard } from './secondaryCard'

it.each([
  [{ activityItemType: 3, amount: 100, quantity: 4, surplusQuantity: 2, surplusAmount: 37.5 }, '2/4', '62.50/100.00'],
  [{ activityItemType: 2, amount: 1.15, quantity: 3, surplusQuantity: 2, surplusAmount: 2.3 }, '1/3', '1.15/3.45'],
  [{ activityItemType: 1, amount: '0.09', quantity: 5, surplusQuantity: 5, surplusAmount: 0.45 }, '0/5', '0.00/0.45'],
  [{ activityItemType: 2, amount: 5, quantity: 10 }, '--/10', '--/50.00'],
  [{ activityItemType: 2, amount: 5, quantity: 10, surplusQuantity: null as never }, '--/10', '--/50.00'],
])('counts what was claimed of %o to the cent', (row, count, amount) => {
  expect(claimsOf(row)).toEqual({ count, amount })
})

it.each([1, 2, 3])('shares no text with a gap where a fact of the campaign is unknown (%i)', activityItemType => {
  const texts = [redPacket, invitePrize, secondaryCard].flatMap(kind => kind.shareTexts({ activityItemType }, {}))
  expect(texts.join()).not.toContain('undefined')
})

const post = vi.fn()
const saveRichText = vi.fn()
beforeEach(() => void post.mockReset())
const Tools = { toLink: vi.fn(), saveRichText } as never
Object.assign($oFN, aSide<MerchantFacade>({ Http: { post }, Tools }))

it.each([
  [blindBox, 1, 0, ['复制活动', '修改活动', '停止活动', '删除活动']],
  [blindBox, 3, 0, ['复制活动', '删除活动', '主页显示']],
  [invitePrize, 3, 1, ['复制活动', '删除活动', '主页隐藏']],
  [blindBox, 4, 0, ['复制活动', '删除活动', '主页显示']],
  [redPacket, 2, 0, ['复制活动', '停止活动', '删除活动']],
  [redPacket, 3, 1, ['复制活动', '删除活动']],
  [redPacket, 4, 0, ['复制活动']],
] as [Campaign, number, 0 | 1, string[]][])(
  'offers what a campaign and its state allow, case %#',
  (campaign, activityStatus, isHome, names) => {
    const { self } = onPage(() => useManaging(campaign, '7', () => {}))
    expect(self.actionsOf({ activityStatus, isHome }).map(({ name }) => name)).toEqual(names)
  },
)

it('shows the form of a campaign only once it is filled', async () => {
  post.mockResolvedValueOnce({ _ok: true, data: { prizeName: '咖啡', endTime: 1_700_000_000 } })
  const { self, page } = onPage(() => useCampaignForm(invitePrize, { prizeName: '', endTime: 0 }), { id: '7' })
  watch(self.isMissing, () => Object.assign(self.form, { endTime: self.form.endTime || 1 }), { flush: 'sync' })
  await (page.self as unknown as PageStoreBase)._onCreated()
  expect([self.isMissing.value, self.form]).toMatchObject([false, { prizeName: '咖啡', endTime: 1_700_000_000 }])
})

it('makes a new campaign of a copy, but not of one that is changed, and sends no picture that lies on this device alone', async () => {
  const details = JSON.stringify([{ id: '1', type: 'image', data: { path: 'blob:a' } }])
  const open = (query = {}) => {
    storage.set('store-invite-prize-copy-data', { id: 7, prizeName: '咖啡', startTime: null, introduction: details })
    return onPage(() => useCampaignForm(invitePrize, { prizeName: '', startTime: 0 as number | null }), query)
  }
  const { self, page } = open()
  expect([page.self.pageNavigatorTitle, self.isUpdate, self.form]).toMatchObject([
    '复制活动',
    false,
    { prizeName: '咖啡' },
  ])
  expect(open({ id: '7' }).page.self.pageNavigatorTitle).toBe('修改活动')

  saveRichText.mockResolvedValueOnce({ string: details, failed: 1 })
  expect(await self.save({})).toBe(false)
  expect(post).not.toHaveBeenCalled()

  post.mockResolvedValue({ _ok: true })
  saveRichText.mockResolvedValueOnce({ string: '[]', failed: 0 })
  self.save({ prepare: () => ({ activityTitle: '邀请5人得咖啡' }) })
  await vi.waitFor(() => expect(post).toHaveBeenCalledOnce())
  expect(post.mock.lastCall?.[0]).toMatchObject({
    url: 'mall-portal-api/api/store/activity/createInvitePrize',
    data: { prizeName: '咖啡', activityTitle: '邀请5人得咖啡', introduction: '[]', isNotice: 1 },
  })
  expect(post.mock.lastCall?.[0].data).not.toHaveProperty('id')
})
