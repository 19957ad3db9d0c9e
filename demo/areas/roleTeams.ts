import { timeText } from '../clock'
import { awardOf, commissionsOf, earnEarlier } from '../income/commissions'
import { type Area, inBase, inDomain, type MemberCall, paged, refuse } from '../service'
import { customersOf, levelAt } from './customers'
import { ownTeams, resultOf, roleAwards, shownTeam } from './team'

const mine = inBase('plugin/group-booking-role/group/mine/')

const memberLevels = [
  ['普通会员', 0],
  ['黄金会员', 300],
  ['铂金会员', 800],
] as const

const teamsOf = ({ records, member }: MemberCall) => ownTeams(records, member.memberCode, 'groupBookingRole')

export const area: Area = {
  earns: 'group-booking-role',
  seed(records) {
    earnEarlier(records, 'group-booking-role', { counts: [0, 0, 12], ratio: 3, kinds: Object.values(roleAwards) })
  },
  services: inDomain('GROUP_BOOKING_ROLE_DOMAIN', [
    mine('index', call => {
      const earned = commissionsOf(call, 'group-booking-role')
      const sums = Object.entries(roleAwards).map(([name, kind]) => [
        name,
        awardOf(earned.filter(one => one.kind === kind)),
      ])
      const results = teamsOf(call).map(team => resultOf(team, call.member.memberCode))
      return {
        success_count: results.filter(result => result === '拼中').length,
        failure_count: results.filter(result => result === '未拼中').length,
        ...Object.fromEntries(sums),
      }
    }),
    mine('team-list', call =>
      paged(
        teamsOf(call).map(team => ({
          id: team.id,
          active: { title: team.product.productName },
          level: { member_number: team.size },
          created_at: timeText(team.startedAt),
          status_message: resultOf(team, call.member.memberCode),
        })),
        call,
      ),
    ),
    mine('team-member-list', (call, { id }: { id: number }) => {
      const team = teamsOf(call).find(one => one.id === Number(id)) ?? refuse('拼团不存在')
      return shownTeam(team).join_member
    }),
    mine('direct', call => {
      const all = customersOf(call, 1)
      return memberLevels.map(([level_name]) => {
        const list = all.filter(({ totalAmount }) => levelAt(memberLevels, totalAmount) === level_name)
        return { level_name, count: list.length, list }
      })
    }),
  ]),
}
