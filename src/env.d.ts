declare module 'virtual:pages' {
  import type { Component } from 'vue'
  import type { PageRecord } from '@/runtime/route'

  /** The pages that are built, by route. */
  export const records: Record<string, PageRecord>
  export function loadPage(route: string): Promise<Component>
}
