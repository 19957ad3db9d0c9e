import type { teamLevelAudit } from '@/types/teamLevel'
import { isIn } from '../income/commissions'
import { nextNumber } from '../numbers'
import { photo } from '../pictures/photo'
import { type Area, inBase, inDomain, type MemberCall, refuse } from '../service'

declare module '../records' {
  interface DemoRecords {
    /** By member code, with the time of sending in ms. */
    teamLevelAudits: Record<string, teamLevelAudit & { sentAt: number }>
  }
}

/** Whoever leads a team can apply. */
const canApply = (call: MemberCall) => isIn(call, 'team-dividend')

/** The office takes half a minute. */
function auditOf({ records, member }: MemberCall): teamLevelAudit | undefined {
  const audit = records.teamLevelAudits[member.memberCode]
  if (!audit) return undefined
  const { sentAt, ...shown } = audit
  return shown.status === 0 && Date.now() - sentAt > 30_000 ? { ...shown, status: 1 } : shown
}

/** A word on the balance page, as long as there is something to do or to wait for. */
export function levelTip(call: MemberCall) {
  const status = auditOf(call)?.status
  if (!canApply(call) || status === 1) return { status: 0, text: '' }
  const texts: Record<string, string> = { 0: '经销商申请正在审核', [-1]: '经销商申请被驳回，请修改后重新提交' }
  return { status: 1, text: texts[String(status)] ?? '您可以申请成为经销商' }
}

function receive(call: MemberCall, { id, ...sent }: teamLevelAudit) {
  const { records, member } = call
  const before = auditOf(call)
  if (!canApply(call)) refuse('暂不满足申请条件')
  if (before?.status === 0 || before?.status === 1) refuse('申请已提交，请勿重复提交')
  if (before && String(before.id) !== String(id)) refuse('您已有申请，请修改后重新提交')
  if (!sent.real_name || !sent.company || !sent.position || !sent.thumb) refuse('请完善申请资料')
  records.teamLevelAudits[member.memberCode] = {
    ...sent,
    id: before?.id ?? nextNumber(records),
    status: 0,
    remark: '',
    sentAt: Date.now(),
  }
}

const audits = inBase('plugin/team-level/frontend/TeamLevelAudit/')

export const area: Area = {
  records: () => ({
    teamLevelAudits: {
      M10001: {
        id: 71,
        status: -1,
        remark: '营业执照照片不清晰，请重新拍摄',
        real_name: '林小满',
        mobile: '13800000000',
        company: '杭州小满食品有限公司',
        position: '总经理',
        thumb: photo('receipt', 'mint', 'plain'),
        img: [photo('books', 'cream', 'plain')],
        sentAt: 0,
      },
    },
  }),
  services: inDomain('TEAM_LEVEL_AUDIT_DOMAIN', [
    audits('index', call => ({ status: canApply(call) ? 1 : 0 })),
    audits('detail', auditOf),
    audits('add', receive),
    audits('update', receive),
  ]),
}
