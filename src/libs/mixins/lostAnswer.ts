import { showModal } from '@/runtime/notices'
import { currentPage } from '@/runtime/page'
import { showAnew, topPage } from '@/runtime/stack'
import type { linkRecord } from '@/types/link'
import type { responseEnvelope } from '../http/types'
import { noteDoubt, onceSeen } from '../pageWork'
import { storage, tokenOwner } from '../storage'
import type { IsDone } from './once'
import { followLink, isUnanswered } from './request'

/**
 * The member is told that no answer came, also after a reload. Nothing more is sent before they have looked, or want it all
 * the same.
 */
export interface LostAnswer {
  /** In a word: "提现". */
  what: string
  /**
   * Where the member sees whether it has happened, or what takes them there, such as `page.back`. Left out where the page
   * itself shows it.
   */
  records?: linkRecord | (() => unknown)
  /** Asked first. The member is told only if it doesn't know either. */
  isDone?: IsDone
  /** What it is about, where one page sends it for several things, such as orders. Of the others the member isn't told. */
  about?: number | string
}

/** What was sent and not heard of, for this member and this page, however often it opens. */
export function useLostAnswers() {
  const page = currentPage()
  /** Key of what was sent last, if no answer came: of that `isDone` can tell. */
  let latest = ''
  /** Key of the lost answer that the member was last told of here. */
  let told = ''

  return ({ what, records, isDone, about = '' }: LostAnswer) => {
    const key = [tokenOwner(), page.route, what, about].join(' ')
    const all = () => storage.get('unheard') || []
    const others = () => all().filter(one => one !== key)
    const forget = () => storage.set('unheard', others())
    const wasLost = all().includes(key)

    async function tell() {
      told = key
      const { confirm } = await showModal({
        title: '提示',
        content: `没有收到${what}结果，请先${records ? `查看${what}记录` : '确认是否已成功'}，以免重复${what}`,
        ...(records
          ? { confirmText: `${what}记录`, cancelText: '知道了' }
          : { confirmText: '知道了', showCancel: false }),
      })
      if (!confirm || !records) return
      // They may have been read since. Only what comes now is known to be seen.
      noteDoubt()
      const before = topPage()
      const looking = typeof records === 'function' ? records() : followLink(page, records)
      // Whoever has left the page isn't led anywhere by a step back from it.
      if (page.isTop() || topPage() !== before) onceSeen(forget)
      // They stand on the page that shows.
      if (topPage() === before) showAnew()
      await looking
    }

    return {
      /** It was sent before, and nobody but the member can find out what has become of it. */
      isInDoubt: wasLost && !(isDone && latest === key),

      /** Answers whether it may be sent all the same. The first time the member is only told; the next one asks. */
      async isWanted() {
        if (records && told !== key) {
          await tell()
          return false
        }
        told = ''
        const { confirm } = await showModal({
          title: '提示',
          content: `仍没有收到上次${what}的结果，继续可能会重复${what}`,
          confirmText: `继续${what}`,
        })
        return confirm
      },

      /** Before it is sent: a reload would lose the answer, too. */
      keep: () => storage.set('unheard', [...others(), key].slice(-50)),

      hear(answer?: responseEnvelope) {
        const isLost = isUnanswered(answer)
        latest = isLost ? key : ''
        // Of what was lost before, a refusal says nothing. Where the platform can tell, it was asked first.
        if (answer?._ok || (!isLost && (!wasLost || isDone))) forget()
      },

      tell,
    }
  }
}
