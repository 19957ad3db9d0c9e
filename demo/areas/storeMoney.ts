import type { memberBank, withdrawRecord } from '@/types/wallet'
import { seconds } from '../clock'
import { nextNumber } from '../numbers'
import { rowsOf } from '../rows'
import { type Area, type Call, paged, refuse, service } from '../service'
import { exact } from '../sums'
import { book, held } from './ledger'
import { storeOwner } from './store'
import { payAmountOf, tillOf } from './storeOrder'
import { currentStatus, readBank, supportBankLst } from './wallet'

type StoreWithdrawal = withdrawRecord & Partial<memberBank> & { id: number }

declare module '../records' {
  interface DemoRecords {
    /** By store. */
    storeBanks: Record<number, memberBank[]>
    /** By store, newest first. */
    storeWithdrawals: Record<number, StoreWithdrawal[]>
  }
}

const rules = { minWithdrawAmount: 10, withdrawFee: 0.6, minFee: 0.1, maxFee: 50 }

type InStore = Call & { store: { storeId: number } }

const banksOf = ({ records, store }: InStore) => rowsOf(records.storeBanks, store.storeId)

const findBank = (call: InStore, id: unknown) =>
  banksOf(call).find(one => String(one.id) === String(id)) ?? refuse('银行卡不存在')

function keepDefault(call: InStore, bank: memberBank) {
  if (Number(bank.isDefault)) for (const other of banksOf(call)) other.isDefault = other === bank ? 1 : 0
}

function price({ records, store }: InStore, asked: unknown) {
  const withdrawAmount = Number(asked)
  if (!(withdrawAmount >= rules.minWithdrawAmount)) refuse(`提现金额最少为${rules.minWithdrawAmount}元`)
  if (withdrawAmount > held(records, tillOf(store.storeId), 'money')) refuse('店铺余额不足')
  const fee = Math.min(rules.maxFee, Math.max(rules.minFee, (withdrawAmount * rules.withdrawFee) / 100))
  const withdrawFeeAmount = exact(fee)
  return {
    withdrawAmount,
    withdrawFee: rules.withdrawFee,
    withdrawFeeAmount,
    paymentAmount: exact(withdrawAmount - withdrawFeeAmount),
  }
}

interface Asked {
  storeBankId?: unknown
  withdrawType: number
  withdrawAmount: number
}

const store = <Data>(path: string, answer: (call: InStore, data: Data) => unknown) =>
  service(`mall-portal-api/api/store/${path}`, storeOwner, answer)

const bank: memberBank = {
  id: 1,
  bankName: '中国工商银行',
  bankCard: '6222021202018812345',
  bankProvince: '浙江省',
  provinceCode: '330000',
  bankCity: '杭州市',
  cityCode: '330100',
  bankOpening: '',
  idCard: '330106198807126613',
  mobile: '13800000001',
  realName: '周明',
  isDefault: 1,
}

export const area: Area = {
  records: () => ({ storeBanks: { 501: [{ ...bank }] }, storeWithdrawals: {} }),
  services: [
    store('money/getStoreMoney', ({ records, store: { storeId } }) => {
      const underWay = (records.storeWithdrawals[storeId] ?? []).filter(one => currentStatus(one) < 4)
      const unfinished = records.storeOrders.filter(one => one.storeId === storeId && one.orderStatus === 2)
      return {
        usableAmount: held(records, tillOf(storeId), 'money'),
        freezeAmount: exact(underWay.reduce((sum, one) => sum + Number(one.withdrawAmount), 0)),
        settledAmount: exact(unfinished.reduce((sum, one) => sum + payAmountOf(one), 0)),
      }
    }),
    store('banks/getStoreSetting', () => ({
      ...rules,
      isOpenWithdraw: 1,
      withdrawList: [
        { withdrawType: 1, isOpen: 1 },
        { withdrawType: 2, isOpen: 1 },
      ],
      supportBankList: supportBankLst,
    })),
    store('banks/listAll', call => banksOf(call)),
    store('banks/getItem', (call, { id }: { id: unknown }) => findBank(call, id)),
    store('banks/create', (call, data: Omit<memberBank, 'id'>) => {
      const created: memberBank = { ...readBank(data), id: nextNumber(call.records) }
      banksOf(call).push(created)
      keepDefault(call, created)
    }),
    store('banks/update', (call, { id, ...data }: memberBank) => {
      keepDefault(call, Object.assign(findBank(call, id), readBank(data)))
    }),
    store('banks/delete', (call, { id }: { id: unknown }) => {
      const own = banksOf(call)
      own.splice(own.indexOf(findBank(call, id)), 1)
    }),
    store('money/calcFee', (call, { withdrawAmount }: Asked) => price(call, withdrawAmount)),
    store('money/withdraw', (call, { storeBankId, withdrawType, withdrawAmount }: Asked) => {
      const { records, store } = call
      const { id: _, ...card } = Number(withdrawType) === 2 ? findBank(call, storeBankId) : { id: 0 }
      const priced = price(call, withdrawAmount)
      const createdTime = seconds()
      const own = rowsOf(records.storeWithdrawals, store.storeId)
      const withdrawNo = `ST${createdTime}${own.length}`
      const reason = { tradeTypeName: '店铺提现', tradeDesc: `提现单 ${withdrawNo}`, createdTime }
      book(records, tillOf(store.storeId), 'money', { ...reason, change: -withdrawAmount })
      const how = { withdrawType: Number(withdrawType), withdrawStatus: 1, createdTime }
      own.unshift({ ...card, ...priced, ...how, id: nextNumber(records), withdrawNo })
    }),
    store('money-withdraw/list', call =>
      paged(
        (call.records.storeWithdrawals[call.store.storeId] ?? []).map(one => ({
          ...one,
          withdrawStatus: currentStatus(one),
        })),
        call,
      ),
    ),
  ],
}
