import type { customFormAnswer } from '@/types/customForm'
import { nextNumber } from '../numbers'
import { type Area, type MemberCall, refuse, service, signedIn } from '../service'

interface Submission {
  id: number
  memberCode: string
  decorationId: string
  /** A list of `customFormAnswer` as JSON text. */
  content: string
}

declare module '../records' {
  interface DemoRecords {
    submissions: Submission[]
  }
}

/** Keeps a filled form for whoever reads it. */
export function keep({ records, member }: MemberCall, decorationId: unknown, content: string) {
  const answers: customFormAnswer[] = JSON.parse(content || '[]')
  if (!Array.isArray(answers)) refuse('表单内容不正确')
  const { memberCode } = member
  const id = nextNumber(records)
  records.submissions.push({ id, memberCode, decorationId: String(decorationId ?? ''), content })
  return { id }
}

export const area: Area = {
  records: () => ({ submissions: [] }),
  services: [
    service(
      'mall-portal-api/api/member/custom/form/create',
      signedIn,
      (call, { decorationId, customFormContent }: { decorationId: string; customFormContent: string }) =>
        keep(call, decorationId, customFormContent),
    ),
    service(
      'mall-portal-api/api/member/custom/form/getCustomForm',
      signedIn,
      ({ records, member }, { decorationId }: { decorationId: string | number }) => {
        const isMine = (one: Submission) =>
          one.memberCode === member.memberCode && one.decorationId === String(decorationId ?? '')
        const latest = records.submissions.findLast(isMine)
        return latest && { id: latest.id, customFormContent: latest.content }
      },
    ),
  ],
}
