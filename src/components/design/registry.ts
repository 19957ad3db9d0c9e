import { type Component, shallowReactive } from 'vue'
import type { designComponentRecord, templateContext } from '@/types/design'

/**
 * What a box is given beside its record: "page" boxes the page's scroll record, "content" boxes their run-time data,
 * "feed" boxes both.
 */
export type BoxGroup = 'page' | 'content' | 'feed'

interface Box {
  group: BoxGroup
  load(): Promise<{ default: Component }>
}

const box = (group: BoxGroup, load: Box['load']): Box => ({ group, load })

/** The boxes that a template may name. Each is fetched when a template first needs it. */
const boxes: Record<string, Box | undefined> = {
  PageBase: box('page', () => import('./page-base/index.vue')),
  PNavBarBox: box('page', () => import('./p-nav-bar-box/index.vue')),
  PNavBarGoodsBox: box('page', () => import('./p-nav-bar-box/index.vue')),
  PageTabbarBase: box('page', () => import('./page-tabbar-base/index.vue')),
  VHtmlParseBox: box('content', () => import('./v-html-parse-box/index.vue')),
  VGoodsGroup: box('content', () => import('./v-goods-group/index.vue')),
  VSearchBox: box('content', () => import('./v-search-box/index.vue')),
  VTitleBox: box('content', () => import('./v-title-box/index.vue')),
  VSwiper: box('content', () => import('./v-swiper/index.vue')),
  VImageNav: box('content', () => import('./v-image-nav/index.vue')),
  VImageLinkBox: box('content', () => import('./v-image-link-box/index.vue')),
  VCubeBox: box('content', () => import('./v-cube-box/index.vue')),
  VImageNavBox: box('content', () => import('./v-image-nav-box/index.vue')),
  VRollingNews: box('content', () => import('./v-rolling-news/index.vue')),
  VTabsBox: box('feed', () => import('./v-tabs-box/index.vue')),
}

const drawn = shallowReactive(new Map<string, Component>())

/** A template is outside data: only our own names count. */
const find = (name: string) => (Object.hasOwn(boxes, name) ? boxes[name] : undefined)

export const groupOf = (name: string) => find(name)?.group
export const drawnBox = (name: string) => drawn.get(name)

async function fetchBox(name: string) {
  const found = find(name)
  if (!found || drawn.has(name)) return
  try {
    drawn.set(name, (await found.load()).default)
  } catch (error) {
    console.error(`design box ${name}`, error)
  }
}

/** Fetches the code of all boxes in the template, so that the page can be drawn in one go. */
export async function fetchBoxes(template: templateContext | null | undefined) {
  const records = Object.values(template ?? {}).flatMap(area => (Array.isArray(area) ? area : []))
  await fetchBoxesOf(records)
}

export async function fetchBoxesOf(records: designComponentRecord[]) {
  await Promise.all([...new Set(records.map(record => record?.name))].map(fetchBox))
}
