import { isOn } from '@/libs/utils/values'
import type { courseChapter, courseRecord } from '@/types/course'

export const isText = ({ type }: Pick<courseChapter, 'type'>) => Number(type) === 2

const isPaid = ({ is_gratis }: courseChapter) => String(is_gratis) === '0'

/** Who hasn't bought the course reads what is free, and sees and hears that and what may be tried. */
export function mayOpen({ buy }: Pick<courseRecord, 'buy'>, chapter: courseChapter): boolean {
  if (isOn(buy)) return true
  return isText(chapter) ? isOn(chapter.is_gratis) : !isPaid(chapter) || isOn(chapter.is_try)
}

/** What a chapter is and what it takes, as its row in the catalogue says it. */
export const marksOf = (chapter: courseChapter) => ({
  kind: { 0: '视频', 1: '音频' }[String(chapter.type)] ?? '图文',
  isPaid: isPaid(chapter),
  note: isOn(chapter.is_gratis) ? '免费章节' : isOn(chapter.is_try) ? '试看' : '',
})
