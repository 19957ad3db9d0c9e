import type { courseCard, courseRecord, courseReview } from '@/types/course'
import { offered } from '../catalogue/offer'
import { day, daysAgo, timeText } from '../clock'
import { chaptersOf, courseCategories, description, opinions, pictures, plans } from '../courses/syllabus'
import { isPurchase } from '../orders/bought'
import { received } from '../orders/states'
import { photo } from '../pictures/photo'
import type { DemoRecords } from '../records'
import { rowAt } from '../rows'
import { type Area, anyone, type Call, inDomain, type MemberCall, paged, refuse, service, signedIn } from '../service'
import { addPastOrder, setState } from './order'

interface Course extends Omit<courseRecord, 'image' | 'evaluate'> {
  image: string[]
  evaluate: courseReview[]
  category: number
  /** From before the demo began. */
  buyers: number
}

declare module '../records' {
  interface DemoRecords {
    courses: Course[]
  }
}

const seeded = () =>
  plans.map((plan, at): Course => {
    const id = at + 1
    const since = daysAgo(at * 9 + 4)
    const review = ({ name, ...said }: (typeof opinions)[0], place: number): courseReview => ({
      ...said,
      member: { name, icon: photo(place % 2 ? 'man' : 'woman', 'mint', 'face') },
      created_at: timeText((since + (place + 1) * day) * 1000),
    })
    return {
      id,
      category: plan.category,
      buyers: plan.buyers,
      name: plan.name,
      introduce: plan.introduce,
      price: plan.price,
      image: pictures(plan),
      description: description(plan),
      created_at: since,
      product_id: 7000 + id,
      chapter: chaptersOf(plan, id),
      // The newest course has none yet.
      evaluate: opinions.slice(0, at % 4).map(review),
    }
  })

const buyersOf = ({ orders }: DemoRecords, { product_id }: Course) =>
  Object.entries(orders).flatMap(([memberCode, own]) => {
    const isFor = own.some(
      order => isPurchase(order) && order.orderItemLst?.some(({ productId }) => productId === product_id),
    )
    return isFor ? [memberCode] : []
  })

const isBought = ({ records, visitor }: Call, course: Course) =>
  !!visitor && buyersOf(records, course).includes(visitor.member.memberCode)

const cardOf = (records: DemoRecords, course: Course): courseCard => {
  const { id, image, name, introduce, price, buyers } = course
  return { id, image, name, introduce, price, order_count: buyers + buyersOf(records, course).length }
}

const findCourse = ({ records }: Call, id: unknown) =>
  records.courses.find(one => String(one.id) === String(id)) ?? refuse('课程不存在或已下架')

/** The first demo member has finished one course, and has yet to review another. */
function seed(records: DemoRecords) {
  records.offers.push(
    ...records.courses.map(({ product_id, name, introduce = '', image: [picture = ''], price }) =>
      offered({ productId: Number(product_id), name, subTitle: introduce, picture, price: Number(price) }),
    ),
  )
  const account = records.accounts.find(({ member }) => member.memberCode === 'M10001')
  if (!account) return
  const call = { records, account, member: account.member } as MemberCall
  for (const [place, ago] of [3, 0].entries()) {
    const course = rowAt(records.courses, ago)
    const goods = records.offers.find(({ productId }) => productId === course.product_id)
    if (!goods) continue
    const order = addPastOrder(call, 12 + place * 20, 'shop', [{ goods, sku: goods.skuStockLst[0], buyNum: 1 }], {
      extendInfo: JSON.stringify({ appCode: 'knowledge-payment', id: String(course.id) }),
    })
    if (place) continue
    setState(order, received(order))
    order.changedAt = undefined
  }
}

/** A course is there as soon as it is paid. */
function follow({ orders }: DemoRecords) {
  for (const order of Object.values(orders).flat()) {
    const isCourse = String(order.extendInfo).includes('knowledge-payment')
    if (isCourse && order.orderFlow.stateDesc === '待发货') setState(order, received(order))
  }
}

const frontend = 'plugin/knowledge-payment/frontend/'

export const area: Area = {
  records: () => ({ courses: seeded() }),
  seed,
  follow,
  ways: [
    {
      on: 'home',
      title: '知识课堂',
      describe: '跟着老师学',
      picture: 'books',
      path: '/plugins/knowledge-payment/course-list/index',
    },
    { on: 'mine', title: '我的课程', picture: 'books', path: '/plugins/knowledge-payment/my-course/index' },
  ],
  services: inDomain('KNOWLEDGE_PAYMENT_DOMAIN', [
    service(`${frontend}category-select`, anyone, () => courseCategories),
    service(
      `${frontend}course-select`,
      anyone,
      (call, { cate_id, keyword = '' }: { cate_id?: number | string; keyword?: string }) =>
        paged(
          call.records.courses
            .filter(
              ({ category, name }) => (!Number(cate_id) || category === Number(cate_id)) && name.includes(keyword),
            )
            .map(one => cardOf(call.records, one)),
          call,
        ),
    ),
    service(`${frontend}course-mlists`, anyone, call =>
      paged(
        call.records.courses.filter(one => isBought(call, one)).map(one => cardOf(call.records, one)),
        call,
      ),
    ),
    service(`${frontend}course-detail`, signedIn, (call, { id }: { id: unknown }): courseRecord => {
      const course = findCourse(call, id)
      const { category, buyers, ...shown } = course
      const product = call.records.offers.find(({ productId }) => productId === course.product_id)
      return { ...shown, ...cardOf(call.records, course), buy: isBought(call, course) ? 1 : 0, product }
    }),
    service(
      `${frontend}evaluate-add`,
      signedIn,
      (
        call,
        { product_id, score, content, is_anonymity }: courseReview & { product_id: unknown; is_anonymity: boolean },
      ) => {
        const course = findCourse(call, product_id)
        if (!isBought(call, course)) refuse('购买后才能评价')
        const { nickName, icon } = call.member
        course.evaluate.unshift({
          score,
          content,
          member: is_anonymity ? { name: '匿名用户' } : { name: nickName ?? '', icon: icon ?? '' },
          created_at: timeText(),
        })
      },
    ),
  ]),
}
