import { randomUUID } from 'node:crypto'
import type { Hono } from 'hono'
import type { DemoRecords } from '../records'
import { type Area, inBase, inDomain, type MemberCall, refuse, type Service } from '../service'
import { admitEarlier, apply, type Commission, earnEarlier, standingOf } from './commissions'
import { storeAwards } from './storeAwards'

export interface CentreLevel {
  id: number
  name: string
  /** 1 province, 2 city, 3 county. */
  weight: number
}

interface Asked {
  level_id: number | string
  province?: string
  city?: string
  region?: string
  /** Number of the contract, which is signed on a page outside the app. */
  contract?: string
  isSigned?: boolean
}

interface Centre {
  code: string
  /** What its holder is. */
  title: string
  base: string
  domain: string
  levels: CentreLevel[]
  /** What the first demo member holds. */
  held: Asked
  awards: string[]
  kind(award: string): object
  home(call: MemberCall): object
  /** What it tells beside how the member stands. */
  standing?(call: MemberCall): object
  /** Where a member stands who hasn't applied. */
  notYet(call: MemberCall): number
  services: Service[]
}

const placeOf = ({ province, city, region }: Asked) => [province, city, region].filter(Boolean).join('')

/** A centre above the digital stores: applied for, signed, then earned by. */
export function centreArea(centre: Centre): Area {
  const { code, title, base, levels, held } = centre
  const mine = inBase(base)
  const askedOf = (call: MemberCall) => standingOf(call, code).asked as Asked
  const levelOf = (id: unknown) => levels.find(one => String(one.id) === String(id)) ?? refuse('代理等级不存在')

  function statusOf(call: MemberCall) {
    const { state } = standingOf(call, code)
    if (state === 'none') return { status: centre.notYet(call) }
    if (state === 'review') return { status: 0 }
    const asked = askedOf(call)
    if (asked.isSigned) return { status: 1 }
    if (placeOf(asked) === placeOf(held))
      return { status: -1, callback: `${placeOf(held)}已有${title}，请选择其他区域` }
    return { status: 2, sign: { url: `${call.origin}/contract/${code}/${asked.contract}` } }
  }

  return {
    earns: code,
    seed(records) {
      admitEarlier(records, code, { ...held, isSigned: true } satisfies Asked)
      // The nearer to the stores, the more.
      const ratio = levelOf(held.level_id).weight
      earnEarlier(records, code, { counts: [0, 0, 26], ratio, kinds: centre.awards.map((_, index) => index) })
    },
    services: inDomain(centre.domain, [
      ...storeAwards(
        code,
        base,
        call => {
          if (statusOf(call).status !== 1) refuse(`您还不是${title}`)
          const { level_id, province, city, region } = askedOf(call)
          return { level: { name: levelOf(level_id).name }, province, city, area: region, ...centre.home(call) }
        },
        ({ kind }: Commission) => centre.kind(centre.awards[kind] ?? ''),
      ),
      mine('status', call => ({ ...centre.standing?.(call), ...statusOf(call) })),
      mine('apply', (call, { level_id, province, city, region }: Asked) => {
        if (![-1, -99].includes(statusOf(call).status)) refuse('暂时不能申请')
        const { id } = levelOf(level_id)
        apply(call, code, { level_id: id, province, city, region, contract: randomUUID() } satisfies Asked)
      }),
      mine('download', () => ({ flow_url: '/media/page/centre-contract.html' })),
      ...centre.services,
    ]),
    site: (app, records) => serveContract(app, records, centre),
  }
}

const style =
  'body{margin:0;padding:32px 20px;font:16px/1.8 sans-serif;color:#333;background:#f5f7fa}h1{font-size:20px;text-align:center}button{display:block;width:100%;margin-top:24px;padding:12px;border:0;border-radius:24px;background:#1677ff;color:#fff;font:inherit}'
const page = (title: string, content: string) =>
  `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${title}</title><style>${style}</style><h1>${title}</h1>${content}</html>`

/** Where a contract is signed that the app only links to. */
function serveContract(app: Hono, records: DemoRecords, { code, title }: Centre) {
  const contractOf = (number: string) =>
    Object.entries(records.standings)
      .filter(([key]) => key.endsWith(`/${code}`))
      .map(([, { asked }]) => asked as Asked)
      .find(({ contract }) => contract === number)
  const path = `/contract/${code}/:number` as const

  app.get(path, c => {
    const asked = contractOf(c.req.param('number'))
    if (!asked) return c.html(page('合同不存在', ''), 404)
    if (asked.isSigned) return c.html(page('已签约', '<p>请返回商城查看。</p>'))
    const terms = `<p>双方约定，由签约人担任${title}，服务所辖区域的数字门店，并按门店流水获得收益。</p>`
    return c.html(page(`${title}合作协议`, `${terms}<form method="post"><button>同意并签署</button></form>`))
  })
  app.post(path, c => {
    const asked = contractOf(c.req.param('number'))
    if (!asked) return c.html(page('合同不存在', ''), 404)
    asked.isSigned = true
    return c.html(page('签约成功', '<p>请返回商城查看。</p>'))
  })
}
