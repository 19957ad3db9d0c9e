import { day, dayFrom, daysAgo, seconds } from '../clock'
import { photo } from '../pictures/photo'
import type { DemoRecords } from '../records'
import { type Area, inBase, type MemberCall, paged, refuse, service } from '../service'
import { exact } from '../sums'
import { book } from './ledger'
import { inStore } from './store'
import {
  addCampaign,
  checkRunning,
  figuresOf,
  findCampaign,
  ownCampaign,
  type StoreCampaign,
  takePart,
  visited,
} from './storeCampaign'
import { customersAt, findCustomer, purseOf, type StoreCustomer } from './storeCustomer'

interface Claim {
  campaignId: number
  customerId: number
  amount: number
  /** Unix seconds. */
  receiveTime: number
}

declare module '../records' {
  interface DemoRecords {
    /** Newest first. */
    redPacketClaims: Claim[]
  }
}

const type = 5

/** A customer's luck with a campaign, from 0 to 1. */
const luckOf = ({ id }: StoreCampaign, mobile: string) => ((Number(mobile) * 7919 + id * 104729) % 997) / 997

/** What a customer finds in it. By luck nobody gets more than twice the average, and the last one gets the rest. */
function shareOf(campaign: StoreCampaign, mobile = '') {
  const { activityItemType, amount, quantity, surplusAmount, surplusQuantity } = campaign
  if (Number(activityItemType) !== 3) return Number(amount)
  const [rest, count] = [Number(surplusAmount), Number(surplusQuantity)]
  if (!count) return exact(Number(amount) / Number(quantity))
  if (count === 1) return rest
  const most = Math.min((2 * rest) / count, rest - 0.01 * (count - 1))
  return Math.max(0.01, exact(Math.floor(most * luckOf(campaign, mobile) * 100) / 100))
}

function claim(records: DemoRecords, campaign: StoreCampaign, customer: StoreCustomer, receiveTime = seconds()) {
  const amount = shareOf(campaign, customer.mobile)
  campaign.surplusAmount = exact(Number(campaign.surplusAmount) - amount)
  campaign.surplusQuantity = Number(campaign.surplusQuantity) - 1
  records.redPacketClaims.unshift({ campaignId: campaign.id, customerId: customer.id, amount, receiveTime })
  const why = { tradeTypeName: '消费红包', tradeDesc: campaign.activityTitle, createdTime: receiveTime }
  book(records, purseOf(customer), 'redPacket', { ...why, change: amount })
}

const claimsOf = ({ redPacketClaims }: DemoRecords, { id }: StoreCampaign) =>
  redPacketClaims.filter(({ campaignId }) => campaignId === id)

function standing({ records, member }: MemberCall, campaign: StoreCampaign) {
  const customer = findCustomer(records, campaign.storeId, member)
  const own = customer && claimsOf(records, campaign).find(({ customerId }) => customerId === customer.id)
  if (own) return { receiveStatus: 2, redPacketAmount: own.amount }
  const { activityStatus, activityItemType } = campaign
  const redPacketAmount = shareOf(campaign, member.mobile)
  if (activityStatus === 4) return { receiveStatus: 4, redPacketAmount }
  if (activityStatus !== 2) return { receiveStatus: 3, redPacketAmount }
  return { receiveStatus: Number(activityItemType) === 1 && customer ? 0 : 1, redPacketAmount }
}

function offer(records: DemoRecords, own: Partial<StoreCampaign>) {
  const { activityItemType, validityDays, startTime = seconds() } = own
  const quantity = Number(own.quantity)
  const amount = Number(own.amount)
  return addCampaign(records, {
    ...own,
    activityType: type,
    amount,
    quantity,
    surplusQuantity: quantity,
    surplusAmount: Number(activityItemType) === 3 ? amount : exact(amount * quantity),
    startTime,
    endTime: Number(activityItemType) === 1 ? null : Number(startTime) + Number(validityDays) * day,
  })
}

function seed(records: DemoRecords) {
  const regular = findCustomer(records, 501, { mobile: '13800000000' })
  const give = (
    activityItemType: number,
    activityTitle: string,
    amount: number,
    quantity: number,
    ago: number,
    claims: number,
    own: Partial<StoreCampaign> = {},
  ) => {
    const start = daysAgo(ago)
    const campaign = offer(records, {
      activityItemType,
      activityTitle,
      amount,
      quantity,
      validityDays: activityItemType === 1 ? '' : 15,
      shareCover: photo('red-packet', 'rose', 'stand'),
      startTime: start,
      createdTime: start,
      pvCount: 40 + claims * 6,
      ...own,
    })
    const known = customersAt(records, start).filter(one => one !== regular)
    for (const [at, customer] of known.slice(0, claims).entries()) {
      claim(records, campaign, customer, start + (at + 1) * 1700)
    }
    return campaign
  }
  give(2, '清凉一下红包', 5, 50, 130, 14)
  give(3, '周末红包雨', 66, 20, 100, 9, { isHome: 1 })
  give(3, '周年庆拼手气', 88.8, 12, 60, 12)
  give(2, '下周见红包', 6.6, 100, 5, 0, { startTime: dayFrom(7) })
  const sunny = give(2, '阳光普照，雨露均沾', 8.8, 30, 8, 6)
  if (regular) claim(records, sunny, regular, daysAgo(6))
  give(3, '承蒙厚爱，红包送来', 200, 60, 3, 3)
  const newcomers = give(1, '新客专属，谢谢惠顾', 10, 100, 28, 0)
  for (const customer of records.storeCustomers.filter(one => one.createdTime > newcomers.createdTime).reverse()) {
    claim(records, newcomers, customer, customer.createdTime + 600)
    newcomers.newcomers.push(customer.id)
  }
}

type Asked = { id?: unknown; activityId?: unknown }

const store = 'mall-portal-api/api/store/activity/'
const mine = inBase('mall-portal-api/api/member/store/activity/')

export const area: Area = {
  records: () => ({ redPacketClaims: [] }),
  seed,
  services: [
    service(`${store}getRedPacketHome`, inStore, ({ records, store: { storeId } }) => {
      const own = records.storeCampaigns.filter(one => one.activityType === type && one.storeId === storeId)
      const orders = records.storeOrders.filter(one => one.storeId === storeId && one.paidAt)
      return {
        quantity: own.reduce((sum, one) => sum + claimsOf(records, one).length, 0),
        newUvCount: own.reduce((sum, { newcomers }) => sum + newcomers.length, 0),
        orderCount: orders.filter(({ detailLst }) => detailLst.some(({ appName }) => appName === '门店红包')).length,
      }
    }),
    service(`${store}getRedPacketItem`, inStore, (call, { id }: Asked) => figuresOf(ownCampaign(call, id))),
    service(`${store}createRedPacket`, inStore, ({ records, store: { storeId } }, form: Partial<StoreCampaign>) => {
      if (!(Number(form.amount) > 0 && Number(form.quantity) > 0)) refuse('请填写完整')
      offer(records, { ...form, storeId })
    }),

    mine('obtainRedPacketItem', (call, { activityId }: Asked) => {
      const campaign = findCampaign(call.records, activityId, type)
      // The app knows no such state of a red packet.
      if (campaign.activityStatus === 1) checkRunning(campaign)
      return { ...visited(call, campaign), ...standing(call, campaign) }
    }),
    // The store's staff asks here too.
    mine('listRedPacketMember', (call, { activityId }: Asked) => {
      const campaign = findCampaign(call.records, activityId, type)
      const isOwn = call.header('w_store_id') === String(campaign.storeId)
      return paged(
        claimsOf(call.records, campaign).map(({ customerId, amount, receiveTime }) => {
          const customer = call.records.storeCustomers.find(({ id }) => id === customerId)
          const { icon, nickName, mobile } = customer ?? {}
          return { icon, nickName, amount, receiveTime, ...(isOwn && { mobile }) }
        }),
        call,
      )
    }),
    mine('receiveRedPacket', (call, { activityId }: Asked) => {
      const campaign = findCampaign(call.records, activityId, type)
      if (campaign.activityStatus === 1) checkRunning(campaign)
      const { receiveStatus } = standing(call, campaign)
      const reasons = ['不是新客无法领取该红包', '', '您已领取过该红包', '红包已过期', '红包已领完']
      if (receiveStatus !== 1) refuse(reasons[receiveStatus] ?? '')
      claim(call.records, campaign, takePart(call, campaign))
    }),
  ],
}
