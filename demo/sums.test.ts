import { expect, it } from 'vitest'
import type { commissionInfo, memberIncomeRes } from '@/types/income'
import type { ledgerEntry } from '@/types/ledger'
import { start } from './testPlatform'

const total = (sums: unknown[]) => sums.reduce((all: number, one) => all + Number(one), 0).toFixed(2)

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
  ] as const) {
    const { estimate, waitSettle, settle } = await ask<commissionInfo>(path, domain)
    expect(cards.find(({ appCode }) => appCode === code)).toMatchObject({
      freezeIncome: estimate,
      usableIncome: waitSettle,
      withdrawIncome: settle,
    })
  }
})

it.each([
  ['store-operation', 'STORE_OPERATION_DOMAIN', 'operation'],
  ['store-partner', 'STORE_PARTNER_DOMAIN', 'partner'],
  ['store-distribution', 'STORE_DISTRIBUTION_DOMAIN', 'distribution'],
  ['store-bonus', 'STORE_BONUS_DOMAIN', 'bonus'],
  ['store-merchants', 'STORE_MERCHANTS_DOMAIN', 'merchants'],
])('tells of %s what its records add up to', async (code, domain, name) => {
  const { call, logIn } = start()
  const token = await logIn()
  const ask = async (path: string) => (await call(`apps/${code}/api/${name}/${path}`, {}, { token, domain })).data
  const { list } = await ask('record')
  const { total: earned } = await ask('index')
  expect(Number(earned)).toBeGreaterThan(0)
  expect(total(list.map(({ award }: { award: string }) => award))).toBe(Number(earned).toFixed(2))
})

it('has all that was won in the ledgers, none of which ever held less than nothing', () => {
  const { records } = start()
  for (const [game, title] of [
    ['every-sign-in', '每日签到'],
    ['sudoku', '九宫格'],
    ['scratch-card', '刮刮卡'],
  ]) {
    const won = records.gameAwards[`${game}/M10001`]?.filter(({ type }) => type === 2) ?? []
    const booked = records.ledgers['M10001/asset1']?.filter(one => one.tradeTypeName === title && one.change > 0) ?? []
    expect(won.length).toBeGreaterThan(1)
    expect(booked.map(({ change, createdTime }) => [change, createdTime])).toEqual(
      won.map(({ type_number, created_at }) => [type_number, created_at]),
    )
  }
  const overdrawn = Object.entries(records.ledgers).filter(([, rows]) => {
    let rest = 0
    return rows.toReversed().some(({ change }) => {
      rest += change
      return rest < -0.001
    })
  })
  expect(overdrawn.map(([name]) => name)).toEqual([])
})
