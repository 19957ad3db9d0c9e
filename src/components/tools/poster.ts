import { readonly, ref } from 'vue'
import { $store } from '@/libs/store'
import { notices, showToast } from '@/runtime/notices'
import { currentPage } from '@/runtime/page'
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
      // The client may have told already why, or asks the member to log in.
      const isTold = notices.toast || $store.get_isLoginBox || !page.isTop()
      if (!url.value && !isTold) showToast({ title: '海报生成失败，请稍后再试' })
    },

    save: () => savePicture(url.value),
  }
}
