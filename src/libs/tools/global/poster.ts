import type { posterContext, posterOption } from '@/types/poster'
import type { Side } from '../../facade'

export interface PosterTools {
  /** A copy of the template with the values laid into the views of their names. */
  posterConfigParse(poster: { config: posterContext; option?: posterOption | null }): Promise<posterContext>
}

export declare function createPosterTools(fn: Side): PosterTools
