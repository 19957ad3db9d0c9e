import type { Component } from 'vue'
import { servicesAt } from '@/libs/http/services'
import { labelled } from '@/libs/utils/labelled'
import type { Entry } from '@/libs/utils/values'
import type { CampaignName, storeActivity } from '@/types/campaign'
import type { AppPath, pageLink } from '@/types/link'
import type { posterOption, posterTemplate } from '@/types/poster'
import type { w_storeInfoStorage } from '@/types/store'

/** Something that a store shares with its customers. */
export interface SharedProgramme {
  /** Word of its folder, under which its pages, settings and keys are found. */
  name: string
  title: string
  /** What the merchant may write beside it; empty where a fact that it needs isn't known. */
  shareTexts(row: storeActivity, merchant: w_storeInfoStorage): string[]
  /** Numbers of the templates for what the merchant shares, what a customer shares, and the picture of a shared link. */
  posters: { merchant: number; customer?: number; cover: number }
  /** The views of those templates that only this programme fills. */
  posterViews(row: storeActivity, isCustomer?: boolean): posterOption
  /** Adds to the merchant's template what no view of it can hold. */
  layOut?(template: posterTemplate): posterTemplate
  /** The merchant's poster says nothing of store and merchant. */
  isPosterAnonymous?: boolean
  /** What is shared, if it isn't the customer's page of a campaign. */
  sharePath?: AppPath
}

export interface Prize {
  /** Under `store/order/`: what reads it, and what writes it off. */
  services: readonly [read: string, writeOff: string]
  /** By which both know it. */
  idField: string
  /** It may be several pieces. */
  hasQuantity?: boolean
}

/** A kind of campaign. Menus, lists, forms, details, copies, sharing and write-off read all that sets it apart from here. */
export interface Campaign extends SharedProgramme {
  name: CampaignName
  type: number
  /** Under `store/activity/`, but for `members`, who won or received something. Without `update` it is only created. */
  services: { item: string; create: string; update?: string; members: string }
  /** Figures of a campaign in the merchant's list, by their labels. */
  statistics(row: storeActivity): Record<string, Entry>
  /** The entry of the merchant's menu; its picture has the campaign's name if it isn't given. */
  menu: { name: string; icon?: string; bgColor: string }
  /** On the button that leads from its introduction to its form. */
  createText: string
  /** What its orders are called, by their `extendInfo`. */
  orders?: Record<string, string>
  /** What customers win and fetch at the counter, by the code that they show there. */
  prize?: Prize
  /** A mark before its title. */
  badge?(row: storeActivity): { text: string; color: string } | undefined
  /** False: a copy begins without start and end. */
  isPeriodCopied?: boolean
  /** Feeds say how long there is. */
  isPeriodTold?: boolean
  /** How feeds show it; title and cover when absent. */
  card?(row: storeActivity): { title?: string; picture?: string }
  /** What feeds draw in place of the picture, with the campaign as `itemData`. */
  face?: Component
}

export interface PrizeCampaign extends Campaign {
  prize: Prize
}

/** What merchants ask about their campaigns, and customers about those that they take part in. */
export const campaignService = servicesAt('APP_MAIN_DOMAIN', 'mall-portal-api/api/store/activity/')
export const memberActivity = servicesAt('APP_MAIN_DOMAIN', 'mall-portal-api/api/member/store/activity/')

const campaignStates: Record<number, { text: string; color: string }> = {
  1: { text: '未开始', color: 'var(--color-info)' },
  2: { text: '进行中', color: 'var(--color-success)' },
  3: { text: '已结束', color: 'var(--color-font-sub)' },
  4: { text: '已领完', color: 'var(--color-font-sub)' },
}

export const campaignState = ({ activityStatus }: storeActivity) => campaignStates[Number(activityStatus)]

/** Why nobody can join it now; empty while they can, and when its state wasn't told. */
export const closedText = (row: storeActivity) =>
  Number(row.activityStatus) === 2 ? '' : labelled('活动', campaignState(row)?.text)
export const hasEnded = ({ activityStatus }: storeActivity) => Number(activityStatus) === 3

export const copyKey = (name: CampaignName) => `store-${name}-copy-data` as const

export const merchantPage = (name: CampaignName, page: 'home' | 'edit' | 'copy-list' | 'detail'): AppPath =>
  `/store-market/${name}/${page}/index`

/** The page on which customers take part. */
export const customerPage = (
  name: CampaignName,
  { storeId, activityId, id }: storeActivity,
  query: pageLink['query'] = {},
): pageLink => ({
  path: `/store-app/activity/${name}/detail/index`,
  query: { storeId, activityId: activityId ?? id, ...query },
})
