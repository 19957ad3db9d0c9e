import { readonly, ref } from 'vue'
import { sendFor, tellFailure } from '@/libs/mixins/request'
import { noteChange } from '@/libs/pageWork'
import { currentPage } from '@/runtime/page'
import type { ContentProgramme } from './programme'

/**
 * Follows an author, or ends it. The page reads again how they stand to each other, whatever the answer. `begin` is what
 * the page shows at once; a tap while another one is under way does nothing.
 */
export function useFollow(programme: ContentProgramme, reload: () => Promise<unknown>) {
  const page = currentPage()
  const isBusy = ref(false)

  async function follow(authorId: number | string | undefined, isFollowed: boolean, begin?: () => void) {
    if (isBusy.value) return
    isBusy.value = true
    begin?.()
    const service = isFollowed ? 'mine/cancel-care' : 'mine/care'
    const answer = await sendFor(page, programme.service(service, { care_member_id: authorId }))
    noteChange()
    if (!answer._ok) tellFailure(answer)
    await reload()
    isBusy.value = false
  }
  return { isBusy: readonly(isBusy), follow }
}
