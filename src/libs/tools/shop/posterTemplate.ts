import type { posterTemplate } from '@/types/poster'
import type { MemberFacade } from '../../facade'
import { withPosterCode } from '../global/poster'

export interface PosterTemplateTools {
  /** The tenant's template for a type of poster, else the built-in one. */
  getPosterTemplate(options: { type: number }): Promise<posterTemplate>
}

export const createPosterTemplateTools = (_fn: MemberFacade): PosterTemplateTools => ({
  getPosterTemplate: ({ type }) => withPosterCode(code => code.fetchTemplate(type)),
})
