import { seconds } from '../clock'
import { photo } from '../pictures/photo'
import { type Area, inBase, inDomain } from '../service'
import { exact } from '../sums'
import { assetsOf } from './ledger'

const mine = inBase('plugin/hoplin/api/mine/')

/** What of the pool has been released. What the member still holds of that wasn't burned. */
const pool = { total: 360, released: 153, yesterday: 0.25 }

export const area: Area = {
  ways: [{ on: 'mine', title: 'Hoplin', picture: 'rocket', path: '/packIncome/hoplin/home/index' }],
  services: inDomain('HOPLIN_DOMAIN', [
    mine('index', call => {
      const [give, take] = assetsOf(call)
      // Ledgers count this asset in hundredths.
      const held = Number(take?.usableIntegral) / 100
      const { total, released, yesterday } = held ? pool : { total: 0, released: 0, yesterday: 0 }
      return {
        member: { ...call.member, createdTime: seconds(call.account.joinedAt) },
        give_integral: { name: give?.integralName },
        take_integral: { name: take?.integralName, integralIcon: photo('coin', 'lemon', 'face') },
        give_integral_num_usable: give?.usableIntegral,
        take_integral_num_usable: held,
        worth: { value: exact(held * 10) },
        total_take_integral_num: total,
        yet_take_integral_num: released,
        usable_take_integral_num: total - released,
        yesterday_take_integral_num: yesterday,
        use_take_integral_num: Math.max(0, exact(released - held)),
      }
    }),
  ]),
}
