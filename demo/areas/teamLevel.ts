/*
 * Takes applications to become a dealer and tells how they stand. What the member sent is kept by
 * member code, but the status isn't kept with it: `auditOf` works it out at each reading from the
 * member's standing as a `dealer`. Adding and updating share `receive`, which stores the details
 * and then hands over to `apply`.
 */
import type { teamLevelAudit } from '@/types/teamLevel'
import { apply, isIn, standingOf } from '../income/commissions'
import { nextNumber } from '../numbers'
import { photo } from '../pictures/photo'
import { type Area, inBase, inDomain, type MemberCall, refuse } from '../service'
import { shopOf } from './localStore'

declare module '../records' {
  interface DemoRecords {
    /** By member code. What has become of them is where the member stands with the dealers. */
    teamLevelAudits: Record<string, Omit<teamLevelAudit, 'status'>>
  }
}

/** Whoever leads a team or has a shop can apply. */
const canApply = (call: MemberCall) => isIn(call, 'team-dividend') || Boolean(shopOf(call))

/**
 * An application that exists while the standing is `none` reads as -1, which `levelTip` words as
 * refused.
 */
const statuses = { none: -1, review: 0, approved: 1 }

function auditOf(call: MemberCall): teamLevelAudit | undefined {
  const audit = call.records.teamLevelAudits[call.member.memberCode]
  return audit && { ...audit, status: statuses[standingOf(call, 'dealer').state] }
}

/** A word on the balance page, as long as there is something to do or to wait for. */
export function levelTip(call: MemberCall) {
  if (!canApply(call) || isIn(call, 'dealer')) return { status: 0, text: '' }
  const texts: Record<string, string> = { 0: '经销商申请正在审核', [-1]: '经销商申请被驳回，请修改后重新提交' }
  // Without an application the key is the text `undefined`, which matches neither entry, so the
  // member is invited to apply.
  return { status: 1, text: texts[String(auditOf(call)?.status)] ?? '您可以申请成为经销商' }
}

function receive(call: MemberCall, { id, ...sent }: teamLevelAudit) {
  const { records, member } = call
  const before = auditOf(call)
  if (!canApply(call)) refuse('暂不满足申请条件')
  if (before?.status === 0 || before?.status === 1) refuse('申请已提交，请勿重复提交')
  // Whoever has an application must send its id to change it, so a member has one at most.
  if (before && String(before.id) !== String(id)) refuse('您已有申请，请修改后重新提交')
  if (!sent.real_name || !sent.company || !sent.position || !sent.thumb) refuse('请完善申请资料')
  // A corrected application keeps its id and loses the remark on the former one.
  records.teamLevelAudits[member.memberCode] = { ...sent, id: before?.id ?? nextNumber(records), remark: '' }
  apply(call, 'dealer')
}

const audits = inBase('plugin/team-level/frontend/TeamLevelAudit/')

export const area: Area = {
  records() {
    const licence = { thumb: photo('receipt', 'mint', 'plain'), img: [photo('books', 'cream', 'plain')] }
    const owner = { position: '总经理', ...licence }
    return {
      teamLevelAudits: {
        M10001: {
          id: 70,
          real_name: '林小满',
          mobile: '13800000000',
          company: '杭州小满食品有限公司',
          ...owner,
        },
        M10002: {
          id: 71,
          remark: '营业执照照片不清晰，请重新拍摄',
          real_name: '周明',
          mobile: '13800000001',
          company: '杭州周记餐饮有限公司',
          ...owner,
        },
      },
    }
  },
  services: inDomain('TEAM_LEVEL_AUDIT_DOMAIN', [
    audits('index', call => ({ status: canApply(call) ? 1 : 0 })),
    audits('detail', auditOf),
    audits('add', receive),
    audits('update', receive),
  ]),
}
