import { dayStart } from '../clock'
import {
  admitEarlier,
  apply,
  type Commission,
  commissionPage,
  earnEarlier,
  isIn,
  sinceOf,
  standingOf,
  totals,
} from '../income/commissions'
import { type Area, inBase, inDomain, type MemberCall, refuse, service, signedIn } from '../service'
import { exact } from '../sums'
import { findShop } from './localStore'
import { regionsUnder } from './regions'

const region = inBase('plugin/region-dividend/api/')

const levels = [
  { id: 1, name: '省级代理', agent_type: 1, fee_describe: '免加盟费' },
  { id: 2, name: '市级代理', agent_type: 2, fee_describe: '免加盟费' },
  { id: 3, name: '区县代理', agent_type: 3, fee_describe: '' },
]
const levelOf = (id: unknown) => levels.find(one => String(one.id) === String(id)) ?? refuse('代理等级不存在')

/** A region, down to where the level asks for it. */
interface Asked {
  level_id: number | string
  province?: string
  city?: string
  area?: string
}

/** An empty text narrows nothing. */
interface Wanted {
  income_status: number | ''
  store_id: number | ''
  start_at: string
  end_at: string
}

function isWanted(call: MemberCall, { store_id, start_at, end_at }: Wanted, { line, createdTime }: Commission) {
  const time = createdTime * 1000
  const isInTime = (!start_at || time >= dayStart(start_at)) && (!end_at || time < dayStart(end_at) + 864e5)
  // Each kind of goods is sold at one of the stores.
  const isSold = !store_id || findShop(call, store_id).goods_list.some(one => one.productName === line.productName)
  return isInTime && isSold
}

function agentDetail(call: MemberCall) {
  if (!isIn(call, 'region-dividend')) return null
  const { level_id, ...place } = standingOf(call, 'region-dividend').asked as Asked
  const { agent_type } = levelOf(level_id)
  return { ...place, member: call.member, agent_type, created_at: sinceOf(call, 'region-dividend') }
}

export const area: Area = {
  earns: 'region-dividend',
  seed(records) {
    admitEarlier(records, 'region-dividend', { level_id: 2, province: '浙江省', city: '杭州市' } satisfies Asked)
    earnEarlier(records, 'region-dividend', { counts: [5, 11, 22, 2], ratio: 2 })
  },
  services: inDomain('REGION_DIVIDEND_DOMAIN', [
    region('agent/detail', agentDetail),
    // The application's page asks with a slash before the path.
    service('/plugin/region-dividend/api/agent/detail', signedIn, agentDetail),
    region('agent/commission', call => totals(call, 'region-dividend')),
    region('o2o-store/list', ({ records }) => records.localStores.map(({ id, name }) => ({ id, name }))),
    region('income/status', () =>
      ['预计收益', '待结算收益', '已结算收益', '失效收益'].map((label, index) => ({ label, status: index + 1 })),
    ),
    region('income/page', (call, wanted: Wanted) =>
      commissionPage(
        call,
        'region-dividend',
        wanted.income_status,
        ({ line, state, award }) => ({
          order_item_detail: line,
          agent_type: agentDetail(call)?.agent_type,
          handing_fee_record: state === 3 ? { handing_fee: 0, actual_amount: exact(award) } : null,
        }),
        one => isWanted(call, wanted, one),
      ),
    ),
    region('apply/detail', call => {
      const { state } = standingOf(call, 'region-dividend')
      return state === 'none' ? null : { status: state === 'review' ? 0 : 1, can_apply: false }
    }),
    region('apply/level/list', () => levels.map(({ id, name }) => ({ id, name }))),
    region('apply/standard', () => true),
    region('apply/level/detail', (_call, { level_id }: Asked) => ({ ...levelOf(level_id), decorate_id: 'apply' })),
    region('apply/address/linkage', (_call, { parent_id }: { parent_id: number | string }) =>
      regionsUnder(parent_id).map(({ id, areaName }) => ({ code: id, name: areaName })),
    ),
    region('apply', (call, { level_id, province, city, area }: Asked) =>
      apply(call, 'region-dividend', { level_id: levelOf(level_id).id, province, city, area }),
    ),
  ]),
}
