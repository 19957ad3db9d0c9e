import { $vFN } from '@/libs/facade'
import { $store } from '@/libs/store'
import { showToast } from '@/runtime/notices'
import { currentPage } from '@/runtime/page'
import type { token } from '@/types/member'

/** What every way of logging in ends with. `rest` leaves the member so many ms to read that it worked. */
export function useEntrance() {
  const page = currentPage()

  return async (login: token | null, rest = 0) => {
    if (!login?.token) return $vFN.Http.showToast()

    await $vFN.Tools.setToken(JSON.stringify(login))
    showToast({ title: '登录成功', icon: 'success' })
    if (rest) await new Promise<void>(resolve => page.later(rest, resolve))
    if (!page.isTop()) return

    $vFN.Tools.goFrom({ type: 'redirect' })
    if (!page.isTop()) return
    // The page that asked stays closed: it is gone, or the member's record could not be read and the prompt opened.
    $store.set_isLoginBox(false)
    page.back()
  }
}
