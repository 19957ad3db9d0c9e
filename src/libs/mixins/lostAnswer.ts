import { showModal } from '@/runtime/notices'
import { currentPage } from '@/runtime/page'
import { showAnew, topPage } from '@/runtime/stack'
import type { linkRecord } from '@/types/link'
import type { responseEnvelope } from '../http/types'
import { noteDoubt, onceSeen } from '../pageWork'
import type { IsDone } from './once'
import { followLink } from './request'
import { sendingOf } from './sending'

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

/**
 * What was sent and not heard of, for this member and this page, however often it opens. `asksFirst`: the platform is about to
 * be asked what has become of it.
 */
export function useLostAnswers(asksFirst: (about: unknown) => boolean) {
  const page = currentPage()
  /** Key of the lost answer that the member knows of here, until they have looked for it or sent it again. */
  let known = ''
  /** They have just been told of it: the next tap asks. */
  let isTold = false

  return ({ what, records, isDone, about }: LostAnswer) => {
    const sent = sendingOf([page.route, what, about].join(' '))
    const { key } = sent
    const isLost = () => sent.latest() !== undefined
    const canTell = isDone !== undefined && asksFirst(about)

    async function tell() {
      known = key
      isTold = true
      const { confirm } = await showModal({
        title: '提示',
        content: `没有收到${what}结果，请先${records ? `查看${what}记录` : '确认是否已成功'}，以免重复${what}`,
        ...(records
          ? { confirmText: `${what}记录`, cancelText: '知道了' }
          : { confirmText: '知道了', showCancel: false }),
      })
      if (!confirm || !records) return
      // Records that are up to date are read anew, too: `onceSeen` waits for something to come.
      noteDoubt()
      const before = topPage()
      const looking = typeof records === 'function' ? records() : followLink(page, records)
      // A step back from a page that was left leads nowhere: nobody has looked.
      if (page.isTop() || topPage() !== before) onceSeen(noteLook)
      // The records are on this very page.
      if (topPage() === before) showAnew()
      await looking
    }

    function noteLook() {
      if (sent.seen()) known = ''
    }

    return {
      /** It was sent before, and nobody but the member can find out what has become of it. */
      isInDoubt: (isLost() || known === key) && !canTell,

      /** Answers whether it may be sent all the same. The first time the member is only told; the next one asks. */
      async isWanted() {
        if (records && isLost() && !(isTold && known === key)) {
          await tell()
          return false
        }
        known = key
        isTold = false
        for (;;) {
          const wasLost = isLost()
          const { confirm } = await showModal({
            title: '提示',
            content: wasLost
              ? `仍没有收到上次${what}的结果，继续可能会重复${what}`
              : `上次${what}已有结果，如已成功，继续会重复${what}`,
            confirmText: `继续${what}`,
          })
          // The answer may have come while the member was reading.
          if (!confirm || wasLost === isLost()) return confirm
        }
      },

      send<Answer extends responseEnvelope | undefined>(work: () => Promise<Answer>) {
        known = ''
        return sent.send(work, { isFirst: canTell })
      },

      tell,
    }
  }
}
