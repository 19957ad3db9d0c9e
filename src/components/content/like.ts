import { sendFor, tellFailure } from '@/libs/mixins/request'
import { noteChange } from '@/libs/pageWork'
import { $store } from '@/libs/store'
import { countNumber_add, countNumber_sub } from '@/libs/utils'
import { isOn } from '@/libs/utils/values'
import { currentPage } from '@/runtime/page'
import type { videoRecord } from '@/types/content'
import type { ContentProgramme } from './programme'

type Likes = Pick<videoRecord, 'id' | 'is_love' | 'love_num'>

export const isLiked = ({ is_love }: Likes) => isOn(is_love)

/** A like shows at once and belongs to its item, whatever the member looks at by then. One at a time for each item. */
export function useLike(programme: ContentProgramme) {
  const page = currentPage()
  const underWay = new Set<number>()

  /** `mayAsk` answers whether it is to be sent at all. */
  return async function like(item: Likes, mayAsk: () => Promise<boolean> = async () => true) {
    const { id, is_love, love_num } = item
    if (underWay.has(id)) return

    underWay.add(id)
    if ($store.get_userInfo) {
      Object.assign(item, {
        is_love: isLiked(item) ? 0 : 1,
        love_num: isLiked(item) ? countNumber_sub(love_num, 1) : countNumber_add(love_num, 1),
      })
    }
    const request = programme.service('video/love', { video_id: id })
    const answer = (await mayAsk()) ? await sendFor<Likes>(page, request) : undefined
    if (answer) noteChange()
    if (answer && !answer._ok) tellFailure(answer)
    const now = answer?._ok && answer.data ? answer.data : { is_love, love_num }
    Object.assign(item, { is_love: now.is_love, love_num: now.love_num })
    underWay.delete(id)
  }
}
