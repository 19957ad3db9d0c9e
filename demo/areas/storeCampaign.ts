/*
 * Holds the campaigns of all stores in one list and gives the areas for single kinds their common
 * steps: create, find, view, take part and check the state. Merchant services reach a campaign
 * through ownCampaign, which ties it to the caller's store, while public feeds read across stores.
 * follow moves campaigns on by clock and stock, and the other functions rely on the activityStatus
 * that it leaves. Customers whom a campaign brought are stored as ids in newcomers and leave here
 * only as a count or as a merchant's list.
 */
import type { storeActivity } from '@/types/campaign'
import { seconds } from '../clock'
import { nextNumber } from '../numbers'
import { type BannerName, banner } from '../pictures/banner'
import { type Clip, clip } from '../pictures/clip'
import type { DemoRecords } from '../records'
import { type Area, anyone, type Call, type MemberCall, paged, refuse, service } from '../service'
import { inStore, type Store } from './store'
import { customerOf, findCustomer, type StoreCustomer } from './storeCustomer'

/** A store's campaign. Each kind keeps what its form sends. */
export interface StoreCampaign extends storeActivity {
  id: number
  storeId: number
  activityType: number
  /**
   * 1 not begun, 2 running, 3 ended, 4 all given away.
   */
  activityStatus: number
  createdTime: number
  pvCount: number
  /** Ids of the customers that it brought. */
  newcomers: number[]
}

declare module '../records' {
  interface DemoRecords {
    /** Newest first. */
    storeCampaigns: StoreCampaign[]
  }
}

export function addCampaign(records: DemoRecords, own: Partial<StoreCampaign> & Pick<StoreCampaign, 'activityType'>) {
  // Without a startTime the comparison is with NaN and false, so the campaign runs at once.
  const activityStatus = Number(own.startTime) > seconds() ? 1 : 2
  const start = { storeId: 501, activityStatus, isHome: 0 as const, createdTime: seconds(), pvCount: 0, newcomers: [] }
  // Values in own replace the defaults, but the id comes last, so a form can't choose it.
  const campaign: StoreCampaign = { ...start, ...own, id: nextNumber(records) }
  records.storeCampaigns.unshift(campaign)
  return campaign
}

/**
 * Compares ids as strings, since requests may send either form. Without an activityType any kind
 * matches.
 */
export const findCampaign = ({ storeCampaigns }: DemoRecords, id: unknown, activityType?: number) =>
  storeCampaigns.find(one => String(one.id) === String(id) && (!activityType || one.activityType === activityType)) ??
  refuse('活动不存在或已删除')

/** The campaign that the store's own staff asks for. */
export function ownCampaign({ records, store }: { records: DemoRecords; store: Store }, id: unknown) {
  // A campaign of another store gets the same refusal as a missing one.
  const campaign = findCampaign(records, id)
  return campaign.storeId === store.storeId ? campaign : refuse('活动不存在或已删除')
}

/** Somebody looks at a campaign: what every customer's page shows of it and of the store. */
export function visited({ records, member }: MemberCall, campaign: StoreCampaign) {
  const store = records.stores.find(({ storeId }) => storeId === campaign.storeId) ?? refuse('门店不存在')
  const { storeId, name, icon, locationName, locationAddress, ownerQrcode } = store
  // Raised before publicOf copies the campaign, so the answer already includes this view.
  campaign.pvCount += 1
  return {
    ...publicOf(campaign),
    activityId: campaign.id,
    ...{ storeId, name, icon, locationName, locationAddress, ownerQrcode },
    isNewStoreMember: findCustomer(records, storeId, member) ? 0 : 1,
  }
}

/** What only the merchant sees. */
export const figuresOf = (campaign: StoreCampaign) => ({ ...publicOf(campaign), newUvCount: campaign.newcomers.length })

/** The introduction of a campaign: a text and a picture. */
export const details = (value: string, picture: string) =>
  JSON.stringify([
    { type: 'text', id: 'id-1', data: { value } },
    { type: 'image', id: 'id-2', data: { size: 0, width: 800, height: 800, type: 'svg', path: picture } },
  ])

/**
 * Leaves out the ids of newcomers; the rest is a shallow copy.
 */
export const publicOf = ({ newcomers: _, ...campaign }: StoreCampaign) => campaign

/** The member takes part. Whoever was no customer of the store is one now, thanks to the campaign. */
export function takePart({ records, member }: MemberCall, campaign: StoreCampaign): StoreCustomer {
  // Has to be asked before customerOf, which makes the member a customer; afterwards nobody would
  // look new.
  const isNew = !findCustomer(records, campaign.storeId, member)
  const customer = customerOf(records, campaign.storeId, member)
  if (isNew) campaign.newcomers.push(customer.id)
  return customer
}

const closed: Record<number, string> = { 1: '活动未开始', 3: '活动已结束', 4: '来晚了，已经全部领完' }

/** Nobody takes part in a campaign that hasn't begun, is over or has given all away. `also` names states that do. */
export function checkRunning({ activityStatus }: StoreCampaign, also?: number) {
  // State 2 has no entry in closed and passes. With also set to 4, a campaign that has given all
  // away passes too.
  if (activityStatus !== also && closed[activityStatus]) refuse(closed[activityStatus])
}

/** Campaigns with a period follow the clock, and those that have given all away say so. */
function follow({ storeCampaigns }: DemoRecords) {
  for (const campaign of storeCampaigns) {
    // These are the values from before this pass. If start and end have both gone by, the next
    // line sets 2 and the one after still sees 1 and sets 3.
    const { startTime, endTime, activityStatus, surplusQuantity, prizeNum } = campaign
    if (activityStatus === 1 && startTime && startTime <= seconds()) campaign.activityStatus = 2
    if (activityStatus < 3 && endTime && endTime <= seconds()) campaign.activityStatus = 3
    // Reads the state afresh, so a campaign that has just ended stays at 3. The strict 0 leaves
    // out kinds that have no surplusQuantity.
    if (campaign.activityStatus === 2 && surplusQuantity === 0) campaign.activityStatus = 4
    // Ends the campaign once the prizes are won: with prizeNum 10 it happens at an obtainPrizeNum
    // of 10. This comes last and so overrides 4.
    if (prizeNum && Number(campaign.obtainPrizeNum) >= Number(prizeNum)) campaign.activityStatus = 3
  }
}

/** A picture and a clip of that name, and how it goes. */
const intro = (name: BannerName & Clip, rules: string) => ({
  isOpen: 1,
  bannerImg: banner(name),
  videoUrl: clip(name).url,
  rules: rules
    .split('\n')
    .map(line => `<p>${line}</p>`)
    .join(''),
})

/**
 * Introductions per kind of campaign, sent to the app as one JSON string.
 */
const settings = {
  blindBox: intro(
    'blind-box',
    '1. 顾客付款创建一组盲盒，再邀请好友一起开启。\n2. 每个盒子都有积分，放了奖品的盒子还可以选择到店领奖。\n3. 顾客到店出示领奖码，扫码核销即可。',
  ),
  invitePrize: intro(
    'invite-prize',
    '1. 设置奖品和需要的助力人数。\n2. 顾客邀请好友助力，人数达到即得奖品。\n3. 顾客到店出示领奖码，扫码核销即可。',
  ),
  consumeRedPacket: intro(
    'red-packet',
    '1. 新客红包仅限新注册的顾客领取，无有效期限制。\n2. 群消费红包可分享到微信群，每人限领一个。\n3. 红包存入顾客的红包账户，到店或线上支付时抵扣。',
  ),
  secondaryCard: intro('secondary-card', '1. 顾客一次付款，分次到店使用。\n2. 开启转赠后，顾客可把次数送给好友。'),
  recharge: intro('recharge', '1. 顾客充值到店使用，多充多送。\n2. 储值余额可用于到店和线上支付。'),
}

const base = 'mall-portal-api/api/store/activity/'
/**
 * Sorting is in place, but callers apply it to the copy that filter returns, so the records keep
 * their order.
 */
const byNewest = (a: StoreCampaign, b: StoreCampaign) => b.createdTime - a.createdTime

/** What a feed shows: campaigns that run, and ended ones that the store still shows. */
const feed = (call: Call, storeId?: unknown) =>
  paged(
    call.records.storeCampaigns
      .filter(one => !storeId || String(one.storeId) === String(storeId))
      .filter(one => one.activityStatus < 3 || one.isHome)
      .sort(byNewest)
      .map(one => {
        // A campaign whose store isn't found still appears, without name and icon.
        const store = call.records.stores.find(({ storeId }) => storeId === one.storeId)
        return { ...publicOf(one), storeName: store?.name, storeIcon: store?.icon }
      }),
    call,
  )

export const area: Area = {
  records: () => ({ storeCampaigns: [] }),
  follow,
  services: [
    service(
      `${base}list`,
      inStore,
      (call, { activityType, activityStatus }: { activityType: unknown; activityStatus?: unknown }) =>
        paged(
          call.records.storeCampaigns
            .filter(one => one.storeId === call.store.storeId && one.activityType === Number(activityType))
            .filter(one => !activityStatus || one.activityStatus === Number(activityStatus))
            .sort(byNewest)
            .map(figuresOf),
          call,
        ),
    ),
    service(`${base}stopActivity`, inStore, (call, { id }: { id: unknown }) => {
      const campaign = ownCampaign(call, id)
      // Ended and given-away campaigns are refused; one that hasn't begun can be stopped.
      if (campaign.activityStatus > 2) refuse('活动已结束')
      campaign.activityStatus = 3
    }),
    service(`${base}delActivity`, inStore, (call, { id }: { id: unknown }) => {
      const { storeCampaigns } = call.records
      // ownCampaign refuses before indexOf could give -1, with which splice would remove the last
      // campaign.
      storeCampaigns.splice(storeCampaigns.indexOf(ownCampaign(call, id)), 1)
    }),
    service(`${base}updateHome`, inStore, (call, { id }: { id: unknown }) => {
      const campaign = ownCampaign(call, id)
      // While this is 1, the campaign stays in the feeds even after it has ended.
      campaign.isHome = campaign.isHome ? 0 : 1
    }),
    service(`${base}listNewMember`, inStore, (call, { activityId }: { activityId: unknown }) => {
      const { newcomers } = ownCampaign(call, activityId)
      // Rows follow the order of storeCustomers, not the order in which the newcomers joined.
      const customers = call.records.storeCustomers.filter(({ id }) => newcomers.includes(id))
      return paged(
        customers.map(({ id: storeMemberId, icon, nickName, mobile }) => ({ storeMemberId, icon, nickName, mobile })),
        call,
      )
    }),
    service('mall-portal-api/api/member/activity/setting/getActivitySetting', anyone, () => ({
      extendInfo: JSON.stringify(settings),
    })),
    service('mall-portal-api/api/home/store/listHomeActivity', anyone, call => feed(call)),
    service('mall-portal-api/api/home/store/listStoreActivity', anyone, (call, { storeId }: { storeId: unknown }) =>
      feed(call, storeId),
    ),
  ],
}
