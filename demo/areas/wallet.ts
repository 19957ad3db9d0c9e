import type { memberAlipay, memberBank, withdrawRecord } from '@/types/wallet'
import { daysAgo, dayText, seconds } from '../clock'
import { nextNumber } from '../numbers'
import type { DemoRecords } from '../records'
import { rowsOf } from '../rows'
import { type Area, inDomain, type MemberCall, paged, refuse, service, signedIn } from '../service'
import { exact } from '../sums'
import { couponsOf } from './coupon'
import { employmentOf, isPaidAsEmployed, mayWithdraw } from './employed'
import { book, held } from './ledger'

declare module '../records' {
  interface DemoRecords {
    /** By member code. */
    banks: Record<string, memberBank[]>
    alipays: Record<string, memberAlipay>
    /** Newest first. */
    withdrawals: Record<string, withdrawRecord[]>
  }
}

export const supportBankLst = ['中国工商银行', '中国农业银行', '中国银行', '中国建设银行', '招商银行', '交通银行']
const rules = { withdrawFee: 1, minWithdrawAmount: 10, maxWithdrawAmount: 5000, dayLimitNum: 3 }

const banksOf = ({ records, member }: MemberCall) => rowsOf(records.banks, member.memberCode)
const withdrawalsOf = ({ records, member }: MemberCall) => rowsOf(records.withdrawals, member.memberCode)
const findBank = (call: MemberCall, id: unknown) =>
  banksOf(call).find(one => String(one.id) === String(id)) ?? refuse('银行卡不存在')

export function readBank({ bankName, bankCard = '', idCard, mobile, realName, ...others }: Omit<memberBank, 'id'>) {
  if (!supportBankLst.includes(bankName)) refuse('请选择所属银行')
  if (!/^\d{12,19}$/.test(bankCard)) refuse('银行卡号格式不正确')
  if (!/^\d{17}[\dX]$/i.test(idCard)) refuse('身份证号格式不正确')
  if (!/^1\d{10}$/.test(mobile)) refuse('手机号格式不正确')
  if (!realName) refuse('请填写姓名')
  return { ...others, bankName, bankCard, idCard, mobile, realName }
}

/** At most one card is the default one. */
function keepDefault(call: MemberCall, bank: memberBank) {
  if (Number(bank.isDefault)) for (const other of banksOf(call)) other.isDefault = other === bank ? 1 : 0
}

interface Request {
  withdrawAmount: string
  withdrawType: string
  memberBankId?: string
}

function price(call: MemberCall, { withdrawAmount, withdrawType, memberBankId }: Request) {
  const amount = Number(withdrawAmount)
  const isToday = ({ createdTime }: withdrawRecord) => dayText(createdTime * 1000) === dayText()
  if (!(amount >= rules.minWithdrawAmount)) refuse(`单次最低提现${rules.minWithdrawAmount}元`)
  if (amount > held(call.records, call.member.memberCode, 'money')) refuse('余额不足')
  if (withdrawalsOf(call).filter(isToday).length >= rules.dayLimitNum) refuse('今日提现次数已用完')

  const { bankName, bankCard } = withdrawType === '2' ? findBank(call, memberBankId) : { bankName: '', bankCard: '' }
  const fee = exact((amount * rules.withdrawFee) / 100)
  return {
    withdrawType: Number(withdrawType),
    bankName,
    bankCard,
    withdrawAmount: amount,
    withdrawFee: rules.withdrawFee,
    withdrawFeeAmount: fee,
    paymentAmount: exact(amount - fee),
  }
}

function bookWithdrawal(
  records: DemoRecords,
  memberCode: string,
  { withdrawNo, withdrawAmount, createdTime }: withdrawRecord,
) {
  const movement = { tradeTypeName: '余额提现', tradeDesc: `提现单 ${withdrawNo}`, createdTime }
  book(records, memberCode, 'money', { ...movement, change: -Number(withdrawAmount) })
}

/** The office is quick: reviewed after 20 s, paid after 40 s. */
export function currentStatus({ withdrawStatus, createdTime }: withdrawRecord) {
  const age = Date.now() / 1000 - createdTime
  return withdrawStatus === 1 ? 1 + [20, 30, 40].filter(seconds => age > seconds).length : withdrawStatus
}

const seeded = () => {
  const records = [
    { withdrawStatus: 4, withdrawType: 3, withdrawAmount: 100 },
    { withdrawStatus: 5, withdrawType: 1, withdrawAmount: 50, refuseReason: '微信账户未实名' },
    { withdrawStatus: 4, withdrawType: 2, withdrawAmount: 200, bankName: '招商银行', bankCard: '6214830212345678' },
  ]
  return records.map((record, index): withdrawRecord => {
    const fee = exact(record.withdrawAmount / 100)
    return {
      ...record,
      withdrawNo: `TX2026${String(80021 - index * 37).padStart(8, '0')}`,
      createdTime: daysAgo((index + 1) * 9),
      withdrawFee: 1,
      withdrawFeeAmount: fee,
      paymentAmount: exact(record.withdrawAmount - fee),
    }
  })
}

const bank: memberBank = {
  id: 1,
  bankName: '招商银行',
  bankCard: '6214830212345678',
  bankProvince: '浙江省',
  provinceCode: '330000',
  bankCity: '杭州市',
  cityCode: '330100',
  bankOpening: '杭州武林支行',
  idCard: '330105199203045121',
  mobile: '13800000000',
  realName: '林小满',
  isDefault: 1,
  isHj: 1,
  isKf: 1,
}

const info = <Data>(path: string, answer: (call: MemberCall, data: Data) => unknown) =>
  service(`mall-portal-api/api/member/info/${path}`, signedIn, answer)
const banks = <Data>(path: string, answer: (call: MemberCall, data: Data) => unknown) =>
  service(`mall-portal-api/api/member/banks/${path}`, signedIn, answer)

/** Those that one store gave. */
const storeCoupons = (call: MemberCall, { expireStatus, store_id }: { expireStatus?: number; store_id?: number }) =>
  paged(
    couponsOf(call).filter(
      coupon => coupon.storeId === Number(store_id) && coupon.expireStatus === Number(expireStatus),
    ),
    call,
  )

export const area: Area = {
  records: () => ({ banks: { M10001: [{ ...bank }] }, alipays: {}, withdrawals: { M10001: seeded() } }),
  seed(records) {
    // A refused one never left the balance.
    const paid = records.withdrawals.M10001?.filter(({ withdrawStatus }) => withdrawStatus === 4) ?? []
    for (const one of paid) bookWithdrawal(records, 'M10001', one)
  },
  services: [
    info('getMemberMoney', ({ records, member }) => ({ usableAmount: held(records, member.memberCode, 'money') })),
    info('getMemberMoneySetting', () => ({ isOpenRecharge: 1, isOpenWithdraw: 1, supportBankLst })),

    ...inDomain('STORE_MAIN_DOMAIN', [service('api/member/memberCouponList', signedIn, storeCoupons)]),

    info('getWithdrawSetting', call => ({
      ...rules,
      isOpenWithdraw: 1,
      isVerifyIdCard: 0,
      isOpenEmployed: isPaidAsEmployed(call) ? 1 : 0,
      isEmployedAccount: employmentOf(call).isCertified ? 0 : 1,
      employedChannel: 2,
      moneySettingItemLst: [
        { withdrawType: 1, withdrawTypeDesc: '提现到微信' },
        { withdrawType: 3, withdrawTypeDesc: '提现到支付宝' },
        { withdrawType: 2, withdrawTypeDesc: '提现到银行卡' },
      ],
      memberBanksLst: banksOf(call),
      supportBankLst,
      memberAlipay: call.records.alipays[call.member.memberCode] ?? null,
      memberMoneyRes: { usableAmount: held(call.records, call.member.memberCode, 'money'), moneyName: '余额' },
      withdrawDateLst: [],
    })),
    info('calcWithdrawFee', (call, request: Request) => price(call, request)),
    info('withdrawVerify', (call, request: Request) => {
      const { withdrawAmount } = price(call, request)
      return { withdrawStatus: mayWithdraw(call, withdrawAmount) ? 1 : 2, withdrawAmount, isEmployed: 1 }
    }),
    info('withdraw', (call, request: Request) => {
      const priced = price(call, request)
      if (isPaidAsEmployed(call) && !employmentOf(call).isCertified) refuse('请先完成灵活用工平台认证')
      if (isPaidAsEmployed(call) && !mayWithdraw(call, priced.withdrawAmount)) refuse('请先升级为个体认证')
      const own = withdrawalsOf(call)
      const createdTime = seconds()
      const withdrawNo = `TX${createdTime}${String(own.length).padStart(3, '0')}`
      const withdrawal = { ...priced, withdrawNo, withdrawStatus: 1, createdTime }
      bookWithdrawal(call.records, call.member.memberCode, withdrawal)
      own.unshift(withdrawal)
    }),
    info('listMoneyWithdraw', (call, { withdrawStatus }: { withdrawStatus?: number }) => {
      const rows = withdrawalsOf(call).map(one => ({ ...one, withdrawStatus: currentStatus(one) }))
      return paged(
        Number(withdrawStatus) ? rows.filter(one => one.withdrawStatus === Number(withdrawStatus)) : rows,
        call,
      )
    }),

    banks('listAll', call => banksOf(call)),
    banks('getItem', (call, { id }: { id: unknown }) => findBank(call, id)),
    banks('create', (call, data: Omit<memberBank, 'id'>) => {
      const created: memberBank = { ...readBank(data), id: nextNumber(call.records), isHj: 0, isKf: 0 }
      banksOf(call).push(created)
      keepDefault(call, created)
    }),
    banks('update', (call, { id, ...data }: memberBank) => {
      keepDefault(call, Object.assign(findBank(call, id), readBank(data)))
    }),
    banks('delete', (call, { ids }: { ids: unknown[] }) => {
      const own = banksOf(call)
      for (const id of ids) own.splice(own.indexOf(findBank(call, id)), 1)
    }),
    banks('kfSignSms', (call, { memberBankId }: { memberBankId: unknown }) => ({
      mchOrderNo: `KF${findBank(call, memberBankId).id}`,
    })),
    banks('kfSmsSign', (call, data: { memberBankId: unknown; mchOrderNo: string; smsCode: string }) => {
      const card = findBank(call, data.memberBankId)
      if (data.mchOrderNo !== `KF${card.id}`) refuse('请先获取验证码')
      if (data.smsCode !== call.records.smsCode) refuse('验证码不正确')
      card.isKf = 1
    }),
    banks('kfUnSign', (call, { memberBankId }: { memberBankId: unknown }) => {
      findBank(call, memberBankId).isKf = 0
    }),

    service(
      'mall-portal-api/api/member/alipay/getItem',
      signedIn,
      ({ records, member }) => records.alipays[member.memberCode],
    ),
    service('mall-portal-api/api/member/alipay/saveOrUpdate', signedIn, ({ records, member }, data: memberAlipay) => {
      if (!data.alipayAccount || !data.realName) refuse('请填写支付宝账号和姓名')
      records.alipays[member.memberCode] = data
    }),
  ],
}
