/*
 * Handles prepaid value at a store, from the rules for topping up to the balance itself. The
 * config services edit a store's rules, and the counter services change a customer's balance
 * directly through changeValue and spendValue. The center services act for the member, whose
 * recharge only opens an order carrying the chosen rule's amounts. Balance checks and record pages
 * read the same 'value' ledger of the customer's purse.
 */
import type { rechargeConfig } from '@/types/storedValue'
import type { DemoRecords } from '../records'
import { type Area, inBase, type MemberCall, paged, refuse, service } from '../service'
import { exact } from '../sums'
import { entryOf, held, ledgerPage } from './ledger'
import { inStore } from './store'
import { changeValue, customerOf, findCustomer, purseOf, spendValue, storedValueOf } from './storeCustomer'
import { addStoreOrder, findOwnOrder } from './storeOrder'
import { payTypesOf } from './storeSale'

/**
 * Required makes giveAmount present on stored rules, so readers need no default; numbered fills in
 * 0.
 */
type Rule = Required<Pick<rechargeConfig, 'id' | 'rechargeAmount' | 'giveAmount'>>

declare module '../records' {
  interface DemoRecords {
    /** By store. */
    rechargeRules: Record<number, Rule[]>
    /** Pictures of the shared rules, by store. */
    rechargeCovers: Record<number, string>
  }
}

/**
 * The index keeps ids apart within one batch: three rules saved at millisecond 5000 get 5000, 5001
 * and 5002. Each save issues new ids, so an id a customer's page loaded earlier stops matching.
 */
const numbered = (rules: Pick<rechargeConfig, 'rechargeAmount' | 'giveAmount'>[]): Rule[] =>
  rules.map(({ rechargeAmount, giveAmount = 0 }, index) => ({ id: Date.now() + index, rechargeAmount, giveAmount }))

/**
 * Callers pass the store id as a number or as request text. A store without rules yields an empty
 * list.
 */
const rulesOf = ({ rechargeRules }: DemoRecords, storeId: unknown) => rechargeRules[Number(storeId)] ?? []

/** What may be paid in or taken out at once: up to two decimals, and not below 0. */
function amountOf(given: unknown) {
  // Text is converted first, so '12.50' gives 12.5. A missing value becomes NaN, fails the
  // comparisons and is refused, as is 12.345, which rounding changes. An empty text becomes 0 and
  // passes, so callers that need a positive amount test for 0 themselves.
  const amount = Number(given)
  return amount >= 0 && amount <= 99999 && exact(amount) === amount ? amount : refuse('金额不正确')
}

type InStore = ReturnType<typeof inStore>

/** Whoever shows a code at the counter, or has an account, is a customer from then on. */
function findAtCounter({ records, store }: InStore, { mobile, scanCode }: { mobile?: string; scanCode?: string }) {
  // A scanned code takes precedence over a mobile sent along with it, and an unknown code is
  // refused rather than falling back to that mobile.
  const asked = scanCode === undefined ? mobile : records.memberQrCodes.get(scanCode)
  if (scanCode !== undefined && !asked) refuse('会员码无效或已过期')
  const known = findCustomer(records, store.storeId, { mobile: asked })
  // Reached with effect only when the store has no such customer yet: an account with this mobile
  // is turned into one by customerOf, and without an account the call is refused.
  const member = records.accounts.find(one => one.mobile === asked)?.member
  return known ?? (member ? customerOf(records, store.storeId, member) : refuse('客户不存在'))
}

/**
 * The lookup is limited to the calling store. A blank id is replaced by '-', so the search never
 * runs with an empty condition.
 */
const ownCustomer = ({ records, store }: InStore, id: unknown) =>
  findCustomer(records, store.storeId, { id: id || '-' }) ?? refuse('客户不存在')

const counter = <Data>(path: string, answer: (call: InStore, data: Data) => unknown) =>
  service(`mall-portal-api/api/store/member-money/${path}`, inStore, answer)
const config = <Data>(path: string, answer: (call: InStore, data: Data) => unknown) =>
  service(`mall-portal-api/api/store/recharge-config/${path}`, inStore, answer)
const center = inBase('mall-portal-api/api/member/center/')

interface Asked {
  storeId?: unknown
  storeMemberId?: unknown
}

/**
 * Both amounts stay unknown until amountOf has converted and checked them.
 */
interface Amounts extends Asked {
  rechargeAmount?: unknown
  giveAmount?: unknown
}

const findWho = ({ records, member }: MemberCall, { storeId }: Asked) => findCustomer(records, Number(storeId), member)

export const area: Area = {
  records: () => ({
    rechargeRules: {
      501: numbered([
        { rechargeAmount: 100 },
        { rechargeAmount: 200, giveAmount: 20 },
        { rechargeAmount: 500, giveAmount: 50 },
        { rechargeAmount: 1000, giveAmount: 128 },
      ]),
    },
    rechargeCovers: {},
  }),
  services: [
    config('getRechargeConfigList', ({ records, store }) => rulesOf(records, store.storeId)),
    config('getPoster', ({ records, store }) => ({ imgUrl: records.rechargeCovers[store.storeId] ?? '' })),
    config('savePoster', ({ records, store }, { imgUrl = '' }: { imgUrl?: string }) => {
      records.rechargeCovers[store.storeId] = imgUrl
    }),
    config('saveOrModify', ({ records, store }, { rechargeConfigList = [] }: { rechargeConfigList?: Rule[] }) => {
      const amounts = rechargeConfigList.map(rule => amountOf(rule.rechargeAmount))
      // Run for its refusal alone; the result is dropped. All checks come before the first write,
      // so a refused list leaves the old rules and picture in place.
      for (const rule of rechargeConfigList) amountOf(rule.giveAmount)
      // A list needs 1 to 10 rules, each with a recharge amount above 0. The bonus may be 0.
      if (!amounts.length || amounts.length > 10 || amounts.includes(0)) refuse('储值规则不正确')
      // Compares converted numbers, so '100' and '100.0' count as the same amount.
      if (new Set(amounts).size < amounts.length) refuse('已存在相同充值金额')
      records.rechargeRules[store.storeId] = numbered(rechargeConfigList)
      // The old picture shows the old rules.
      records.rechargeCovers[store.storeId] = ''
    }),

    counter('getMemberMoney', (call, asked: { mobile?: string; scanCode?: string }) =>
      storedValueOf(call.records, findAtCounter(call, asked)),
    ),
    counter('recharge', (call, { storeMemberId, ...given }: Amounts) => {
      const customer = ownCustomer(call, storeMemberId)
      const recharge = amountOf(given.rechargeAmount)
      // Only the paid part must be above 0. The bonus is checked as an argument below, before
      // changeValue runs, so a bad bonus changes nothing.
      if (!recharge) refuse('请输入充值金额')
      const why = { tradeTypeName: '充值', tradeDesc: '到店充值' }
      changeValue(call.records, customer, recharge, amountOf(given.giveAmount), why)
    }),
    counter(
      'consume',
      (call, { storeMemberId, consumeAmount, tradeTypeNote = '' }: Asked & Record<string, string | undefined>) => {
        const customer = ownCustomer(call, storeMemberId)
        const amount = amountOf(consumeAmount)
        if (!amount) refuse('请输入扣款金额')
        // Must come before spendValue; the amount is measured against the whole balance, not one
        // part of it.
        if (held(call.records, purseOf(customer), 'value') < amount) refuse('储值余额不足')
        spendValue(call.records, customer, amount, { tradeTypeName: '手动扣款', tradeDesc: tradeTypeNote })
      },
    ),
    counter('rechargeRefund', (call, { storeMemberId, ...given }: Amounts) => {
      const customer = ownCustomer(call, storeMemberId)
      const [recharge, give] = [amountOf(given.rechargeAmount), amountOf(given.giveAmount)]
      const rest = storedValueOf(call.records, customer)
      // Either part may be 0, but not both.
      if (!(recharge + give)) refuse('请输入退款金额')
      // The parts are limited separately. With 100 paid and 20 given left, a refund of 0 and 30 is
      // refused although 120 remains in total.
      if (recharge > rest.rechargeAmount || give > rest.giveAmount) refuse('退款金额不能超过剩余金额')
      const why = { tradeTypeName: '充值退款', tradeDesc: '到店退款' }
      changeValue(call.records, customer, -recharge, -give, why)
    }),

    center('getMemberMoney', (call, asked: Asked) => {
      // Someone who isn't a customer yet still gets the rules, with zero balances, so they can
      // choose a first recharge.
      const customer = findWho(call, asked)
      const rechargeConfigList = rulesOf(call.records, asked.storeId)
      const { mobile, nickName } = call.member
      return customer
        ? { ...storedValueOf(call.records, customer), rechargeConfigList }
        : { mobile, nickName, usableAmount: 0, rechargeAmount: 0, giveAmount: 0, rechargeConfigList }
    }),
    center('recharge', ({ records, member }, asked: Asked & { rechargeConfigId?: unknown }) => {
      const store = records.stores.find(({ storeId }) => String(storeId) === String(asked.storeId))
      const rule = rulesOf(records, asked.storeId).find(({ id }) => String(id) === String(asked.rechargeConfigId))
      // The rule is looked up among the current ones, so an order can't be opened on terms the
      // store has since replaced.
      if (!store || !rule) return refuse('储值活动已更新，请重新选择')
      // customerOf supplies the customer row the order needs. Number is applied because saved
      // rules keep their amounts as sent, possibly as text.
      const { orderNo } = addStoreOrder(records, customerOf(records, store.storeId, member), {
        extendInfo: 'W_STORE_RECHARGE_ORDER',
        totalAmount: Number(rule.rechargeAmount),
        giveAmount: Number(rule.giveAmount),
      })
      return { orderNo, isNeedPay: 1 }
    }),
    center('getRechargePayType', (call, { orderNo }: { orderNo?: unknown }) =>
      payTypesOf(call, findOwnOrder(call, orderNo)),
    ),
    // The customer asks, or the store for its customer.
    center('listStoreMemberMoneyRecord', (call, { storeId, storeMemberId }: Asked) => {
      // The w_store_id header decides who is asking. With it, inStore runs and the customer is
      // found by storeMemberId, refusing if absent; without it, the member's own row is used and
      // absence gives an empty page.
      const customer = call.header('w_store_id')
        ? ownCustomer(inStore(call), storeMemberId)
        : findWho(call, { storeId })
      return customer
        ? ledgerPage(call, purseOf(customer), 'value', entryOf('changeAmount', 'usableAmount'))
        : paged([], call)
    }),
  ],
}
