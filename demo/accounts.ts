import { randomInt, randomUUID } from 'node:crypto'
import type { token } from '@/types/member'
import { daysAgo } from './clock'
import { photo } from './pictures/photo'
import type { Account, DemoRecords } from './records'

const member = (memberCode: string, nickName: string, icon: string, mobile: string): Account['member'] => ({
  memberCode,
  mobile,
  nickName,
  icon,
  memberLevelId: 1,
  memberLevelName: '普通会员',
  isBindMobile: 0,
  isOpenInvite: 0,
  isBindWechat: 0,
  isOpenPoster: 0,
  isPopularize: 1,
  realName: '',
  cardNo: '',
  cardFrontUrl: '',
  cardBackUrl: '',
  isCompleteIdCard: 0,
  isCompleteIdPhoto: 0,
})

export const seededAccounts = (): Account[] => [
  {
    mobile: '13800000000',
    password: '123456',
    joinedAt: daysAgo(430) * 1000,
    member: {
      ...member('M10001', '林小满', photo('woman', 'peach', 'face'), '13800000000'),
      memberLevelId: 2,
      memberLevelName: '黄金会员',
    },
  },
  {
    mobile: '13800000001',
    password: '123456',
    joinedAt: daysAgo(380) * 1000,
    member: {
      ...member('M10002', '周掌柜', photo('man', 'sky', 'face'), '13800000001'),
      memberLevelId: 3,
      memberLevelName: '铂金会员',
      isOffline: 1,
    },
  },
]

/** From now on the member is a customer of whoever brought them in. The first one counts. */
export function recommend({ accounts }: DemoRecords, account: Account, memberCode: string) {
  const isKnown = accounts.some(one => one !== account && one.member.memberCode === memberCode)
  if (!isKnown || account.recommenderCode) return
  Object.assign(account, { recommenderCode: memberCode, recommendedAt: Date.now() })
}

/** Somebody the platform has not seen before. "recommender" is the code of the member whose link they followed. */
export function openAccount(records: DemoRecords, known: Partial<Account>, recommender: string): Account {
  const memberCode = `M${randomInt(20000, 1e9)}`
  const mobile = known.mobile ?? ''
  const account: Account = {
    mobile,
    password: '',
    joinedAt: Date.now(),
    ...known,
    member: {
      ...member(memberCode, `会员${mobile.slice(-4) || memberCode.slice(-4)}`, photo('person', 'mint', 'face'), mobile),
      isPopularize: 0,
    },
  }
  records.accounts.push(account)
  recommend(records, account, recommender)
  return account
}

export function logIn(records: DemoRecords, { member }: Account): token {
  const token = randomUUID()
  records.logins.set(token, member.memberCode)
  return { tokenHead: 'Bearer ', token }
}
