import { type Ref, reactive } from 'vue'
import { thereIsNone } from '@/libs/mixins/pageCore'
import { type Refusal, reasonOf, sendFor } from '@/libs/mixins/request'
import { showToast } from '@/runtime/notices'
import { currentPage } from '@/runtime/page'
import type { contentCard, videoRecord } from '@/types/content'
import type { ContentProgramme } from './programme'

/** The videos of a feed in their order. Each names the next one, and one is always loaded ahead of the one that shows. */
export function useVideos(programme: ContentProgramme, index: Ref<number>) {
  const page = currentPage()
  const videos = reactive<videoRecord[]>([])
  let running: Promise<Refusal | undefined> | undefined

  let hasBegun = false

  /** Answers the refusal, if it was one. */
  async function load(id: number | string): Promise<Refusal | undefined> {
    const request = programme.service('video/detail', { video_id: id }, { isToken: false })
    const answer = await sendFor<videoRecord>(page, request)
    if (!answer._ok) return answer
    if (!answer.data) return
    // A like may be under way for what the card has shown: it stays the same record.
    if (!hasBegun && videos[0]) Object.assign(videos[0], answer.data)
    else videos.push(answer.data)
    hasBegun = true
  }

  async function loadNext(): Promise<Refusal | undefined> {
    while (hasBegun && videos.length <= index.value + 1) {
      const next = Number(videos.at(-1)?.next_id)
      if (!(next > 0)) {
        showToast({ title: '没有更多了' })
        return
      }
      const length = videos.length
      const refusal = await load(next)
      if (videos.length === length) return refusal
    }
  }

  return {
    videos,
    /**
     * Loads the first one. What the member has seen of it shows meanwhile. When it doesn't come, this answers why the
     * platform refused it, or an empty text where another try may help.
     */
    async begin(id: string, seen?: Partial<contentCard>) {
      if (seen && !videos.length) videos.push({ ...seen, url: '' } as videoRecord)
      const refusal = await load(id)
      if (!hasBegun) return refusal ? reasonOf(refusal) : thereIsNone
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
