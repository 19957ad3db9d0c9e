import { earnEarlier, levelOf } from '../income/commissions'
import { storeAwards } from '../income/storeAwards'
import { type Area, inDomain } from '../service'

const code = 'store-distribution'
const layers = ['一级分销', '二级分销']

export const area: Area = {
  earns: code,
  seed: records => earnEarlier(records, code, { counts: [0, 0, 23], ratio: 5, kinds: [0, 1] }),
  services: inDomain(
    'STORE_DISTRIBUTION_DOMAIN',
    storeAwards(
      code,
      'apps/store-distribution/api/distribution/',
      call => ({ level: levelOf(call, code, '金牌分销员') }),
      ({ kind }) => ({ layer_name: layers[kind] }),
    ),
  ),
}
