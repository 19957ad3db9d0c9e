import { type Ref, ref } from 'vue'
import { cardViews } from '@/components/campaign/secondaryCard'
import type { Shared } from '@/components/campaign/sharing'
import { appFrame } from '@/components/tools/t-wrap-app/appFrame'
import { $oFN, $vFN } from '@/libs/facade'
import { currentPage } from '@/runtime/page'
import type { heldCard } from '@/types/card'
import type { pageLink } from '@/types/link'
import type { w_storeInfoStorage } from '@/types/store'

/** Templates for the picture of the shared link, and for the poster. */
const posters = { cover: 25, poster: 24 }

/** Gives visits of the page's card away: to whoever opens the link first, one each. */
export function useGift(
  held: Readonly<Ref<heldCard | undefined>>,
  giver: Readonly<Ref<w_storeInfoStorage | undefined>>,
  open: (shared: Shared) => unknown,
) {
  const page = currentPage()
  const isDrawing = ref(false)

  async function share({ memberCard, store }: heldCard) {
    const { storeId, storeMemberCardId } = page.query
    const { storeActivity = {}, activityId } = memberCard ?? {}
    const { activityTitle } = storeActivity
    const views = cardViews(activityTitle, storeActivity)
    const { getPosterBase64, getShareQrcode } = appFrame(page)
    const link = (): pageLink => ({
      path: '/store-app/activity/secondary-card/receive/index',
      query: { storeMemberCardId, storeId, activityId },
    })

    const config = await $vFN.Tools.getPosterTemplate({ type: posters.cover })
    const imageUrl = await getPosterBase64({ config, option: views, reType: 'online' })
    const content = await $oFN.Tools.setShareConfig({
      title: `TA送给你${activityTitle ?? '一张次卡'}`,
      link: await $oFN.Tools.getShareUrl(link()),
      imageUrl: imageUrl || undefined,
    })

    open({
      content,
      async drawPoster() {
        const poster = await $vFN.Tools.getPosterTemplate({ type: posters.poster })
        const qrCode = await getShareQrcode(link())
        const { nickName: userNickName, icon: userFace } = giver.value ?? {}
        const sender = { userNickName, userFace, storeName: store?.name, storeLogo: store?.icon }
        return qrCode && getPosterBase64({ config: poster, option: { ...views, ...sender, qrCode } })
      },
    })
  }

  return {
    isDrawing,
    async give() {
      if (!held.value || isDrawing.value) return
      isDrawing.value = true
      await share(held.value).finally(() => {
        isDrawing.value = false
      })
    },
  }
}
