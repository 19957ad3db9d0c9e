import type { amount } from './amount'

/** Whether there is a quiz for the member. */
export interface answerActivityStatus {
  /** 0: there is none. */
  status: amount
  /** 0: it is open; else it opens once the member's task value has reached the target. */
  type?: amount
  task_value?: amount
  task_value_total?: amount
}

export interface answerActivity {
  activity?: {
    name: string
    /** For one attempt; 0 or less is no limit. */
    seconds: amount
    /** Attempts allowed; 0 is no limit. */
    number: amount
    /** How many questions there are. */
    examination: { number: amount }
  }
  /** Attempts used. */
  yet_count: amount
}

export interface answerOption {
  id: number | string
  option: string
  /** In a past attempt: 1 for a right one. */
  is_answer?: amount
}

export interface answerQuestion {
  question_id: number | string
  /** `multi` 1: several options may be chosen. */
  bank?: { question: string; multi: amount }
  options: answerOption[]
  /** In a past attempt: 1 when it was answered right. */
  is_right?: amount
}

/** An attempt that has just begun. */
export interface answerAttempt {
  record_id: number | string
  examination?: { name: string; activity: { seconds: amount }; questions: answerQuestion[] }
}

/** What an attempt came to. */
export interface answerResult {
  score?: amount
  seconds: amount
  total_num: amount
  right_num: amount
  /** 1: the member may apply as a promoter. */
  popularize: amount
}

export interface answerRecord extends Omit<answerResult, 'seconds'> {
  id: number | string
  activity?: { name: string }
  /** In seconds; 0 or less: nothing was handed in in time. */
  use_time: amount
  /** Unix seconds. */
  answer_time: number
  examination?: { questions: answerQuestion[] }
  /** One entry for each question, in the same order. */
  member_answer?: { option_id: (number | string)[] }[]
}
