import type { posterOption, posterTemplate } from '@/types/poster'
import type { Side } from '../../facade'
import { onFirstUse } from '../../firstUse'

export interface PosterTools {
  /** A copy of the template with the values laid into the views of their names. */
  posterConfigParse(poster: { config: posterTemplate; option?: posterOption | null }): Promise<posterTemplate>
}

type PosterCode = typeof import('../posters')

export async function withPosterCode(use: (code: PosterCode) => Promise<posterTemplate>): Promise<posterTemplate> {
  const code = await onFirstUse(() => import('../posters'))
  return code ? use(code) : { _ok: false }
}

export function createPosterTools(fn: Side): PosterTools {
  return {
    posterConfigParse: ({ config, option }) => withPosterCode(code => code.fillTemplate(fn, config, option)),
  }
}
