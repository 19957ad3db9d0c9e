import type { posterContext } from '@/types/poster'
import type { MemberFacade } from '../../facade'
import { withPosterCode } from '../global/poster'

export interface PosterTemplateTools {
  /** The tenant's template for a type of poster, else the built-in one; without views when neither can be had. */
  getPosterTemplate(options: { type: number }): Promise<posterContext>
}

export const createPosterTemplateTools = (_fn: MemberFacade): PosterTemplateTools => ({
  getPosterTemplate: ({ type }) => withPosterCode(code => code.fetchTemplate(type)),
})
