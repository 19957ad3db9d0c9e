import { inBase, type MemberCall, paged } from '../service'
import { sumText } from '../sums'
import { awardOf, type Commission, commissionsOf } from './commissions'

/** How the programmes of the digital stores tell what a member has earned: all of it is settled. */
export function storeAwards(
  code: string,
  base: string,
  home: (call: MemberCall) => object,
  kind: (one: Commission) => object,
) {
  const mine = inBase(base)
  return [
    mine('index', call => ({ total: sumText(awardOf(commissionsOf(call, code))), ...home(call) })),
    mine('record', call =>
      paged(
        commissionsOf(call, code).map((one, id) => ({
          id,
          order_no: one.orderNo,
          award: one.award,
          created_at: one.createdTime,
          ...kind(one),
        })),
        call,
      ),
    ),
  ]
}
