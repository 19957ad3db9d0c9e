import { isUnanswered, type Refusal } from '@/libs/mixins/request'
import { showModal } from '@/runtime/notices'

/**
 * For `refused` of what moves money. Without an answer it may have been moved all the same: the member is to look at the
 * records before another try.
 */
export const tellUnanswered = (what: string, openRecords: () => unknown) => async (answer: Refusal) => {
  if (!isUnanswered(answer)) return
  const { confirm } = await showModal({
    title: '提示',
    content: `没有收到${what}结果，请先查看${what}记录，以免重复${what}`,
    confirmText: `${what}记录`,
    cancelText: '知道了',
  })
  if (confirm) openRecords()
}
