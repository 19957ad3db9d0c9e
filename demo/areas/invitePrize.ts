import { dayFrom, daysAgo, seconds } from '../clock'
import { photo } from '../pictures/photo'
import type { DemoRecords } from '../records'
import { type Area, inBase, type MemberCall, paged, refuse, service } from '../service'
import { inStore } from './store'
import {
  addCampaign,
  details,
  figuresOf,
  findCampaign,
  ownCampaign,
  type StoreCampaign,
  takePart,
  visited,
} from './storeCampaign'

/** Somebody asks friends to help them to a prize. */
interface Invitation {
  id: number
  campaignId: number
  memberCode: string
  helpers: { memberCode: string; icon?: string; nickName?: string; createdTime: number }[]
  receiveTime?: number
}

declare module '../records' {
  interface DemoRecords {
    invitations: Invitation[]
  }
}

const type = 6

const isWon = ({ helpers }: Invitation, { inviteNum }: StoreCampaign) => helpers.length >= Number(inviteNum)

const invitationsOf = ({ invitations }: DemoRecords, { id }: StoreCampaign) =>
  invitations.filter(({ campaignId }) => campaignId === id)

const findInvitation = ({ invitations }: DemoRecords, id: unknown) =>
  invitations.find(one => String(one.id) === String(id)) ?? refuse('邀请不存在')

function addInvitation(
  records: DemoRecords,
  campaign: StoreCampaign,
  memberCode: string,
  own: Partial<Invitation> = {},
) {
  const id = 4001 + records.invitations.length
  const invitation: Invitation = { helpers: [], ...own, id, campaignId: campaign.id, memberCode }
  records.invitations.push(invitation)
  campaign.activityNum = Number(campaign.activityNum ?? 0) + 1
  if (isWon(invitation, campaign)) campaign.obtainPrizeNum = Number(campaign.obtainPrizeNum ?? 0) + 1
  return invitation
}

/** Whoever asks for help themselves, or has helped before, can't help any more. */
function canHelp({ records, member }: MemberCall, invitation: Invitation, campaign: StoreCampaign) {
  const all = invitationsOf(records, campaign)
  const hasPart = all.some(one => one.memberCode === member.memberCode)
  const hasHelped = all.some(({ helpers }) => helpers.some(one => one.memberCode === member.memberCode))
  return campaign.activityStatus === 2 && !hasPart && !hasHelped && !isWon(invitation, campaign)
}

function receive(invitation: Invitation, campaign: StoreCampaign) {
  if (!isWon(invitation, campaign)) refuse('还没有获得奖品')
  if (invitation.receiveTime) refuse('奖品已核销，请勿重复操作')
  invitation.receiveTime = seconds()
}

/** The prize that is to be handed over at this store. */
function prizeAt(call: { records: DemoRecords; store: { storeId: number } }, memberActivityId: unknown) {
  const invitation = findInvitation(call.records, memberActivityId)
  const campaign = findCampaign(call.records, invitation.campaignId)
  if (campaign.storeId !== call.store.storeId) refuse('核销内容不属于您的门店')
  return { invitation, campaign }
}

function seed(records: DemoRecords) {
  const offer = (prizeName: string, thing: Parameters<typeof photo>[0], own: Partial<StoreCampaign>) => {
    const picture = photo(thing, 'lemon', 'stand')
    const { inviteNum = 5 } = own
    return addCampaign(records, {
      activityType: type,
      prizeName,
      activityTitle: `邀请${inviteNum}人得${prizeName}`,
      activityCover: picture,
      shareCover: picture,
      introduction: details('邀请好友助力，人数达到即可到店领取。\n每人限领一份，先到先得。', photo(thing, 'cream')),
      prizePrice: 58,
      inviteNum,
      prizeNum: 20,
      startTime: daysAgo(4),
      endTime: dayFrom(7) - 1,
      createdTime: daysAgo(4),
      pvCount: 132,
      activityNum: 0,
      obtainPrizeNum: 0,
      ...own,
    })
  }
  const friends = (from: number, to: number, until = seconds()) =>
    records.storeCustomers
      .slice(5 + from, 5 + to)
      .map(({ icon, nickName }, at) => ({ memberCode: '', icon, nickName, createdTime: until - (at + 2) * 9000 }))

  const over = {
    activityStatus: 3,
    startTime: daysAgo(50),
    endTime: dayFrom(-42) - 1,
    createdTime: daysAgo(50),
  }
  const wine = offer('桂花酒酿一坛', 'jar', { ...over, isHome: 1, inviteNum: 3 })
  offer('早餐豆浆周卡', 'milk', { ...over, endTime: dayFrom(-39) - 1 })
  offer('零食礼盒', 'gift', {
    startTime: dayFrom(2),
    endTime: dayFrom(10) - 1,
    createdTime: daysAgo(5),
  })
  const coffee = offer('手冲咖啡壶', 'coffee', { inviteNum: 3 })
  const hotpot = offer('暖锅双人套餐', 'fondue', { prizePrice: 168 })
  const tea = offer('下午茶双人份', 'teapot', { prizePrice: 88, startTime: daysAgo(2), createdTime: daysAgo(2) })

  // The regular has won twice and is on the way to a third prize; in the last one the owner asks for help.
  addInvitation(records, wine, 'M10001', {
    helpers: friends(0, 3, daysAgo(45)),
    receiveTime: daysAgo(44),
  })
  addInvitation(records, coffee, 'M10001', { helpers: friends(0, 3) })
  addInvitation(records, hotpot, 'M10001', { helpers: friends(0, 2) })
  addInvitation(records, tea, 'M10002', { helpers: friends(1, 3) })
  hotpot.newcomers.push(...records.storeCustomers.slice(0, 2).map(({ id }) => id))
}

type Form = Partial<StoreCampaign> & { id?: unknown }

const store = 'mall-portal-api/api/store/'
const mine = inBase('mall-portal-api/api/member/store/activity/')

export const area: Area = {
  records: () => ({ invitations: [] }),
  seed,
  services: [
    service(`${store}activity/getInvitePrizeItem`, inStore, (call, { id }: Form) => figuresOf(ownCampaign(call, id))),
    service(`${store}activity/createInvitePrize`, inStore, ({ records, store: { storeId } }, form: Form) => {
      if (!form.prizeName || !form.activityCover || !(Number(form.endTime) > seconds())) refuse('请填写完整')
      addCampaign(records, { ...form, activityNum: 0, obtainPrizeNum: 0, storeId, activityType: type })
    }),
    service(`${store}activity/updateInvitePrize`, inStore, (call, form: Form) => {
      const { activityTitle, prizeName, activityCover, shareCover, introduction } = form
      Object.assign(ownCampaign(call, form.id), { activityTitle, prizeName, activityCover, shareCover, introduction })
    }),
    service(`${store}activity/listInvitePrizeMember`, inStore, (call, { activityId }: { activityId: unknown }) => {
      const campaign = ownCampaign(call, activityId)
      const winners = invitationsOf(call.records, campaign).filter(one => isWon(one, campaign))
      return paged(
        winners.map(({ memberCode }) => {
          const member = call.records.accounts.find(one => one.member.memberCode === memberCode)?.member
          return { icon: member?.icon, nickName: member?.nickName, mobile: member?.mobile }
        }),
        call,
      )
    }),
    service(`${store}order/getWriteOffInvitePrize`, inStore, (call, asked: { memberActivityId: unknown }) => {
      const { invitation, campaign } = prizeAt(call, asked.memberActivityId)
      if (!isWon(invitation, campaign)) refuse('还没有获得奖品')
      const { prizeName, prizePrice } = campaign
      const { receiveTime } = invitation
      return { prizeName, prizePrice, isReceive: receiveTime ? 1 : 0, receiveTime }
    }),
    service(`${store}order/writeOffBoxInvitePrize`, inStore, (call, asked: { memberActivityId: unknown }) => {
      const { invitation, campaign } = prizeAt(call, asked.memberActivityId)
      receive(invitation, campaign)
    }),

    mine('getHelpInvitePrize', (call, { memberActivityId }: { memberActivityId: unknown }) => {
      const invitation = findInvitation(call.records, memberActivityId)
      const campaign = findCampaign(call.records, invitation.campaignId, type)
      const friend = call.records.accounts.find(one => one.member.memberCode === invitation.memberCode)?.member
      return {
        storeId: campaign.storeId,
        activityId: campaign.id,
        isCanHelp: canHelp(call, invitation, campaign) ? 1 : 0,
        memberIcon: friend?.icon,
        memberNickName: friend?.nickName,
      }
    }),
    mine('helpInvitePrize', (call, { memberActivityId }: { memberActivityId: unknown }) => {
      const invitation = findInvitation(call.records, memberActivityId)
      const campaign = findCampaign(call.records, invitation.campaignId, type)
      if (!canHelp(call, invitation, campaign)) refuse('您没有助力资格')
      takePart(call, campaign)
      const { memberCode, icon, nickName } = call.member
      invitation.helpers.unshift({ memberCode, icon, nickName, createdTime: seconds() })
      if (isWon(invitation, campaign)) campaign.obtainPrizeNum = Number(campaign.obtainPrizeNum ?? 0) + 1
    }),
    mine('obtainInvitePrizeItem', (call, { activityId }: { activityId: unknown }) => {
      const { records, member } = call
      const campaign = findCampaign(records, activityId, type)
      const known = invitationsOf(records, campaign).find(({ memberCode }) => memberCode === member.memberCode)
      const own =
        known ?? (campaign.activityStatus === 2 ? addInvitation(records, campaign, member.memberCode) : undefined)
      return {
        ...visited(call, campaign),
        prizeNum: Number(campaign.prizeNum) - Number(campaign.obtainPrizeNum ?? 0),
        memberActivityId: own?.id,
        isPrize: own && isWon(own, campaign) ? 1 : 0,
        isReceive: own?.receiveTime ? 1 : 0,
        receiveTime: own?.receiveTime,
        activityMemberList: own?.helpers.map(({ memberCode: _, ...helper }) => helper) ?? [],
      }
    }),
    mine('receiveInvitePrize', ({ records, member }, { memberActivityId }: { memberActivityId: unknown }) => {
      const invitation = findInvitation(records, memberActivityId)
      if (invitation.memberCode !== member.memberCode) refuse('只能领取自己的奖品')
      receive(invitation, findCampaign(records, invitation.campaignId))
    }),
  ],
}
