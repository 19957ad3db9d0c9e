import type { posterContext, posterOption } from '@/types/poster'
import type { Side } from '../../facade'
import { onFirstUse } from '../../firstUse'

export interface PosterTools {
  /** A copy of the template with the values laid into the views of their names. */
  posterConfigParse(poster: { config: posterContext; option?: posterOption | null }): Promise<posterContext>
}

type PosterCode = typeof import('../posters')

/** Without its code a poster has no views, like one whose template can't be had. */
export async function withPosterCode(use: (code: PosterCode) => Promise<posterContext>): Promise<posterContext> {
  const code = await onFirstUse(() => import('../posters'))
  return code ? use(code) : ({ _ok: false } as unknown as posterContext)
}

export function createPosterTools(fn: Side): PosterTools {
  return {
    posterConfigParse: ({ config, option }) => withPosterCode(code => code.fillTemplate(fn, config, option)),
  }
}
