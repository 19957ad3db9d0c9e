import { events } from '@/libs/events'
import { $vFN } from '@/libs/facade'
import { type Services, servicesAt } from '@/libs/http/services'
import type { contentCard } from '@/types/content'
import type { linkQuery, linkRecord } from '@/types/link'

/** A programme in which members publish: its authors, goods to link and publishing. */
export interface ContentProgramme {
  code: string
  /** Such as "video/index". */
  service: Services
  /** Folder of its pages. */
  pages: 'pack-seed-grass' | 'packShortVideo' | 'plugins/friends-material'
  /** Members follow authors. Elsewhere whoever looks at one is offered to publish too. */
  hasFollowers?: boolean
  /** A card is all cover, without a caption. */
  isCoverAlone?: boolean
  /** Where the goods to link waits for the publication, and the field that tells it from others. */
  picked: {
    key: 'shortVideoReleaseRelatedGoodsItem' | 'friendsMaterialReleaseRelatedGoodsItem'
    by: 'id' | 'goods_id'
  }
  /** The member's history names its pages after it. */
  isNamedInHistory?: boolean
}

/** One whose items open over the whole screen. All share one feed, one player, one author page and one publishing page. */
export interface FeedProgramme extends ContentProgramme {
  pages: 'pack-seed-grass' | 'packShortVideo'
  /** Members also publish posts with pictures. */
  hasPosts?: boolean
  /** Where an item is shown, by its type; nothing for a type that the app doesn't know. */
  detailPath(type?: number | string): linkRecord['path']
  /** An author's page in the member's history. Without one it goes by the author's name. */
  authorTitle?: string
  /** Each clip begins anew at its end. Elsewhere its record says so. */
  isLooped?: boolean
  /** What a clip shows while it rests. */
  playMark: string
  /** An item that opens from a feed says so: to the app, and in its address. */
  isFeedTold?: boolean
}

export const seedGrass: FeedProgramme = {
  code: 'seed-grass',
  service: servicesAt('SEED_GRASS_DOMAIN', 'plugin/seed-grass/api/'),
  pages: 'pack-seed-grass',
  hasFollowers: true,
  hasPosts: true,
  detailPath: type =>
    (({ '0': '/pack-seed-grass/detail/index', '1': '/pack-seed-grass/detail-text/index' }) as const)[String(type)],
  authorTitle: '种草 个人页',
  isLooped: true,
  picked: { key: 'shortVideoReleaseRelatedGoodsItem', by: 'id' },
  playMark: '播放',
}

export const shortVideo: FeedProgramme = {
  code: 'short-video',
  service: servicesAt('SHORT_VIDEO_DOMAIN', 'plugin/short-video/api/'),
  pages: 'packShortVideo',
  isCoverAlone: true,
  detailPath: () => '/packShortVideo/detail/index',
  isFeedTold: true,
  picked: { key: 'shortVideoReleaseRelatedGoodsItem', by: 'id' },
  playMark: '▶',
}

/** Posts for members to pass on among their own friends. */
export const material: ContentProgramme = {
  code: 'friends-material',
  service: servicesAt('FRIENDS_MATERIAL_DOMAIN', 'plugin/friends-material/api/'),
  pages: 'plugins/friends-material',
  hasFollowers: true,
  picked: { key: 'friendsMaterialReleaseRelatedGoodsItem', by: 'goods_id' },
  isNamedInHistory: true,
}

/** What the member's history calls one of the programme's pages, once the page is about to show. */
export const historyTitle = ({ code, isNamedInHistory }: ContentProgramme, title: string) =>
  isNamedInHistory ? `${$vFN.Tools.getAuthAppItemName(code)}${title}` : title

type PageName = 'userInfo' | 'release' | 'releaseRelatedGoods'

export const pathOf = ({ pages }: ContentProgramme, page: PageName) => `/${pages}/${page}/index` as const

let opened: { programme: FeedProgramme; card: Partial<contentCard> } | undefined

/** Opens an item, whose page begins with what the card has shown. */
export function openItem(programme: FeedProgramme, card: Partial<contentCard>, more: linkQuery = {}) {
  const path = programme.detailPath(card.type)
  if (!path) return
  opened = { programme, card }
  $vFN.Tools.toLink({ path, query: { id: card.id, ...more } })
}

/** What the member saw of the item when they tapped it. */
export const seenCard = (programme: FeedProgramme, id?: string) =>
  opened?.programme === programme && String(opened.card.id) === id ? opened.card : undefined

/** The same from a feed, which may be told by a query of its own. */
export function openFromFeed(programme: FeedProgramme, card: contentCard, feed?: linkQuery) {
  if (programme.isFeedTold) events.emit('add', card)
  openItem(programme, card, programme.isFeedTold ? feed : undefined)
}

/** The page of the linked goods sells it at once, in an order that names the item. */
export const openLinkedGoods = (productId: number, itemId: number) =>
  $vFN.Tools.toLink({
    path: '/packGoodsDetail/shop/index',
    query: { id: productId, useType: 'shortVideo', shortVideoId: itemId },
  })

/** Height by width of a picture; a square when the record doesn't tell both. */
export function ratioOf({ width, height }: { width?: number | string; height?: number | string }) {
  const ratio = Number(height) / Number(width)
  return ratio > 0 && Number.isFinite(ratio) ? ratio : 1
}
