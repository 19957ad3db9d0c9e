import { ref } from 'vue'
import { storeService } from '@/components/store/services'
import { appFrame } from '@/components/tools/t-wrap-app/appFrame'
import { $vFN } from '@/libs/facade'
import { sendFor } from '@/libs/mixins/request'
import { currentPage } from '@/runtime/page'
import type { posterTemplate } from '@/types/poster'

interface Cover {
  /** Of the services below `store/` that keep it. */
  folder: string
  /** Number of its template. */
  type: number
  layOut?(template: posterTemplate): posterTemplate
}

/** The picture of a programme's shared links. Where the platform keeps none, it is drawn and handed over. */
export function useShareCover({ folder, type, layOut = template => template }: Cover) {
  const page = currentPage()
  /** Empty until it is known. */
  const cover = ref('')
  let newest = 0

  async function load() {
    newest += 1
    const mine = newest
    const answer = await sendFor<{ imgUrl?: string } | null>(page, storeService(`${folder}/getPoster`))
    if (!answer._ok || mine !== newest) return
    cover.value = answer.data?.imgUrl ?? ''
    if (cover.value) return

    const config = layOut(await $vFN.Tools.getPosterTemplate({ type }))
    const drawn = await appFrame(page).getPosterBase64({ config, reType: 'online', isLoad: false })
    if (mine !== newest) return
    cover.value = drawn || ''
    await sendFor(page, storeService(`${folder}/savePoster`, { imgUrl: cover.value }))
  }
  return Object.assign(cover, { load })
}
