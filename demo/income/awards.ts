import { customersOf, type Levels, levelAt, turnoverOf } from '../areas/customers'
import { type Area, inBase, inDomain, type MemberCall, paged } from '../service'
import { commissionsOf, earnEarlier, levelOf } from './commissions'

interface AwardProgramme {
  code: string
  domain: string
  /** What it calls its awards, by their kind. */
  awards: Record<number, string>
  levels: Levels
  /** What its home tells beside the totals. `turnover` is the team's. */
  home(call: MemberCall, turnover: number): object
  titles?: string[]
}

/** By state, how such programmes number it. */
const statuses = { 1: 0, 2: 1, 3: 2, 4: -1 }

const income_url = JSON.stringify({ name: '权益中心', url: '/media/page/earning-rights.html' })

/** A programme that names its awards itself. */
export function awardArea({ code, domain, awards, levels, home, titles }: AwardProgramme): Area {
  const mine = inBase(`plugin/${code}/api/mine/`)
  const kinds = Object.keys(awards).map(Number)
  return {
    earns: code,
    seed: records => earnEarlier(records, code, { counts: [6, 9, 24, 2], ratio: 3, kinds }),
    services: inDomain(domain, [
      mine('index', call => {
        const turnover = turnoverOf(call)
        return { level: levelOf(call, code, levelAt(levels, turnover)), income_url, ...home(call, turnover) }
      }),
      mine('rename', () => ({ award_rename: Object.values(awards), title_rename: titles })),
      mine('record', (call, { award_type }: { award_type: number }) =>
        paged(
          commissionsOf(call, code)
            .filter(({ kind }) => kind === Number(award_type))
            .map(({ buyer, state, orderNo, createdTime, award }) => ({
              member: buyer,
              status: String(statuses[state]),
              order_no: orderNo,
              create_time: createdTime,
              award_amount: award,
            })),
          call,
        ),
      ),
      mine('list', (call, { order, member_code = '' }: { order?: number; member_code?: string }) => {
        const team = ([1, 2] as const).flatMap(layer =>
          customersOf(call, layer).map(member => ({
            member,
            level: { name: levelAt(levels, member.totalAmount) },
            type: layer === 1 ? '直接邀请' : '间接邀请',
            layer,
            join_time: member.createdTime,
            team_achievement: member.totalAmount,
          })),
        )
        const found = team.filter(({ member }) => String(member.memberCode).includes(member_code.trim().toUpperCase()))
        const direction = Number(order) === 2 ? 1 : -1
        return paged(
          found.sort((one, other) => direction * (Number(one.join_time) - Number(other.join_time))),
          call,
        )
      }),
    ]),
  }
}
