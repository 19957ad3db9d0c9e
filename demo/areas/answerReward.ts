/*
 * Runs a quiz that rewards a good score: the activity calls start an attempt and take its answers,
 * the mine calls list attempts and show one in detail. An attempt is stored when it starts and
 * gets its answers and time when it is handed in; score and record rows are worked out from it on
 * each request. Chosen options are kept by position in the question list, so that list must keep
 * its order while attempts exist.
 */
import type { answerQuestion, answerRecord, answerResult } from '@/types/quiz'
import { seconds } from '../clock'
import { nextNumber } from '../numbers'
import { type Area, anyone, type Call, inBase, inDomain, type MemberCall, paged, refuse, service } from '../service'

interface Attempt {
  id: number
  owner: string
  /** In ms. */
  startedAt: number
  /** Chosen options by question, once handed in. */
  answer?: number[][]
  /**
   * Whole seconds, at least 1 once handed in and 0 until then.
   */
  useTime: number
}

declare module '../records' {
  interface DemoRecords {
    /** Newest first. */
    quizAttempts: Attempt[]
    quizSeconds: number
  }
}

const name = '食养小课堂'
/**
 * Attempts count from their start, so one that is never handed in uses up a try as well.
 */
const allowed = 5
const target = 1000
/** The score that makes a promoter. */
const enough = 60

/** Each question with its options; those that begin with "*" are right. */
const bank: [question: string, ...options: string[]][] = [
  ['冬至前后，下面哪种水果正当季？', '杨梅', '*赣南脐橙', '西瓜', '荔枝'],
  ['哪些做法能让坚果保存得更久？', '*密封', '*放在阴凉处', '敞口放在灶台边', '*冷藏'],
  ['鲜牛奶开封以后，最好怎么放？', '常温放一周', '*冷藏并尽快喝完', '放在窗台上', '加热后再放回盒里'],
  ['下面哪些属于全谷物？', '*燕麦', '精白面粉', '*糙米', '*藜麦'],
  ['每人每天的食盐，建议不超过多少？', '*5 克', '15 克', '25 克', '越多越好'],
]
/**
 * Ids follow from position: question 31 has options 310 to 313, question 32 has 320 to 323. Two or
 * more right options make multi 1.
 */
const questions = bank.map(([question, ...options], index) => ({
  question_id: 31 + index,
  bank: { question, multi: options.filter(one => one.startsWith('*')).length > 1 ? 1 : 0 },
  options: options.map((text, place) => ({
    id: (31 + index) * 10 + place,
    option: text.replace('*', ''),
    is_answer: text.startsWith('*') ? 1 : 0,
  })),
}))

/**
 * The choice must match exactly. For question 34 the right ones are 340, 342 and 343, so 340 and
 * 342 alone fail.
 */
const isRight = ({ options }: answerQuestion, chosen: number[] = []) =>
  options.every(({ id, is_answer }) => Boolean(is_answer) === chosen.includes(Number(id)))

/**
 * An attempt not handed in yet gives 0 right and a score of 0. The seeded attempt 402 has
 * questions 31, 32 and 35 right, so 3 of 5 gives 60, just enough for popularize to be 1.
 */
function resultOf({ answer, useTime }: Attempt): answerResult {
  const right = questions.filter((question, index) => isRight(question, answer?.[index])).length
  const score = Math.round((right / questions.length) * 100)
  return {
    score,
    seconds: useTime,
    total_num: questions.length,
    right_num: right,
    popularize: answer && score >= enough ? 1 : 0,
  }
}

function recordOf(attempt: Attempt): answerRecord {
  const { seconds: use_time, ...result } = resultOf(attempt)
  return {
    ...result,
    score: `${result.score}.00`,
    id: attempt.id,
    activity: { name },
    use_time,
    answer_time: seconds(attempt.startedAt),
  }
}

const attemptsOf = ({ records, member }: MemberCall) =>
  records.quizAttempts.filter(({ owner }) => owner === member.memberCode)
/**
 * Looks only among the caller's own attempts, so another member's id is refused like an unknown
 * one. Ids are compared as text, so a number and its text form both match.
 */
const findAttempt = (call: MemberCall, id: unknown) =>
  attemptsOf(call).find(one => String(one.id) === String(id)) ?? refuse('答题记录不存在')

/** Whoever registers has enough to take part. The second demo member doesn't yet. */
const tasks: Record<string, number> = { M10002: 360 }
/**
 * A call without a visitor counts as 0; a member not listed in tasks has the full 1000.
 */
const tasksOf = ({ visitor }: Call) => (visitor ? (tasks[visitor.member.memberCode] ?? target) : 0)

interface Sent {
  record_id: unknown
  answer?: { question_id: unknown; option_id: unknown[] }[]
}

const activity = inBase('plugin/answer-reward/api/activity/')
const mine = inBase('plugin/answer-reward/api/mine/')

export const area: Area = {
  ways: [
    {
      on: 'home',
      title: '答题有礼',
      describe: '答对有奖',
      picture: 'brain',
      path: '/packAnswerReward/home/index',
    },
  ],
  records: () => ({
    quizSeconds: 60,
    quizAttempts: [
      {
        id: 402,
        owner: 'M10001',
        startedAt: Date.now() - 3 * 864e5,
        answer: [[311], [320, 321, 323], [332], [340, 342], [350]],
        useTime: 42,
      },
      { id: 401, owner: 'M10001', startedAt: Date.now() - 8 * 864e5, useTime: 0 },
    ],
  }),
  services: inDomain('ANSWER_REWARD_DOMAIN', [
    service('plugin/answer-reward/api/activity/status', anyone, call => ({
      status: 1,
      type: tasksOf(call) >= target ? 0 : 1,
      task_value: tasksOf(call),
      task_value_total: target,
    })),
    activity('detail', call => ({
      activity: {
        name,
        seconds: call.records.quizSeconds,
        number: allowed,
        examination: { number: questions.length },
      },
      yet_count: attemptsOf(call).length,
    })),
    activity('answer', call => {
      const { records, member } = call
      // Both checks come before the attempt is stored, so a refused start costs no try.
      if (tasksOf(call) < target) refuse('您还没有满足条件哦~')
      if (attemptsOf(call).length >= allowed) refuse('剩余答题次数不足')
      const id = nextNumber(records)
      records.quizAttempts.unshift({ id, owner: member.memberCode, startedAt: Date.now(), useTime: 0 })
      // The is_answer flag is taken off each option before the questions go out.
      const asked = questions.map(question => ({
        ...question,
        options: question.options.map(({ is_answer, ...option }) => option),
      }))
      return {
        record_id: id,
        examination: { name, activity: { seconds: records.quizSeconds }, questions: asked },
      }
    }),
    activity('submit', (call, { record_id, answer = [] }: Sent) => {
      const attempt = findAttempt(call, record_id)
      if (attempt.answer) refuse('本次答题已提交，请勿重复提交')
      // Stored in the order of the questions, whatever order they were sent in. A skipped question
      // becomes an empty list, so even a blank paper counts as handed in and can't be sent again.
      attempt.answer = questions.map(({ question_id }) =>
        (answer.find(one => Number(one.question_id) === question_id)?.option_id ?? []).map(Number),
      )
      // A paper handed in after 300 ms would round to 0 and is raised to 1.
      attempt.useTime = Math.max(1, Math.round((Date.now() - attempt.startedAt) / 1000))
      return resultOf(attempt)
    }),
    mine('record', call => paged(attemptsOf(call).map(recordOf), call)),
    mine('detail', (call, { id }: { id: unknown }) => {
      const attempt = findAttempt(call, id)
      return {
        ...recordOf(attempt),
        examination: {
          questions: questions.map((question, index) => ({
            ...question,
            is_right: isRight(question, attempt.answer?.[index]) ? 1 : 0,
          })),
        },
        member_answer: questions.map((_, index) => ({ option_id: attempt.answer?.[index] ?? [] })),
      }
    }),
  ]),
}
