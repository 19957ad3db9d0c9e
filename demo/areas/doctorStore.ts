import type { doctorDepartment, doctorOrder, doctorOrderDetail, doctorRecord } from '@/types/doctor'
import type { orderDoctor } from '@/types/order'
import { offered } from '../catalogue/offer'
import { seconds } from '../clock'
import {
  admitEarlier,
  apply,
  type Commission,
  type CommissionState,
  commissionPage,
  commissionsOf,
  earn,
  earnedBy,
  isIn,
  settle,
  standingOf,
  totals,
} from '../income/commissions'
import { nextNumber } from '../numbers'
import { paidAt, received } from '../orders/states'
import { banner } from '../pictures/banner'
import { scanCode } from '../pictures/code'
import { photo } from '../pictures/photo'
import type { Thing } from '../pictures/things'
import type { DemoRecords } from '../records'
import { type Area, inBase, inDomain, type MemberCall, paged, refuse, service, signedIn } from '../service'
import { sumText } from '../sums'
import { type DemoOrder, findOrder, setState } from './order'

interface Doctor extends Omit<doctorRecord, 'distance'> {
  /** A member of the mall. */
  memberCode?: string
  department_id: number
  mobile: string
  /** Of the doctor's WeChat. */
  qr_code: string
  /** Of their own services, by their ids as goods. */
  offers: number[]
}

declare module '../records' {
  interface DemoRecords {
    doctors: Doctor[]
  }
}

const code = 'doctor-store'

const departments: doctorDepartment[] = (
  [
    ['中医科', 'leaf'],
    ['营养科', 'apple'],
    ['儿科', 'baby-bottle'],
    ['皮肤科', 'lotion'],
    ['口腔科', 'toothbrush'],
    ['眼科', 'glasses'],
    ['睡眠门诊', 'bed'],
    ['心理科', 'speech'],
  ] satisfies [string, Thing][]
).map(([name, thing], at) => ({ id: at + 1, name, img: photo(thing, 'mint', 'face') }))

const known: [name: string, department: number, position: string, hospital: string, content: string][] = [
  ['林小满', 2, '主治医师', '西湖区中心医院', '从事临床营养十二年，擅长体重管理、孕期营养和血糖饮食指导。'],
  ['李明远', 1, '主任医师', '江南中医院', '擅长脾胃调理和失眠，坚持一人一方，慢病讲究慢养。'],
  ['陈一禾', 2, '副主任医师', '钱塘人民医院', '关注儿童挑食与偏瘦，把营养方案做成家里能做的菜单。'],
  ['周雨桐', 1, '主治医师', '江南中医院', '擅长颈肩腰腿痛的推拿与食养建议。'],
  ['许安然', 3, '副主任医师', '钱塘儿童医院', '发热、咳嗽、过敏，先讲清楚要不要去医院。'],
  ['顾清', 4, '主治医师', '西湖区中心医院', '痘痘、湿疹、敏感肌，护肤从减法开始。'],
  ['沈乐', 5, '主治医师', '微笑口腔医院', '牙齿矫正与智齿咨询。'],
  ['何静', 8, '心理治疗师', '城北心理中心', '情绪、睡眠与亲子沟通。'],
]

const seeded = () =>
  known.map(
    ([name, department_id, position, hospital_name, content], at): Doctor => ({
      id: at + 1,
      memberCode: at ? undefined : 'M10001',
      department_id,
      name,
      picture: photo((['girl', 'man', 'woman'] as const)[at % 3] ?? 'person', 'sky', 'face'),
      online_status: at === 3 ? 0 : 1,
      position,
      hospital_name,
      hospital_level: at % 3 ? '三级甲等' : '二级甲等',
      content,
      mobile: `1390000${1234 + at}`,
      qr_code: scanCode(`doctor-${at + 1}`),
      // The last one hasn't made up any yet.
      offers: at === known.length - 1 ? [] : [7101 + at * 2, 7102 + at * 2],
    }),
  )

const offersOf = ({ offers, position = '' }: Doctor, name: string) => {
  const price = position.startsWith('主任') ? 99 : 39
  const [text, phone] = offers
  if (!text || !phone) return []
  return [
    {
      productId: text,
      name: `图文咨询 · ${name}`,
      subTitle: '48 小时内不限次数',
      picture: photo('speech', 'sky'),
      price,
    },
    {
      productId: phone,
      name: `电话咨询 · ${name}`,
      subTitle: '通话 15 分钟',
      picture: photo('telephone', 'mint'),
      price: price * 2,
    },
  ].map(offered)
}

/** What members consulted the first demo member about in the weeks before. */
function seed(records: DemoRecords) {
  admitEarlier(records, code)
  const own = records.offers.filter(({ productId }) => records.doctors[0]?.offers.includes(productId))
  const customers = records.customers.M10001 ?? []
  const now = seconds()
  for (let at = 0; at < 22; at += 1) {
    const goods = own[at % 3 ? 0 : 1]
    if (!goods) continue
    const { productId, productName, albumUrl, salePrice } = goods
    earn(records, {
      programme: code,
      earner: 'M10001',
      orderNo: `2026${String(6620000 + at * 713).padStart(10, '0')}`,
      line: {
        orderItemId: productId,
        productId,
        productName,
        albumUrl,
        buyNum: 1,
        specsType: 1,
        spData: '',
        activityPrice: salePrice,
        salePrice,
        costPrice: '',
      },
      buyer: customers[at % customers.length],
      base: salePrice,
      ratio: 60,
      state: (at < 3 ? 1 : at < 8 ? 2 : 3) as CommissionState,
      createdTime: now - at * 47_000 - 5000,
    })
  }
}

const doctorIdOf = ({ extendInfo }: DemoOrder) => /"doctorId":"?(\d+)/.exec(String(extendInfo))?.[1]

/** Orders that name no doctor went through the next two. */
const doctorOf = ({ doctors }: DemoRecords, order: DemoOrder) =>
  doctors.find(({ id }) => String(id) === doctorIdOf(order)) ?? doctors[1 + (Number(order.id) % 2)]

const isOver = (order: DemoOrder) => order.orderFlow.stateValue >= received(order)

/** Paid consultations wait for the doctor's word, and earn the doctor something. */
function follow(records: DemoRecords) {
  for (const order of Object.values(records.orders).flat()) {
    if (order.programme !== 'doctorStore' || !order.paymentTimeStr || !doctorIdOf(order)) continue

    if (order.deliveryType === 1 && order.orderFlow.stateDesc === '待发货') {
      setState(order, 3)
      order.changedAt = undefined
    }
    const [line] = order.orderItemLst ?? []
    const earner = doctorOf(records, order)?.memberCode
    if (!line || !earner) continue
    const given = { programme: code, earner, orderNo: order.orderNo, line }
    const earned = earnedBy(records, given) ?? earn(records, { ...given, base: Number(order.payAmount), ratio: 60 })
    if (earned.state === 1 && isOver(order)) settle(records, earned, order.orderFlow.stateDesc === '已取消' ? 4 : 2)
  }
}

const findDoctor = ({ records }: MemberCall, id: unknown) =>
  records.doctors.find(one => String(one.id) === String(id)) ?? refuse('医师不存在')

/** The caller as a doctor. */
const selfOf = (call: MemberCall) =>
  (isIn(call, code) && call.records.doctors.find(one => one.memberCode === call.member.memberCode)) ||
  refuse('您还不是医师')

const isVisible = ({ records }: MemberCall, { memberCode }: Doctor) =>
  !memberCode || isIn({ records, member: { memberCode } }, code)

const writeOffCode = (orderNo: string) => `HX${orderNo.slice(-6)}`

const isWrittenOff = ({ state }: Commission) => state !== 1
const consulted = (call: MemberCall) => commissionsOf(call, code).filter(({ state }) => state !== 4)
const findConsulted = (call: MemberCall, orderNo: string) =>
  consulted(call).find(one => one.orderNo === orderNo) ?? refuse('订单不存在')
/** The patient's side of it. Consultations from before the demo began have none. */
const patientsOrder = ({ records }: MemberCall, orderNo: string) =>
  Object.values(records.orders)
    .flat()
    .find(one => one.orderNo === orderNo)

interface Application extends Omit<Doctor, 'id' | 'license' | 'qr_code'> {
  license?: string[]
  qr_code?: string[]
}

/** 0 none, 1 in review, 2 approved, 3 refused: patients want to read more than a few words. */
function statusOf(call: MemberCall) {
  const { state, asked } = standingOf(call, code)
  const isShort = asked !== undefined && String((asked as Application).content).length < 10
  if (state === 'approved') return isShort ? 3 : 2
  return state === 'review' ? 1 : 0
}

const frontend = inBase('plugin/doctor-store/frontend/')
const doctor = inBase('plugin/doctor-store/frontend/doctor/')

export const area: Area = {
  earns: code,
  records({ offers }) {
    const doctors = seeded()
    offers.push(...doctors.flatMap(doctor => offersOf(doctor, doctor.name)))
    return { doctors }
  },
  seed,
  follow,
  ways: [
    {
      on: 'home',
      title: '在线问诊',
      describe: '名医在身边',
      picture: 'stethoscope',
      path: '/plugins/doctor-store/home/index',
    },
    { on: 'mine', title: '医生入驻', picture: 'stethoscope', path: '/plugins/doctor-store/doctor-entry/index' },
  ],
  services: inDomain('DOCTOR_STORE_DOMAIN', [
    frontend('index/departments', () => ({
      banner_img: banner('clinic'),
      departments,
      consulting_protocol:
        '<p>在线咨询不能代替面诊。急症、重症请立即前往医院就诊。</p><p>医师根据您提供的资料给出建议，请如实描述病情，并妥善保管个人信息。</p><p>咨询记录仅您和医师可见。</p>',
    })),
    frontend('index/doctors', (call, { name = '', department_id }: { name?: string; department_id: unknown }) => {
      const found = call.records.doctors.filter(
        one => one.department_id === Number(department_id) && one.name.includes(name) && isVisible(call, one),
      )
      const rows = found.map(
        ({ mobile, qr_code, memberCode, offers, ...shown }): doctorRecord => ({
          ...shown,
          distance: ((Number(shown.id) * 17) % 90) / 10,
        }),
      )
      const department_name = departments.find(({ id }) => id === Number(department_id))?.name
      return { ...paged(rows, call), department_name }
    }),
    frontend('index/goods', (call, { id }: { id: unknown }) => {
      const { name, picture, content, offers } = findDoctor(call, id)
      const [product_1, product_2] = call.records.offers
        .filter(({ productId }) => offers.includes(productId))
        .map(one => ({
          product_id: one.productId,
          name: one.productName,
          thumb: one.albumUrl,
          salePrice: one.salePrice,
          orderSales: one.orderSales,
          stock: one.stock,
        }))
      const none = { product_id: '', name: '', thumb: '', salePrice: '' }
      const service_protocol = JSON.stringify({
        name: '在线问诊服务协议',
        url: '/media/page/consultation-agreement.html',
      })
      return { name, picture, content, service_protocol, product_1: product_1 ?? none, product_2: product_2 ?? none }
    }),
    service('plugin/doctor-store/frontend/member/doctorInfo', signedIn, (call, { orderNo }: { orderNo: string }) => {
      const order = findOrder(call, orderNo)
      const chosen = doctorOf(call.records, order)
      if (!chosen) return null
      const { mobile, qr_code, name, department_id } = chosen
      const department_name = departments.find(({ id }) => id === department_id)?.name
      const isWaiting = ['待发货', '待收货'].includes(order.orderFlow.stateDesc)
      const isByPhone = order.orderItemLst?.some(({ productId }) => Number(productId) % 2 === 0)
      const answer: orderDoctor = { department_name, name, write_off_code: isWaiting ? writeOffCode(orderNo) : '' }
      return isByPhone ? { ...answer, type: 1, mobile } : { ...answer, type: 2, qr_code }
    }),
    doctor('memberInfo', call => selfOf(call) && call.member),
    doctor('commission', call => totals(call, code)),
    doctor('commissionDetail', (call, { type }: { type: number }) =>
      commissionPage(call, code, type, ({ line }) => ({
        order_item_detail: { orderItemList: line },
        calculate_type: 1,
      })),
    ),
    doctor('applyStatus', call => ({ status: statusOf(call) })),
    doctor('apply', (call, { license, qr_code = [], ...application }: Application) => {
      if ([1, 2].includes(statusOf(call))) refuse('您已提交过申请')
      if (!license?.length || !qr_code.length) refuse('请上传执业证和二维码')
      const { name, picture, position, hospital_name, hospital_level, content, mobile, department_id } = application
      const { doctors } = call.records
      const { memberCode } = call.member
      call.records.doctors = [
        ...doctors.filter(one => one.memberCode !== memberCode),
        {
          id: nextNumber(call.records),
          memberCode,
          department_id: Number(department_id),
          online_status: 0,
          offers: [],
          qr_code: qr_code[0] ?? '',
          ...{ name, picture, position, hospital_name, hospital_level, content, mobile },
        },
      ]
      apply(call, code, application)
    }),
    doctor('onlineStatus', call => ({ online_status: selfOf(call).online_status })),
    doctor('changeOnlineStatus', call => {
      const self = selfOf(call)
      self.online_status = self.online_status ? 0 : 1
    }),
    doctor('order', (call, asked: { type?: number; no?: string; pageNum?: number; pageSize?: number }) => {
      selfOf(call)
      const { type, no = '' } = asked
      const rows = consulted(call)
        .filter(one => one.orderNo.includes(no) && (!Number(type) || isWrittenOff(one) === (Number(type) === 2)))
        .map(
          (one): doctorOrder => ({
            id: one.orderNo,
            order_no: one.orderNo,
            album_url: one.line.albumUrl,
            product_name: one.line.productName,
            pay_amount: one.base,
            verify_status: isWrittenOff(one) ? 1 : 0,
          }),
        )
      return paged(rows, { query: asked })
    }),
    doctor('orderDetail', (call, { orderNo }: { orderNo: string }): doctorOrderDetail => {
      const found = findConsulted(call, orderNo)
      const { line, base, createdTime } = found
      const order = patientsOrder(call, orderNo)
      const amount = `￥${sumText(base)}`
      return {
        order_no: orderNo,
        order_type: '普通订单',
        pay_type: order?.payTypeStr ?? '余额支付',
        created_at: order ? seconds(order.createdAt) : createdTime - 60,
        payment_time: order ? paidAt(order) : createdTime,
        product_amount: amount,
        total_amount: amount,
        pay_amount: amount,
        verify_status: isWrittenOff(found) ? 1 : 0,
        product: { name: line.productName, thumb: line.albumUrl, salePrice: line.salePrice, buy_num: line.buyNum },
      }
    }),
    doctor('verify', (call, { order_no, write_off_code }: { order_no: string; write_off_code: string }) => {
      const found = findConsulted(call, order_no)
      if (isWrittenOff(found)) refuse('订单已核销')
      if (write_off_code !== writeOffCode(order_no)) refuse('核销码不正确')
      settle(call.records, found, 2)
      const order = patientsOrder(call, order_no)
      if (order) setState(order, received(order))
    }),
  ]),
}
