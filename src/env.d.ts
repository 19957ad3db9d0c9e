declare module 'virtual:pages' {
  import type { Component } from 'vue'
  import type { PageRecord } from '@/runtime/route'

  /** The pages by route. */
  export const records: Record<string, PageRecord>
  export function loadPage(route: string): Promise<Component>
}
