import { awardOf, commissionsOf, earnEarlier } from '../income/commissions'
import { type Area, inBase, type MemberCall, paged } from '../service'

const code = 'w-store'
const centre = inBase('mall-portal-api/api/member/center/')

/** 1 for who bought a blind box, 2 for whom they brought in, 3 for the member's own box. */
const sumOf = (call: MemberCall, type: number) => awardOf(commissionsOf(call, code).filter(({ kind }) => kind === type))

export const area: Area = {
  earns: code,
  seed: records => earnEarlier(records, code, { counts: [0, 0, 24], ratio: 6, kinds: [1, 2, 3] }),
  services: [
    centre('getMemberStoreIncome', call => ({
      createBoxIncome: sumOf(call, 3),
      directIncome: sumOf(call, 1),
      indirectIncome: sumOf(call, 2),
    })),
    centre('listStoreIncome', call =>
      paged(
        commissionsOf(call, code).map(({ kind, createdTime, award }, id) => ({
          id,
          incomeType: kind,
          createdTime,
          changeIncome: award,
        })),
        call,
      ),
    ),
  ],
}
