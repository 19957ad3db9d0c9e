import { earnEarlier } from '../income/commissions'
import { digitalStores, ofFirst } from '../income/digitalStores'
import { storeAwards } from '../income/storeAwards'
import { type Area, inBase, inDomain, paged } from '../service'

const code = 'store-merchants'
const base = 'apps/store-merchants/api/merchants/'
const mine = inBase(base)

/** Those that the first demo member brought in. */
const recruited = digitalStores.slice(0, 6)

export const area: Area = {
  earns: code,
  seed: records => earnEarlier(records, code, { counts: [0, 0, 21], ratio: 4, kinds: recruited.map((_, at) => at) }),
  services: inDomain('STORE_MERCHANTS_DOMAIN', [
    ...storeAwards(
      code,
      base,
      call => ({ count: ofFirst(call, recruited).length }),
      ({ kind }) => ({ store: { name: recruited[kind]?.name } }),
    ),
    mine('store-list', call =>
      paged(
        ofFirst(call, recruited).map(({ icon, name, createdTime }) => ({
          store: { icon, name },
          created_at: createdTime,
        })),
        call,
      ),
    ),
  ]),
}
