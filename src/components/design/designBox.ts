import { computed } from 'vue'
import { $vFN } from '@/libs/facade'
import type { pageScrollData } from '@/libs/mixins/pageScroll'
import { createDesignTools, type DesignStyleGroup } from '@/libs/tools/global/design'
import { optionalChain } from '@/libs/utils'
import { listOf } from '@/libs/utils/values'
import type { designComponentRecord } from '@/types/design'

type Content = Record<string, unknown>

/** The design data of a box that is laid out in cells. */
export interface desData<Show extends object = Content> {
  /** The chosen layout: "content_default", "content_more" ... */
  layoutValue?: string
  layoutData?: {
    styleContent?: Record<string, DesignStyleGroup | undefined>
    styleWrap?: Record<string, DesignStyleGroup | undefined>
  }
  showContent?: { [Key in keyof Show]?: { value?: Show[Key] } }
  /** Names the place of use of a box that serves several. */
  useIn?: string
}

/** What every design box is given. `desData` is the record's `config`, `joinData` its `join`. */
export interface DesignBoxProps<Data = desData, Fake = unknown> {
  desData?: Data | null
  /** What the hosting page hands to all its boxes. */
  fakeData?: Fake | null
  joinData?: Content | null
  itemData?: designComponentRecord | null
  pageScrollData?: pageScrollData | null
  /** The record around this one. */
  fatherItemData?: designComponentRecord | null
}

const tools = createDesignTools()

/** The interval of a carousel, which designs give in seconds. */
export const toInterval = (seconds: unknown) => (Number(seconds) > 0 ? Number(seconds) : 5) * 1000

/** Opens a link as designs keep it: a link record as JSON text. Nobody has to log in for one that leads nowhere. */
export function jump(linkPath?: string) {
  const link = $vFN.Tools.parseLink(linkPath)
  // A mini-program opens without a page of its own too.
  if (link.url || link.path || link.type === 'navigateToMiniProgram') $vFN.Tools.toLink(link)
}

/** Tells screen readers where a picture leads that has no text. */
export const linkName = (linkPath?: string) => $vFN.Tools.parseLink(linkPath).name || '链接'

/** The look-ups through which a box reads its record. What is missing reads as nothing, never as a failure. */
export function useDesignBox<Show extends object = Content>(props: { desData?: desData<Show> | null }) {
  const styleOf = (group: 'styleContent' | 'styleWrap', key: string) =>
    tools.getDesignDomItemStyle(props.desData?.layoutData?.[group]?.[key] ?? {})

  return {
    layoutType: computed(() => props.desData?.layoutValue),
    /** The style of one part, for example "title". */
    getStyleContent: (key: string) => styleOf('styleContent', key),
    /**
     * For an amount whose size and colour are those of one part and the size of its sign that of another. Sizes that the
     * design leaves out are `t-number-text`'s own.
     */
    getMoneyLook(key: string, signKey: string, decimalsLess = 5) {
      const { fontSize, color } = props.desData?.layoutData?.styleContent?.[key] ?? {}
      const size = Number(fontSize?.value) || undefined
      const iconSize = Number(props.desData?.layoutData?.styleContent?.[signKey]?.fontSize?.value) || undefined
      return { size, iconSize, oddSize: size && size - decimalsLess, color: color?.value as string | undefined }
    },
    getStyleWrap: (key: 'wrap' | 'box') => styleOf('styleWrap', key),
    getShowContent<Key extends keyof Show & string>(key: Key) {
      const value = optionalChain<Show[Key]>(props.desData, `showContent.${key}.value`)
      return Array.isArray(value) ? (listOf(value) as Show[Key]) : value
    },
  }
}
