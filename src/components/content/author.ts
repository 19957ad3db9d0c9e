import { ref } from 'vue'
import { useRecord } from '@/libs/mixins/record'
import { useSubmit } from '@/libs/mixins/submit'
import { currentPage } from '@/runtime/page'
import type { authorBoard } from '@/types/content'
import type { ContentProgramme } from './programme'

/** In px of scrolling. The clear title bar of an author's page gets its ground at once, or names and counts run into its title. */
export const barThreshold = 10

export type Author = ReturnType<typeof useAuthor>

/** The author whom the page's address names. Without an `id` it is the member's own page. */
export function useAuthor(programme: ContentProgramme) {
  const { id = '' } = currentPage().query
  const isMe = ref(!id)

  /** The member's own service, or the open one that is told whose page it is. */
  const call = (own: string, open: string) =>
    isMe.value ? programme.service(own) : programme.service(open, { member_id: id }, { isToken: false })

  const board = useRecord<authorBoard>(() => call('mine/dashboard', 'video/dashboard'))
  const { submit } = useSubmit()

  return {
    programme,
    id,
    isMe,
    call,
    board,
    async load() {
      const hasLoaded = await board.load()
      // Who comes to their own page by a link to it sees it as their own.
      if (hasLoaded && programme.hasFollowers && Number(board.value?.care_status) === -1) isMe.value = true
      return hasLoaded
    },
    /** Deletes one of the member's own works. `renew` reads them anew. */
    remove: (video_id: number, renew: () => unknown) =>
      submit({
        lost: 'repeat',
        question: '确定删除此视频么',
        request: programme.service('mine/delete', { video_id }),
        success: '删除成功',
        renew,
      }),
  }
}
