import type { linkRecord } from '@/types/link'
import { events } from '../../events'
import type { MerchantFacade } from '../../facade'
import { onFirstUse } from '../../firstUse'
import { storage } from '../../storage'
import { linkTarget, openPage } from '../openLink'

export interface richTextItem {
  type: 'text' | 'image' | 'video'
  id: string
  data: {
    value?: string
    path?: string
    cover?: string
    size?: number
    width?: number
    height?: number
    duration?: number
    /** Of a picture: "png" and the like. */
    type?: string
  }
}

export interface savedRichText {
  /** The saved items as JSON text. */
  string: string
  array: richTextItem[]
  /** Items whose picture or video could not be uploaded: they still name a file of this device. */
  failed: number
}

export interface StoreSystemTools {
  toLink(link: linkRecord): void
  goHome(): void
  /** Hands an item list to the editor page. */
  linkRichText(text: string): void
  saveRichText(items: richTextItem[]): Promise<savedRichText>
  /** Every merchant page loads anew. */
  handlerRefreshPage(): void
}

export function createStoreSystemTools(fn: MerchantFacade): StoreSystemTools {
  return {
    toLink(link) {
      const { path, query } = linkTarget(link)
      openPage(link.type, path, query)
    },

    goHome: () => fn.Tools.toLink({ path: '/store-app/home/index', type: 'reLaunch' }),

    linkRichText(text) {
      storage.set('store-created-form-rich-text', text)
      fn.Tools.toLink({ path: '/store-sub/created-form-rich-text/index' })
    },

    async saveRichText(items) {
      const code = await onFirstUse(() => import('./richText'))
      if (code) return code.saveRichText(fn, items)
      return { string: JSON.stringify(items), array: items, failed: items.length }
    },

    handlerRefreshPage: () => events.emit('onRefreshPage'),
  }
}
