import type { Side } from '../../facade'

/** Whoever shares a page becomes the recommender of those who open it. */
export interface RecommenderTools {
  /** Takes the recommender out of a launch or page query. */
  toRecomMemberCode(query?: Record<string, string>): Promise<void>
  setRecomMemberCode(code: unknown): Promise<void>
  /** Takes the recommender out of a share scene that the server keeps. */
  getSceneCode(scene: string): Promise<void>
  /** Keeps a link on the server. Answers the scene's id, or nothing on failure. */
  generateCode(link: { path?: string; query?: Record<string, unknown> }): Promise<string | undefined>
  getshareWxappQrcode(scene: unknown): Promise<string | undefined>
  getshareWxappQrcodeCopy(scene: unknown): Promise<string | undefined>
  isCheckBeforeAddOrderScene(): Promise<boolean>
  checkBeforeAddOrder(): null
}

export declare function createRecommenderTools(fn: Side): RecommenderTools
