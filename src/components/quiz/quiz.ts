import { servicesAt } from '@/libs/http/services'
import { isSum, unknownSum } from '@/libs/utils/sumText'
import type { answerRecord } from '@/types/quiz'

export const quiz = servicesAt('ANSWER_REWARD_DOMAIN', 'plugin/answer-reward/api/')

/** "A" for the first option. */
export const letterOf = (index: number) => String.fromCharCode(65 + index)

/** The attempt was handed in. */
export const isHandedIn = (record?: answerRecord | null) => Number(record?.use_time) > 0

/** "85.50" reads 85.5. */
export const scoreOf = ({ score }: answerRecord) => (isSum(score) ? Number(score) : unknownSum)

/** What an attempt came to, at a glance. */
export const figuresOf = (record: answerRecord) =>
  [
    { label: '正确数', value: record.right_num },
    { label: '题目数', value: record.total_num },
    { label: '得分', value: scoreOf(record) },
    { label: '用时', value: isHandedIn(record) ? `${record.use_time}s` : '答题超时' },
  ].map(figure => ({ ...figure, isText: true }))
