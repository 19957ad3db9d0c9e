import { memberCentre } from '@/components/account/services'
import { campaigns } from '@/components/campaign/campaigns'
import { secondaryCard } from '@/components/campaign/secondaryCard'
import { storeService } from '@/components/store/services'
import { $oFN } from '@/libs/facade'
import { sendFor } from '@/libs/mixins/request'
import { urlQuery } from '@/libs/utils/url'
import { showToast } from '@/runtime/notices'
import type { Page } from '@/runtime/page'
import { services } from '@/runtime/services'
import type { AppPath } from '@/types/link'

const tellUnknown = () => showToast({ title: '二维码无效' })

/** Scans what a customer shows at the counter, a prize, a card or themselves, and opens the page that deals with it. */
export async function scanCustomer(page: Page, storeId: unknown) {
  const text = await services.scanCode().catch(() => undefined)
  if (text === undefined) return
  if (text.includes('=')) await openWriteOff(page, storeId, text)
  else await openCustomer(page, text)
}

async function openWriteOff(page: Page, ownStore: unknown, text: string) {
  // Anybody can make a code: it chooses among the known pages only, and hands over nothing but these fields.
  const { storeId, type, id, mobile } = urlQuery(text)
  if (!storeId || storeId !== String(ownStore)) return showToast({ title: '核销内容不属于您的门店' })

  const query = { storeId, type, id, mobile }
  const prize = campaigns.find(({ name, prize }) => prize && name === type)
  if (prize) $oFN.Tools.toLink({ path: `/store-manage/scan/${prize.name}/index` as AppPath, query })
  else if (type === secondaryCard.name && id) await openCard(page, { ...query, id })
  else tellUnknown()
}

async function openCard(page: Page, code: { id: string }) {
  const answer = await sendFor<{ storeMemberId?: string | number } | null>(
    page,
    storeService('member/card/getMemberCard', code, { isShowLoad: true }),
  )
  if (!answer._ok || !page.isTop()) return
  $oFN.Tools.toLink({
    path: '/store-market/secondary-card/member-have-verify/index',
    query: { storeMemberCardId: code.id, storeMemberId: answer.data?.storeMemberId },
  })
}

async function openCustomer(page: Page, qrCodeInfo: string) {
  const answer = await sendFor<string | null>(
    page,
    memberCentre('getMobileByQrCode', { qrCodeInfo }, { isShowLoad: true }),
  )
  if (!answer._ok || !page.isTop()) return
  const mobile = String(answer.data ?? '')
  if (!mobile || mobile === 'null') return tellUnknown()
  $oFN.Tools.toLink({ path: '/store-manage/member/detail/index', query: { mobile } })
}
