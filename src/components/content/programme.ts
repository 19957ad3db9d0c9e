import { events } from '@/libs/events'
import { $vFN } from '@/libs/facade'
import type { requestOptions } from '@/libs/http/types'
import type { contentCard } from '@/types/content'
import type { linkQuery, linkRecord } from '@/types/link'

type Pages = 'pack-seed-grass' | 'packShortVideo'

/** A programme in which members publish. All share one feed, one player, one author page and one publishing page. */
export interface ContentProgramme {
  /** Its services lie under "plugin/<code>/api/". */
  code: string
  domain: requestOptions['domain']
  /** Folder of its pages. */
  pages: Pages
  /** Members also publish posts with pictures, and follow authors. */
  hasPosts: boolean
  /** What a clip shows while it rests. */
  playMark: string
}

export const seedGrass: ContentProgramme = {
  code: 'seed-grass',
  domain: 'SEED_GRASS_DOMAIN',
  pages: 'pack-seed-grass',
  hasPosts: true,
  playMark: '播放',
}

export const shortVideo: ContentProgramme = {
  code: 'short-video',
  domain: 'SHORT_VIDEO_DOMAIN',
  pages: 'packShortVideo',
  hasPosts: false,
  playMark: '▶',
}

/** A call to one of the programme's services, such as "video/index". */
export const callOf = (
  { code, domain }: ContentProgramme,
  service: string,
  options: Partial<requestOptions> = {},
): requestOptions => ({ url: `plugin/${code}/api/${service}`, domain, ...options })

type PageName = 'userInfo' | 'release' | 'releaseVideo' | 'releaseRelatedGoods'

export const pathOf = ({ pages }: ContentProgramme, page: PageName) => `/${pages}/${page}/index` as const

/** Where an item is shown, by its type; nothing for a type that the app doesn't know. */
export function detailPath({ hasPosts }: ContentProgramme, type?: number | string): linkRecord['path'] {
  if (!hasPosts) return '/packShortVideo/detail/index'
  if (String(type) === '0') return '/pack-seed-grass/detail/index'
  return String(type) === '1' ? '/pack-seed-grass/detail-text/index' : undefined
}

let opened: { programme: ContentProgramme; card: Partial<contentCard> } | undefined

/** Opens an item, whose page begins with what the card has shown. */
export function openItem(programme: ContentProgramme, card: Partial<contentCard>, more: linkQuery = {}) {
  const path = detailPath(programme, card.type)
  if (!path) return
  opened = { programme, card }
  $vFN.Tools.toLink({ path, query: { id: card.id, ...more } })
}

/** What the member saw of the item when they tapped it. */
export const seenCard = (programme: ContentProgramme, id?: string) =>
  opened?.programme === programme && String(opened.card.id) === id ? opened.card : undefined

/** The same from a feed, which tells the app of a short video. */
export function openFromFeed(programme: ContentProgramme, card: contentCard, more?: linkQuery) {
  if (!programme.hasPosts) events.emit('add', card)
  openItem(programme, card, more)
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
