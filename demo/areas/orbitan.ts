import type { Hono } from 'hono'
import { toDataURL } from 'qrcode'
import type { deviceClerk, deviceRecord, deviceReward, deviceStart, deviceStatistics } from '@/types/orbitan'
import { day, dayStart, daysAgo, dayText, seconds, timeText } from '../clock'
import type { DemoRecords } from '../records'
import { type Area, anyone, inDomain, type MemberCall, paged, refuse, service, signedIn } from '../service'
import { exact } from '../sums'
import { book, held, ledgerPage } from './ledger'
import { addOrder } from './order'

interface Device extends Pick<deviceRecord, 'device_no'> {
  address: string
  /** Code of the shopkeeper. The others belong to shops outside the demo. */
  keeper?: string
  placedAt: number
  isOffline?: boolean
  /** Somebody has reported it broken; repaired after two minutes. */
  reportedAt?: number
}

interface Start extends deviceStart {
  device_no: string
  /** In use until then. */
  until: number
  /** What the shop paid for it. */
  price: number
  /** Among the starts that administrators have so many of a day. */
  isAdmins?: boolean
}

declare module '../records' {
  interface DemoRecords {
    devices: Device[]
    /** Newest first. */
    deviceStarts: Start[]
    /** By the shopkeeper's code. */
    deviceClerks: Record<string, deviceClerk[]>
  }
}

const price = 5
/** What the profit-sharing party gets of each paid start. */
const bonus = 1.2
const adminStarts = 20
const packages = [100, 200, 300, 500, 1000, 2000].map((amount, index) => ({ id: index + 1, amount }))

const keeper = 'M10001'
const ownDevices = 7
const places = ['浙江省/杭州市/西湖区', '浙江省/杭州市/拱墅区', '浙江省/宁波市/海曙区', '上海市/上海市/黄浦区']

const seededDevices = (): Device[] =>
  Array.from({ length: 24 }, (_, index) => ({
    device_no: `SB${String(880101 + index * 7)}`,
    address: places[index < ownDevices ? index % 2 : index % places.length] ?? '',
    ...(index < ownDevices && { keeper }),
    placedAt: seconds() - (index % 12 === 6 ? 0 : 46 + index) * day - 3600,
    isOffline: index === 4,
    ...(index === 5 && { reportedAt: Number.POSITIVE_INFINITY }),
  }))

const names = ['周掌柜', '林小满', '阿橘', '']

function addStart(records: DemoRecords, device: Device, start: Partial<Start>) {
  const created_at = start.created_at ?? seconds()
  const id = records.deviceStarts.length + 1
  const added = { id, log_no: `QD${created_at}${id}`, device_no: device.device_no, status: 1, price: 0, until: 0 }
  const whole: Start = { ...added, created_at, ...start }
  if (device.keeper && whole.price) {
    const movement = { tradeNo: whole.log_no, tradeTypeName: '设备启动', change: -whole.price, createdTime: created_at }
    book(records, device.keeper, 'device', movement)
  }
  records.deviceStarts.unshift(whole)
}

/** Six weeks in which the shop's devices were paid for and used. */
function useEarlier(records: DemoRecords) {
  const began = seconds() - 44 * day
  for (let hour = 0; hour < 44 * 24; hour += 3) {
    const created_at = began + hour * 3600
    if (hour % 96 === 0) {
      const { amount } = packages[hour % 192 ? 0 : 1] ?? { amount: 0 }
      const movement = { tradeNo: `2026${created_at}`, tradeTypeName: '设备充值', change: amount }
      book(records, keeper, 'device', { ...movement, createdTime: created_at - 600 })
    }
    // Every second start is one of the shop's.
    const turn = Math.floor(hour / 6)
    const device = records.devices[hour % 6 ? turn % ownDevices : ownDevices + (turn % 17)]
    if (!device || device.placedAt > created_at) continue
    const isFailed = hour % 51 === 0
    addStart(records, device, {
      created_at,
      nick_name: names[(hour / 3) % names.length],
      status: isFailed ? 0 : 1,
      price: isFailed || !device.keeper ? 0 : price,
    })
  }
}

/** Who a member is in the programme. */
function rolesOf({ records, member }: MemberCall) {
  const { memberCode } = member
  if (memberCode === keeper) return ['agent', 'distributor', 'area_agent', 'shopkeeper']
  const isClerk = Object.values(records.deviceClerks).some(clerks => clerks.some(({ uid }) => uid === memberCode))
  return [...(isClerk ? ['clerk'] : []), ...(memberCode === 'M10002' ? ['admin'] : [])]
}

const base = 'plugin/orbitan/frontend/'
/** For members who have one of the roles. */
const as = <Data>(roles: string[], path: string, answer: (call: MemberCall, data: Data) => unknown) =>
  service(
    base + path,
    call => {
      const own = signedIn(call)
      return rolesOf(own).some(role => roles.includes(role)) ? own : refuse('您没有设备权限')
    },
    answer,
  )

type Time = { start_at: string; end_at: string } | ''
type Asked = { pageNum?: number; pageSize?: number; time?: Time }

const dayOf = (text: string) => dayStart(text) / 1000
const today = () => dayStart() / 1000
const isWithin = (time: Time | undefined, seconds: number) =>
  !time || (seconds >= dayOf(time.start_at) && seconds < dayOf(time.end_at) + day)

const stateOf = ({ deviceStarts }: DemoRecords, { device_no, isOffline, reportedAt }: Device) => {
  if (isOffline) return 3
  if (reportedAt && seconds() - reportedAt < 120) return 4
  return deviceStarts.some(start => start.device_no === device_no && start.until > seconds()) ? 2 : 1
}

const refusals: Record<number, string> = { 2: '设备使用中，请稍后再试', 3: '设备已离线', 4: '设备故障，暂不能启动' }

function findIdle(records: DemoRecords, number: string) {
  const device = records.devices.find(one => one.device_no === number) ?? refuse('没有找到该设备')
  const refusal = refusals[stateOf(records, device)]
  return refusal ? refuse(refusal) : device
}

const incomesOf = ({ records }: MemberCall) =>
  records.deviceStarts.flatMap(({ log_no: order_no, device_no, price: paid, created_at }) =>
    paid ? [{ order_no, device_no, bonus_amount: bonus, created_at }] : [],
  )

/** Settled after a week; estimated on the first day. */
function incomeSums(call: MemberCall) {
  const sum = (from: number, to: number) =>
    exact(
      incomesOf(call)
        .filter(({ created_at }) => seconds() - created_at >= from * day && seconds() - created_at < to * day)
        .reduce((total, { bonus_amount }) => total + bonus_amount, 0),
    )
  return { estimate_bonus: sum(0, 1), waitbonus_bonus: sum(1, 7), settled_bonus: sum(7, Number.POSITIVE_INFINITY) }
}

const rechargesOf = ({ records }: MemberCall) =>
  (records.ledgers[`${keeper}/device`] ?? []).filter(({ change }) => change > 0)

const countAdmins = ({ records }: MemberCall) =>
  adminStarts - records.deviceStarts.filter(one => one.isAdmins && one.created_at >= today()).length

const info = ({ member }: MemberCall) => ({
  icon: member.icon,
  member_code: member.memberCode,
  nick_name: member.nickName,
})

/** What the shop's staff see and do, each under the name of their role. */
const shopServices = ['clerk', 'shopkeeper'].flatMap(role => [
  as([role], `${role}/info`, info),
  as([role], `${role}/money`, ({ records }) => ({ money: held(records, keeper, 'device') })),
  as([role], `${role}/device`, ({ records }) =>
    records.devices
      .filter(device => device.keeper === keeper)
      .map(device => ({ device_no: device.device_no, status: stateOf(records, device) })),
  ),
  as([role], `${role}/deviceLog`, (call, { no, ...paging }: Asked & { no: string }) =>
    paged(
      call.records.deviceStarts.filter(({ device_no }) => device_no === no),
      { query: paging },
    ),
  ),
  as([role], `${role}/deviceRepair`, ({ records }, { id }: { id: unknown }) => {
    const start = records.deviceStarts.find(one => String(one.id) === String(id)) ?? refuse('启动记录不存在')
    const device = records.devices.find(({ device_no }) => device_no === start.device_no)
    if (device) device.reportedAt ??= seconds()
  }),
  as([role], `${role}/deviceUp`, ({ records, member }, { no }: { no: string }) => {
    const device = findIdle(records, no)
    if (device.keeper !== keeper) refuse('不是本店的设备')
    if (held(records, keeper, 'device') < price) refuse('设备余额不足，请先充值')
    addStart(records, device, { nick_name: member.nickName, price, until: seconds() + 300 })
  }),
])

export const area: Area = {
  ways: [
    { on: 'work', title: '设备中心', picture: 'radio', path: '/plugins/orbitan/equipment-center/home/index' },
    { on: 'work', title: '设备收益', picture: 'plug', path: '/plugins/orbitan/equipment-revenue/home/index' },
    { on: 'mine', title: '扫码启动', picture: 'camera', path: '/plugins/device-scan/home/index' },
  ],
  records: () => ({
    devices: seededDevices(),
    deviceStarts: [],
    deviceClerks: {
      [keeper]: [
        { uid: 'M10002', name: '周掌柜', mobile: '13800000001', created_at: daysAgo(3) },
        { uid: 'D3', name: '陈晓雨', mobile: '13910002000', created_at: daysAgo(21) },
        { uid: 'D2', name: '王建国', mobile: '13710458812', created_at: daysAgo(40) },
      ],
    },
  }),
  seed: useEarlier,
  site: showCodes,
  services: [
    ...inDomain('ORBITAN_DOMAIN', [
      service(`${base}iden/index`, signedIn, rolesOf),
      ...shopServices,
      as(['admin'], 'admin/info', info),
      as(['admin'], 'admin/count', call => ({ count: countAdmins(call) })),
      as(['admin'], 'admin/deviceLog', (call, paging: Asked) => paged(call.records.deviceStarts, { query: paging })),
      as(['admin'], 'admin/deviceUp', (call, { no }: { no: string }) => {
        if (countAdmins(call) < 1) refuse('今日启动次数已用完')
        const start = { nick_name: call.member.nickName, isAdmins: true, until: seconds() + 300 }
        addStart(call.records, findIdle(call.records, no), start)
      }),
      as(['agent'], 'agent/info', info),
      as(['area_agent'], 'areaAgent/info', info),
      as(['agent', 'area_agent'], 'agent/income', incomeSums),
      as(['agent'], 'agent/incomeList', (call, { time, ...paging }: Asked) =>
        paged(
          incomesOf(call).filter(({ created_at }) => isWithin(time, created_at)),
          { query: paging },
        ),
      ),
      as(['distributor'], 'distributor/income', (call, { time, ...paging }: Asked) => {
        const recharges = rechargesOf(call).filter(({ createdTime }) => isWithin(time, createdTime))
        const rewards = recharges.map(
          ({ tradeNo, change, createdTime }): deviceReward => ({
            id: tradeNo,
            nick_name: call.records.accounts.find(({ member }) => member.memberCode === keeper)?.member.nickName,
            bonus_amount: exact(change * 0.05),
            created_at: createdTime,
          }),
        )
        const total_bonus = exact(recharges.reduce((sum, { change }) => sum + change, 0) * 0.05)
        return { ...paged(rewards, { query: paging }), total_bonus }
      }),
      as(['area_agent'], 'statistics/index', ({ records }, { address }: { address?: string }): deviceStatistics => {
        const devices = records.devices.filter(one => !address || one.address === address)
        const numbers = new Set(devices.map(({ device_no }) => device_no))
        const uses = records.deviceStarts.filter(({ status, device_no }) => status === 1 && numbers.has(device_no))
        const month = dayOf(`${dayText().slice(0, 7)}-01`)
        const placed = (from: number) => devices.filter(({ placedAt }) => placedAt >= from).length
        const used = (from: number) => uses.filter(({ created_at }) => created_at >= from).length
        return {
          todayAddNums: placed(today()),
          monthAddNums: placed(month),
          todayUseFrequency: used(today()),
          monthUseFrequency: used(month),
          totalUseFrequency: uses.length,
          totalAddNums: devices.length,
        }
      }),

      as(['shopkeeper'], 'shopkeeper/clerkList', (call, paging: Asked) =>
        paged(call.records.deviceClerks[keeper] ?? [], { query: paging }),
      ),
      as(['shopkeeper'], 'shopkeeper/delClerk', ({ records }, { uid }: { uid: unknown }) => {
        records.deviceClerks[keeper] = (records.deviceClerks[keeper] ?? []).filter(one => one.uid !== uid)
      }),
      as(['shopkeeper'], 'shopkeeper/addClerk', ({ records }, { name, mobile }: { name: string; mobile: string }) => {
        const clerks = records.deviceClerks[keeper] ?? []
        if (!name || !mobile) refuse('请填写店员姓名和手机号')
        if (clerks.some(one => one.mobile === mobile)) refuse('该手机号已是店员')
        const account = records.accounts.find(one => one.mobile === mobile)
        const uid = account?.member.memberCode ?? `D${mobile}`
        records.deviceClerks[keeper] = [{ uid, name, mobile, created_at: seconds() }, ...clerks]
      }),

      as(['shopkeeper'], 'shopkeeper/moneyLog', (call, paging: Asked) =>
        ledgerPage({ ...call, query: paging }, keeper, 'device', ({ tradeNo, createdTime, change, rest }) => ({
          tradeNo,
          createdTimeStr: timeText(createdTime * 1000),
          type: change < 0 ? 2 : 1,
          changeIntegral: Math.abs(change),
          usableIntegral: rest,
        })),
      ),
      as(['shopkeeper'], 'shopkeeper/rechargeLog', (call, { time, ...paging }: Asked) =>
        paged(
          rechargesOf(call)
            .filter(({ createdTime }) => isWithin(time, createdTime))
            .map(({ tradeNo, change, createdTime }) => ({
              order_no: tradeNo,
              amount: change,
              created_at: createdTime,
            })),
          { query: paging },
        ),
      ),
      as(['shopkeeper'], 'recharge/list', () => packages),
      as(['shopkeeper'], 'recharge/recharge', (call, { id }: { id: unknown }) => {
        const { amount } = packages.find(one => String(one.id) === String(id)) ?? refuse('请选择充值金额')
        const sums = { productAmount: amount, totalAmount: amount, payAmount: amount }
        const delivery = { deliveryType: 1, deliveryTypeStr: '无需配送', orderItemLst: undefined }
        const own = { ...sums, ...delivery, orderType: 2, fills: 'device' as const }
        return { orderNo: addOrder(call, 'shop', [], own).orderNo, isNeedPay: 1 }
      }),
    ]),

    ...inDomain('TEST_SERVER', [
      service('socket/device/sendData', anyone, ({ records }, sent: { deviceNo: string; minute: number }) => {
        const minutes = Number(sent.minute)
        if (!(minutes > 0)) refuse('请设置启动时间')
        const device = findIdle(records, sent.deviceNo)
        addStart(records, device, { until: seconds() + minutes * 60 })
        return `设备${device.device_no}已启动${minutes}分钟`
      }),
    ]),
  ],
}

/** The codes that stick on the devices, to be scanned from a screen. */
function showCodes(app: Hono, { devices }: DemoRecords) {
  app.get('/device-codes', async c => {
    const codes = await Promise.all(
      devices.slice(0, 8).map(async ({ device_no }) => {
        const picture = await toDataURL(device_no, { width: 320 })
        return `<figure><img src="${picture}" alt=""><figcaption>${device_no}</figcaption></figure>`
      }),
    )
    const style = 'body{display:flex;flex-wrap:wrap;font:16px sans-serif;text-align:center}'
    return c.html(
      `<!doctype html><meta charset="utf-8"><title>设备二维码</title><style>${style}</style>${codes.join('')}`,
    )
  })
}
