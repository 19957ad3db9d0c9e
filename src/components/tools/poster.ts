import { readonly, ref } from 'vue'
import { $store } from '@/libs/store'
import { hideLoading, notices, showLoading, showToast } from '@/runtime/notices'
import { currentPage, type Page } from '@/runtime/page'
import { services } from '@/runtime/services'
import { type AppFrame, appFrame } from './t-wrap-app/appFrame'

/** Answers whether the picture lies in the album now. Whoever refuses the album knows that nothing was saved. */
export async function savePicture(address: string): Promise<boolean> {
  const isSaved = await services.saveToAlbum(address).then(
    () => true,
    error => {
      console.error('save', error)
      return false
    },
  )
  if (isSaved) showToast({ title: '图片保存成功', icon: 'success' })
  return isSaved
}

/** The client may have told already why, or asks the member to log in. */
export function tellNoPoster(page: Page) {
  if (page.isTop() && !notices.toast && !$store.get_isLoginBox) showToast({ title: '海报生成失败，请稍后再试' })
}

/** A poster that a tap asks for. Nothing for whoever has left the page, and when it can't be had: then they are told. */
export async function askForPoster<Poster>(page: Page, draw: () => Promise<Poster | false | undefined>) {
  showLoading(page, { title: '正在生成海报', mask: true })
  const poster = await draw().finally(() => hideLoading(page))
  if (!poster) tellNoPoster(page)
  return (page.isTop() && poster) || undefined
}

/** A picture that the page draws once, shows and saves. `draw` answers nothing when it can't be had. */
export function usePoster(draw: (frame: AppFrame) => Promise<string | false | undefined>) {
  const page = currentPage()
  const url = ref('')
  const isMaking = ref(false)

  return {
    /** A local address; empty until it is drawn. */
    url: readonly(url),
    isMaking: readonly(isMaking),

    async make() {
      if (isMaking.value || url.value) return
      isMaking.value = true
      try {
        url.value = (await draw(appFrame(page))) || ''
      } finally {
        isMaking.value = false
      }
      if (!url.value) tellNoPoster(page)
    },

    save: () => savePicture(url.value),
  }
}
