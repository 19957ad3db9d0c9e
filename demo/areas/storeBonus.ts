/*
 * Seeds store bonus commissions and serves them through the shared storeAwards services, adding
 * level names.
 */
import { earnEarlier, levelOf } from '../income/commissions'
import { storeAwards } from '../income/storeAwards'
import { type Area, inDomain } from '../service'

const code = 'store-bonus'
/**
 * Indexed by a commission's kind, so kind 1 reads 团队经理.
 */
const levels = ['团队主管', '团队经理']

export const area: Area = {
  earns: code,
  seed: records => earnEarlier(records, code, { counts: [0, 0, 18], ratio: 3, kinds: [0, 1] }),
  services: inDomain(
    'STORE_BONUS_DOMAIN',
    storeAwards(
      code,
      'apps/store-bonus/api/bonus/',
      call => ({ level: levelOf(call, code, '团队经理') }),
      ({ kind }) => ({ level_name: levels[kind] }),
    ),
  ),
}
