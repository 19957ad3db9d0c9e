import type { customFormAnswer } from '@/types/customForm'
import type { storeInvestmentConfig } from '@/types/storeInvestment'
import { type Area, inDomain, type MemberCall, refuse, service, signedIn } from '../service'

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

function keep({ records, member }: MemberCall, decorationId: unknown, content: string) {
  const answers: customFormAnswer[] = JSON.parse(content || '[]')
  if (!Array.isArray(answers)) refuse('表单内容不正确')
  const { memberCode } = member
  const id = records.submissions.length + 1
  records.submissions.push({ id, memberCode, decorationId: String(decorationId ?? ''), content })
  return { id }
}

interface Application {
  form_data: string
  audit_status: number
}

/** Whoever brings in stores applies with a form, and waits for a review unless none is asked for. */
function apply(call: MemberCall, { form_data, audit_status }: Application) {
  const state = Number(audit_status) === 1 ? 'approved' : 'review'
  const since = new Date().toLocaleString('sv-SE')
  call.records.standings[`${call.member.memberCode}/store-merchants`] = { state, since }
  return keep(call, 'apply', form_data)
}

const config = (): storeInvestmentConfig => ({ information_status: 1, form_id: 'apply', merchant_condition: 1 })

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
    ...inDomain('STORE_MAIN_DOMAIN', [
      service('api/merchant/config', signedIn, config),
      service('api/merchant/add', signedIn, apply),
      service('api/merchant/save', signedIn, apply),
    ]),
  ],
}
