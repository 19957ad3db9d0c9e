import { expect, it } from 'vitest'
import type { commissionInfo, memberIncomeRes } from '@/types/income'
import type { ledgerEntry } from '@/types/ledger'
import { start } from './testPlatform'

const total = (sums: unknown[]) => Math.round(sums.reduce((all: number, one) => all + Number(one) * 100, 0)) / 100

it('shows the same income on the cards, on the pages of the programmes and in the ledgers', async () => {
  const { call, logIn } = start()
  const token = await logIn()
  const ask = async <Data>(path: string, domain?: string) => (await call(path, {}, { token, domain })).data as Data
  const { memberIncomeRes: all } = await ask<{ memberIncomeRes: memberIncomeRes }>(
    'mall-portal-api/api/member/info/getMemberIncome',
  )

  const cards = all.memberIncomeLst ?? []
  for (const [field, ledger] of [
    ['freezeIncome', 'listFreezeIncome'],
    ['usableIncome', 'listMemberIncome'],
    ['withdrawIncome', 'listWithdrawIncome'],
  ] as const) {
    const { list } = await ask<{ list: ledgerEntry[] }>(`mall-portal-api/api/member/info/${ledger}`)
    expect(Number(all[field])).toBeGreaterThan(0)
    expect([total(cards.map(card => card[field])), list[0]?.[field]]).toEqual([all[field], all[field]])
  }
  for (const [code, path, domain] of [
    ['distribution', 'plugin/distribution/frontend/member/commission', 'DISTRIBUTION_DOMAIN'],
    ['team-dividend', 'plugin/team-dividend/front/member/commission', 'TEAM_DIVIDNED_DOMAIN'],
    ['region-dividend', 'plugin/region-dividend/api/agent/commission', 'REGION_DIVIDEND_DOMAIN'],
  ]) {
    const { estimate, waitSettle, settle } = await ask<commissionInfo>(path, domain)
    expect(cards.find(({ appCode }) => appCode === code)).toMatchObject({
      freezeIncome: estimate,
      usableIncome: waitSettle,
      withdrawIncome: settle,
    })
  }
})

it('has a store whose money is what its orders brought, and whose customers see the same orders', async () => {
  const { call, logIn } = start()
  const [owner, customer] = [await logIn('13800000001'), await logIn()]
  const headers = { w_store_id: '501' }
  const ask = async (path: string, data = {}) =>
    (await call(`mall-portal-api/api/store/${path}`, data, { token: owner, headers })).data

  const done = (await ask('order/list?pageSize=500', { orderStatus: 3 })).list as { payAmount: number }[]
  const { usableAmount } = await ask('money/getStoreMoney')
  expect(usableAmount).toBe(total(done.map(({ payAmount }) => payAmount)))
  expect((await ask('money-record/list')).list[0].usableAmount).toBe(usableAmount)

  const theirs = await ask('order/list?pageSize=500', { mobile: '13800000000' })
  const own = await call('mall-portal-api/api/member/store/order/list?pageSize=500', {}, { token: customer })
  expect(own.data.list).toEqual(theirs.list)
  expect(own.data.list.length).toBeGreaterThan(1)
  expect((await ask('member/getItem', { mobile: '13800000000' })).memberConsume.totalCount).toBe(own.data.total)
})
