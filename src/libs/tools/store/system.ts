import type { linkRecord } from '@/types/link'
import type { MerchantFacade } from '../../facade'

export interface richTextItem {
  type: 'text' | 'image' | 'video'
  id: string
  data: { value?: string; path?: string; cover?: string }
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

export declare function createStoreSystemTools(fn: MerchantFacade): StoreSystemTools
