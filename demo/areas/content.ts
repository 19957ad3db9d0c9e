import type {
  contentCard,
  contentFollow,
  contentLike,
  contentWork,
  materialPost,
  postComment,
  postRecord,
  relatedGoodsItem,
} from '@/types/content'
import { seconds } from '../clock'
import { materials, ownMaterials } from '../content/materials'
import { categories, type Film, films, type Post, posts, shorts, writers } from '../content/works'
import { clip } from '../pictures/clip'
import { scene, sceneSize } from '../pictures/scene'
import type { DemoRecords } from '../records'
import { type Area, anyone, type Call, inDomain, type MemberCall, paged, refuse, service, signedIn } from '../service'

type Programme = 'seed-grass' | 'short-video' | 'friends-material'

/** Something that a member has published, with what the app never sees beside it. */
interface Work extends Pick<postRecord, 'id' | 'cover' | 'desc' | 'title' | 'content' | 'images' | 'comment' | 'url'> {
  programme: Programme
  type: 0 | 1
  width?: number
  height?: number
  seconds: number
  category: number
  productId?: number
  authorId: number
  /** Likes of people whom nobody here knows, and ids of the members who like it. */
  strangers: number
  likedBy: number[]
  isLoop: boolean
  /** In ms. Reviewed 30 s later. */
  publishedAt: number
  /** Why it was refused. */
  refusal?: string
}

interface Person {
  id: number
  memberCode: string
  nickName: string
  icon: string
}

declare module '../records' {
  interface DemoRecords {
    works: Work[]
    /** Who follows whom, by member id. */
    follows: [fan: number, author: number][]
  }
}

const day = 864e5
const idOf = ({ memberCode }: { memberCode: string }) => Number(memberCode.slice(1))
const visitorId = ({ visitor }: Call) => visitor && idOf(visitor.member)

function personOf({ accounts }: DemoRecords, id: number): Person | undefined {
  const account = accounts.find(({ member }) => idOf(member) === id)
  const { memberCode, nickName, icon } = account?.member ?? writers.find(one => one.id === id) ?? {}
  return memberCode ? { id, memberCode, nickName: nickName ?? '', icon: icon ?? '' } : undefined
}

const writerId = (name: string) => writers.find(({ nickName }) => nickName === name)?.id ?? 0
const categoryId = (name: string) => categories.find(one => one.name === name)?.id ?? 1

/** Each work has a few known admirers, the same ones at every start. */
const admirersOf = (id: number, authorId: number) =>
  writers.map(one => one.id).filter((one, at) => one !== authorId && (id + at * 3) % 4 === 0)

function toWork(given: Film | Post, programme: Programme, id: number, { goods }: DemoRecords): Work {
  const authorId = writerId(given.by)
  const productId = goods.find(({ productName }) => given.goods && productName.includes(given.goods))?.productId
  const publishedAt = Date.now() - (id % 50) * 0.4 * day - 36e5
  const common = {
    id,
    programme,
    authorId,
    productId,
    category: categoryId(given.in),
    likedBy: admirersOf(id, authorId),
    isLoop: id % 2 === 0,
    publishedAt,
  }
  const strangers = given.likes - common.likedBy.length
  if ('clip' in given) {
    return {
      ...common,
      ...clip(given.clip),
      strangers,
      type: 0,
      desc: given.desc,
      content: '',
      images: [],
      comment: [],
    }
  }
  const { title, content, images, talk } = given
  const [cover = ''] = images
  const text = { title, content, images, cover, ...sceneSize(cover), url: '', seconds: 0 }
  return { ...common, ...text, strangers, type: 1, comment: toComments(talk, publishedAt) }
}

function toComments(talk: Post['talk'], since: number) {
  const comments: postComment[] = []
  let time = since
  const line = ([by, content]: [string, string]) => {
    time += 47 * 6e4
    const { nickName = by, icon = '' } = writers.find(one => one.nickName === by) ?? {}
    return { nick_name: nickName, icon, content, created_at: Math.floor(Math.min(time, Date.now() - 9e4) / 1000) }
  }
  for (const said of talk) {
    if (Array.isArray(said[0])) comments.at(-1)?.replay?.push(...(said as [string, string][]).map(line))
    else comments.push({ id: comments.length + 1, ...line(said as [string, string]), replay: [] })
  }
  return comments
}

/** Videos and posts by turns, as people publish them. */
const mixed = films.flatMap((film, at) => [film, ...posts.slice(at, at + 1)])

/** What the demo's own member has published: one piece in review for good, one refused. */
function ownWorks(records: DemoRecords): Work[] {
  const by = '阿喵'
  const post = (title: string, content: string, images: string[], goods: string, likes: number): Post => ({
    by,
    in: '家居',
    title,
    content,
    images,
    goods,
    likes,
    talk: [],
  })
  const own = [
    post(
      '搬家后买的第一束花',
      '纸箱还没拆完，先把花插上了。\n有花的地方，才像是住下来了。',
      [scene('tall', 'rose', 'bouquet', 'parcel'), scene('square', 'cream', 'bouquet')],
      '混搭鲜花束',
      58,
    ),
    post('给猫买的坐垫，最后我坐了', '它只要快递箱，不要坐垫。', [scene('square', 'lemon', 'parcel', 'chair')], '', 0),
  ].map((one, at) => ({ ...toWork(one, 'seed-grass', 140 + at, records), authorId: 10001 }))
  if (own[1]) Object.assign(own[1], { refusal: '未通过：图片不清晰', likedBy: [], strangers: 0 })
  const video = toWork(films[8] as Film, 'short-video', 240, records)
  return [...own, { ...video, authorId: 10001, desc: '新家的第一盆绿植', strangers: 31, likedBy: [9001, 9005] }]
}

/** Material posts, the newest first: the member's own are the oldest. */
function materialWorks(records: DemoRecords): Work[] {
  const others = materials.map((one, at) => toWork(one, 'friends-material', 301 + at, records))
  const own = ownMaterials.map((one, at) => ({
    ...toWork(one, 'friends-material', 340 + at, records),
    authorId: 10001,
  }))
  if (own[1]) own[1].refusal = '未通过：内容太少'
  return [...others, ...own]
}

const isShown = ({ refusal, publishedAt }: Work) => !refusal && Date.now() - publishedAt > 30_000
const likesOf = ({ strangers, likedBy }: Work) => strangers + likedBy.length

const cardOf = (records: DemoRecords, work: Work): contentCard => {
  const { id, type, cover, width, height, desc, title, authorId } = work
  const { nickName = '', icon = '' } = personOf(records, authorId) ?? {}
  return {
    id,
    type,
    cover,
    width,
    height,
    desc,
    title,
    member: { id: authorId, nickName, icon },
    love_num: likesOf(work),
  }
}

const workOf = (work: Work): contentWork => ({
  id: work.id,
  type: work.type,
  cover: work.cover,
  love_num: likesOf(work),
  status: isShown(work) ? 1 : 0,
  status_desc: work.refusal ?? (isShown(work) ? '已发布' : '审核中'),
})

const goodsOf = ({ records }: Call, { productId }: Work) => {
  const goods = records.goods.find(one => one.productId === productId)
  if (!goods) return
  const { productName, albumUrl, activityPrice, salePrice, costPrice } = goods
  return { productId: goods.productId, productName, albumUrl, activityPrice, salePrice, costPrice }
}

const materialOf = (call: Call, work: Work): materialPost => {
  const { status, status_desc } = workOf(work)
  const { id, type, url, cover, images: image_list, publishedAt } = work
  const content = work.content || (work.desc ?? '')
  const { member } = cardOf(call.records, work)
  const created_at = seconds(publishedAt)
  const goods = goodsOf(call, work) ?? null
  return { id, type, content, url, cover, image_list, created_at, member, goods, status, status_desc }
}

const likeOf = (work: Work): contentLike => ({
  video_id: work.id,
  video: { type: work.type, cover: work.cover, love_num: likesOf(work) },
})

const servicesOf = (programme: Programme) => {
  const base = `plugin/${programme}/api/`
  const isSeedGrass = programme === 'seed-grass'
  const isShort = programme === 'short-video'
  const isMaterial = programme === 'friends-material'
  const worksIn = ({ records }: Call) => records.works.filter(work => work.programme === programme)
  const shownIn = (call: Call) => worksIn(call).filter(isShown)
  const find = (call: Call, id: unknown) =>
    worksIn(call).find(work => work.id === Number(id)) ?? refuse('作品不存在或已删除')
  const findOwn = (call: MemberCall, id: unknown) => {
    const work = find(call, id)
    return work.authorId === idOf(call.member) ? work : refuse('只能删除自己的作品')
  }

  /** The feed goes round in seed grass; that of short videos has an end. */
  function nextOf(call: Call, work: Work) {
    const videos = shownIn(call).filter(one => one.type === 0)
    const next = videos[videos.indexOf(work) + 1] ?? (isSeedGrass ? videos[0] : undefined)
    return next && next !== work ? next.id : 0
  }

  function detail(call: Call, { video_id }: { video_id: number }) {
    const work = find(call, video_id)
    const { records } = call
    const me = visitorId(call)
    const care = records.follows.some(([fan, author]) => fan === me && author === work.authorId) ? 1 : 0
    const { member, ...card } = cardOf(records, work)
    return {
      ...card,
      member: { ...member, ...(isSeedGrass && { care }) },
      url: work.url,
      seconds: work.seconds,
      is_love: me !== undefined && work.likedBy.includes(me) ? 1 : 0,
      product: goodsOf(call, work),
      next_id: nextOf(call, work),
      ...(isSeedGrass
        ? { content: work.content, images: work.images, comment: work.comment }
        : { type: undefined, is_loop: work.isLoop ? 1 : 0 }),
    }
  }

  function board(call: Call, id: number) {
    const { records } = call
    const { icon, nickName, memberCode } = personOf(records, id) ?? refuse('作者不存在')
    const works = worksIn(call).filter(work => work.authorId === id)
    const love_sum = works.reduce((sum, work) => sum + likesOf(work), 0)
    const liked = shownIn(call).filter(({ likedBy }) => likedBy.includes(id)).length
    const member = { icon, nickName, memberCode }
    if (isShort) return { member, love_sum, video_total: works.filter(isShown).length, love_count: liked }

    const me = visitorId(call)
    const follows = (fan?: number, author?: number) => records.follows.some(([a, b]) => a === fan && b === author)
    const followed = follows(id, me) ? 3 : 1
    return {
      member,
      love_sum,
      care_num: records.follows.filter(([fan]) => fan === id).length,
      be_care_num:
        records.follows.filter(([, author]) => author === id).length + (writers.find(one => one.id === id)?.fans ?? 0),
      care_status: id === me ? -1 : follows(me, id) ? followed : 0,
    }
  }

  const worksBy = (call: Call, id: number, isOwn = false) => {
    const works = (isOwn ? worksIn(call) : shownIn(call)).filter(work => work.authorId === id)
    return paged<contentWork | materialPost>(
      works.map(work => (isMaterial ? materialOf(call, work) : workOf(work))),
      call,
    )
  }
  const likedBy = (call: Call, id: number) =>
    paged(
      shownIn(call)
        .filter(work => work.likedBy.includes(id))
        .map(likeOf),
      call,
    )

  function publish(call: MemberCall, given: Partial<Work> & { category_id: number; goods_id: number }) {
    const type = !isShort && Number(given.type) === 1 ? 1 : 0
    const images = Array.isArray(given.images) ? given.images.map(String) : []
    if (type === 0 ? !given.url : !images.length) refuse(type ? '请上传图片' : '请选择上传的视频')
    const work: Work = {
      id: Math.max(...call.records.works.map(one => one.id)) + 1,
      programme,
      type,
      url: String(given.url ?? ''),
      cover: String((type ? images[0] : given.cover) ?? ''),
      width: Number(given.width) || undefined,
      height: Number(given.height) || undefined,
      seconds: Number(given.seconds) || 0,
      desc: String(given.desc ?? ''),
      title: String(given.title ?? ''),
      content: String(given.content ?? ''),
      images,
      comment: [],
      category: Number(given.category_id),
      productId: Number(given.goods_id) ? Number(given.goods_id) - relatedFrom : undefined,
      authorId: idOf(call.member),
      strangers: 0,
      likedBy: [],
      isLoop: true,
      publishedAt: Date.now(),
    }
    call.records.works.unshift(work)
    return { id: work.id }
  }

  function love(call: MemberCall, { video_id }: { video_id: number }) {
    const work = find(call, video_id)
    const me = idOf(call.member)
    const isLiked = work.likedBy.includes(me)
    work.likedBy = isLiked ? work.likedBy.filter(one => one !== me) : [...work.likedBy, me]
    return { is_love: isLiked ? 0 : 1, love_num: likesOf(work) }
  }

  return [
    service(`${base}video/category`, anyone, () => categories),
    service(`${base}video/index`, anyone, (call, { category_id }: { category_id: number | '' }) => {
      const isAll = !Number(category_id) || Number(category_id) === 1
      const works = shownIn(call).filter(({ category }) => isAll || category === Number(category_id))
      return paged<contentCard | materialPost>(
        works.map(work => (isMaterial ? materialOf(call, work) : cardOf(call.records, work))),
        call,
      )
    }),
    service(`${base}video/detail`, anyone, detail),
    service(`${base}video/love`, signedIn, love),
    service(`${base}video/finish`, signedIn, () => null),
    service(`${base}video/group`, signedIn, ({ records }) =>
      records.groups.slice(0, 6).map(({ id, name }) => ({ id, name })),
    ),
    service(`${base}video/goods`, signedIn, (call, { group_id }: { group_id: number }) =>
      paged(call.records.goods.filter(({ groupsId }) => groupsId === Number(group_id)).map(toRelated), call),
    ),
    service(`${base}video/dashboard`, anyone, (call, { member_id }: { member_id: number }) =>
      board(call, Number(member_id)),
    ),
    service(`${base}video/member-video`, anyone, (call, { member_id }: { member_id: number }) =>
      worksBy(call, Number(member_id)),
    ),
    service(`${base}video/love-video`, anyone, (call, { member_id }: { member_id: number }) =>
      likedBy(call, Number(member_id)),
    ),
    service(`${base}mine/status`, signedIn, () => ({ status: 1, msg: '' })),
    service(`${base}mine/publish`, signedIn, publish),
    service(`${base}mine/index`, signedIn, call => worksBy(call, idOf(call.member), true)),
    service(`${base}mine/love-video`, signedIn, call => likedBy(call, idOf(call.member))),
    service(`${base}mine/dashboard`, signedIn, call => board(call, idOf(call.member))),
    service(`${base}mine/delete`, signedIn, (call, { video_id }: { video_id: number }) => {
      const work = findOwn(call, video_id)
      call.records.works = call.records.works.filter(one => one !== work)
    }),
    ...(isShort ? [] : socialServices(base, find)),
  ]
}

/** Ids of goods to link are no product ids. */
const relatedFrom = 50_000

const toRelated = ({
  productId,
  productName,
  albumUrl,
  activityPrice,
  orderSales,
}: DemoRecords['goods'][0]): relatedGoodsItem => ({
  id: relatedFrom + productId,
  goods_id: productId,
  bonus: Math.round(activityPrice * 8) / 100,
  goods: { productName, albumUrl, activityPrice, orderSales },
})

/** Comments and following, which short videos don't have. */
function socialServices(base: string, find: (call: Call, id: unknown) => Work) {
  type Said = { video_id: number; comment_id: number; content: string }
  const say = ({ member }: MemberCall, { content }: Said) => ({
    nick_name: member.nickName ?? '',
    icon: member.icon ?? '',
    created_at: seconds(),
    content: String(content ?? '').trim() || refuse('请填写评论内容'),
  })
  /** `side`: 0 for the authors that the member follows, 1 for who follows the member. */
  const followList = (call: MemberCall, side: 0 | 1) => {
    const me = idOf(call.member)
    const { follows } = call.records
    const ids = follows.filter(pair => pair[side] === me).map(pair => pair[1 - side] as number)
    const isMutual = (id: number) => [0, 1].every(at => follows.some(pair => pair[at] === me && pair[1 - at] === id))
    return paged(
      ids.map((id): contentFollow => {
        const { nickName = '', icon = '' } = personOf(call.records, id) ?? {}
        return { member: { id, nickName, icon }, care: isMutual(id) ? 1 : 0 }
      }),
      call,
    )
  }
  const isPair = (call: MemberCall, author: number) => (pair: [number, number]) =>
    pair[0] === idOf(call.member) && pair[1] === author

  return [
    service(`${base}video/comment`, signedIn, (call, said: Said) => {
      const { comment } = find(call, said.video_id)
      comment.unshift({ id: Math.max(0, ...comment.map(({ id }) => id)) + 1, ...say(call, said), replay: [] })
    }),
    service(`${base}video/replay`, signedIn, (call, said: Said) => {
      const comment = find(call, said.video_id).comment.find(({ id }) => id === Number(said.comment_id))
      if (!comment) refuse('评论已删除')
      comment.replay = [...(comment.replay ?? []), say(call, said)]
    }),
    service(`${base}mine/care`, signedIn, (call, { care_member_id }: { care_member_id: number }) => {
      const author = Number(care_member_id)
      if (author === idOf(call.member)) refuse('不能关注自己')
      if (!personOf(call.records, author)) refuse('作者不存在')
      if (!call.records.follows.some(isPair(call, author))) call.records.follows.unshift([idOf(call.member), author])
    }),
    service(`${base}mine/cancel-care`, signedIn, (call, { care_member_id }: { care_member_id: number }) => {
      const isGone = isPair(call, Number(care_member_id))
      call.records.follows = call.records.follows.filter(pair => !isGone(pair))
    }),
    service(`${base}mine/care-list`, signedIn, call => followList(call, 0)),
    service(`${base}mine/be-care-list`, signedIn, call => followList(call, 1)),
  ]
}

export const area: Area = {
  records: others => ({
    works: [
      ...mixed.map((one, at) => toWork(one, 'seed-grass', 101 + at, others)),
      ...shorts.map((one, at) => toWork(one, 'short-video', 201 + at, others)),
      ...ownWorks(others),
      ...materialWorks(others),
    ].map(work =>
      [102, 105, 109, 116, 203, 206].includes(work.id) ? { ...work, likedBy: [...work.likedBy, 10001] } : work,
    ),
    follows: [
      ...[9001, 9003, 9005, 9007].map((author): [number, number] => [10001, author]),
      ...[9002, 9003, 9005, 9006, 9008].map((fan): [number, number] => [fan, 10001]),
    ],
  }),
  ways: [
    {
      on: 'home',
      title: '短视频',
      describe: '一刷就停',
      picture: 'clapper',
      path: '/packSource/microPage/index',
      query: { id: 'videos' },
    },
    { on: 'mine', title: '我的种草', picture: 'seedling', path: '/pack-seed-grass/userInfo/index' },
    { on: 'mine', title: '朋友圈素材', picture: 'palette', path: '/plugins/friends-material/home/index' },
    { on: 'mine', title: '我的短视频', picture: 'film', path: '/packShortVideo/userInfo/index' },
  ],
  services: [
    ...inDomain('SEED_GRASS_DOMAIN', servicesOf('seed-grass')),
    ...inDomain('SHORT_VIDEO_DOMAIN', servicesOf('short-video')),
    ...inDomain('FRIENDS_MATERIAL_DOMAIN', servicesOf('friends-material')),
  ],
}
