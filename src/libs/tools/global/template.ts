import type { designTemplateType, templateContext } from '@/types/design'
import type { Side } from '../../facade'

export interface templateRequest<T = templateContext> {
  type: designTemplateType
  id?: string | number
  /** A programme keeps its templates in a folder of its own. */
  appCode?: string
  /** The caller's built-in template, used when no file can be had. */
  default?: T
}

export interface templateAnswer<T = templateContext> {
  _ok: boolean
  templateContext: T | null
  [field: string]: unknown
}

export interface TemplateTools {
  /** Answers false when the template's own rule sent the member elsewhere. */
  getDesignTemplate<T = templateContext>(request: templateRequest<T>): Promise<templateAnswer<T> | false>
  getDesignTemplateData<T = templateContext>(request: templateRequest<T>): Promise<templateAnswer<T> | false>
}

export declare function createTemplateTools(fn: Side): TemplateTools
