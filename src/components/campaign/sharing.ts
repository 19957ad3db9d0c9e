import { toWebAddress } from '@/components/tools/t-share-page-menu/buttons'
import { type AppFrame, appFrame } from '@/components/tools/t-wrap-app/appFrame'
import { $oFN, $vFN } from '@/libs/facade'
import { isEmpty } from '@/libs/utils'
import { labelled } from '@/libs/utils/labelled'
import type { Page, ShareContent } from '@/runtime/page'
import { services } from '@/runtime/services'
import type { storeActivity } from '@/types/campaign'
import type { pageLink } from '@/types/link'
import type { posterTemplate } from '@/types/poster'
import type { w_storeInfoStorage } from '@/types/store'
import { type Campaign, customerPage, type SharedProgramme } from './campaign'
import { campaignOf } from './campaigns'

/** What a customer passes on. */
export interface Shared {
  /** Also what the page is shared with from now on. */
  content: ShareContent
  /** Answers the picture's address; nothing when it can't be drawn. */
  drawPoster(): Promise<string | false | undefined>
}

/** Hands a shared page to a friend; where the device has no way for that, its address is copied. */
export async function sendToFriend({ title, path = '', imageUrl }: ShareContent) {
  const url = toWebAddress(path)
  const isSent = await services.share({ scene: 'WXSceneSession', title, url, imageUrl })
  if (!isSent) await services.copyText(labelled('', title, ' ') + url)
}

/** What the merchant shares, with the store as the recommender. */
export function merchantLink(programme: SharedProgramme, row: storeActivity, { store }: w_storeInfoStorage): pageLink {
  const link: pageLink = programme.sharePath
    ? { path: programme.sharePath, query: { storeId: store?.storeId } }
    : customerPage((programme as Campaign).name, { ...row, storeId: store?.storeId })
  return $oFN.Tools.toStoreManageShareFounderCode(link)
}

/** The merchant's poster, filled and ready to be drawn. Nothing when the template or the code can't be had. */
export async function merchantPoster(
  page: Page,
  programme: SharedProgramme,
  row: storeActivity,
  merchant: w_storeInfoStorage,
): Promise<posterTemplate | undefined> {
  const [config, qrCode] = await Promise.all([
    $vFN.Tools.getPosterTemplate({ type: programme.posters.merchant }),
    $oFN.Tools.getStoreManageShareQrcode(merchantLink(programme, row, merchant), appFrame(page)),
  ])
  if (!qrCode || isEmpty(config.view)) return undefined

  const { icon, nickName, store } = merchant
  const sender = { storeName: store?.name, storeLogo: store?.icon, userFace: icon, userNickName: nickName }
  return $oFN.Tools.posterConfigParse({
    config: programme.layOut?.(config) ?? config,
    option: { ...(!programme.isPosterAnonymous && sender), ...programme.posterViews(row), qrCode },
  })
}

/** What a customer shares: the campaign, and what they have in it. */
const memberLink = (row: storeActivity): pageLink | undefined => {
  const campaign = campaignOf(row)
  const { memberActivityId } = row
  return campaign && customerPage(campaign.name, row, isEmpty(memberActivityId) ? {} : { inviteId: memberActivityId })
}

export const memberShare = async (row: storeActivity): Promise<ShareContent> =>
  $oFN.Tools.setShareConfig({
    title: row.activityTitle,
    link: await $oFN.Tools.getShareUrl(memberLink(row)),
    imageUrl: row.shareCover,
  })

export async function memberPoster(
  { getPosterBase64, getShareQrcode }: AppFrame,
  row: storeActivity,
  viewer: w_storeInfoStorage | undefined,
) {
  const campaign = campaignOf(row)
  const link = memberLink(row)
  if (!campaign?.posters.customer || !link) return undefined

  const config = await $vFN.Tools.getPosterTemplate({ type: campaign.posters.customer })
  const qrCode = await getShareQrcode(link)
  const { storeName, storeIcon: storeLogo } = row
  const sender = { userNickName: viewer?.nickName, userFace: viewer?.icon, storeName, storeLogo }
  return qrCode && getPosterBase64({ config, option: { ...sender, qrCode, ...campaign.posterViews(row, true) } })
}
