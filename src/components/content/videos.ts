import { type Ref, reactive } from 'vue'
import { sendFor } from '@/libs/mixins/request'
import { showToast } from '@/runtime/notices'
import { currentPage } from '@/runtime/page'
import type { contentCard, videoRecord } from '@/types/content'
import { type ContentProgramme, callOf } from './programme'

/** The videos of a feed in their order. Each names the next one, and one is always loaded ahead of the one that shows. */
export function useVideos(programme: ContentProgramme, index: Ref<number>) {
  const page = currentPage()
  const videos = reactive<videoRecord[]>([])
  let running: Promise<void> | undefined

  let hasBegun = false

  async function load(id: number | string) {
    const request = callOf(programme, 'video/detail', { isToken: false, data: { video_id: id } })
    const answer = await sendFor<videoRecord>(page, request)
    if (!answer._ok || !answer.data) return false
    if (hasBegun) videos.push(answer.data)
    else videos.splice(0, 1, answer.data)
    hasBegun = true
    return true
  }

  async function loadNext() {
    while (hasBegun && videos.length <= index.value + 1) {
      const next = Number(videos.at(-1)?.next_id)
      if (!(next > 0)) return showToast({ title: '没有更多了' })
      if (!(await load(next))) return
    }
  }

  return {
    videos,
    /** Loads the first one. What the member has seen of it shows meanwhile. */
    begin(id: string, seen?: Partial<contentCard>) {
      if (seen && !videos.length) videos.push({ ...seen, url: '' } as videoRecord)
      return load(id)
    },
    /** One run at a time: who swipes back and forth meanwhile gets no video twice. */
    loadAhead() {
      running ??= loadNext().finally(() => {
        running = undefined
      })
      return running
    },
  }
}
