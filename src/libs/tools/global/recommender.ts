import { $vFN, type Side } from '../../facade'
import { readJson } from '../../json'
import { storage } from '../../storage'
import { $store } from '../../store'
import { isMemberCode } from '../../token'
import { isEmpty, urlEncode, urlQuery } from '../../utils'
import { isOn } from '../../utils/values'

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

/** Links are written by anybody: one that can't be decoded holds nothing. */
export function decoded(text: string | undefined) {
  try {
    return decodeURIComponent(text ?? '')
  } catch {
    return ''
  }
}

async function setRecomMemberCode(code: unknown) {
  if (!isMemberCode(code)) return
  storage.set('recomMemberCode', code)
  storage.set('recomInApp', true)
  console.log('设置推荐人', code)
}

/** Scenes that are being asked for: the start and its first page want the same one. */
const asked = new Map<string, Promise<string>>()

/** Answers the path and query that were shared under the scene's id, or an empty text. */
export function sceneLink(scene: string): Promise<string> {
  const link = asked.get(scene) ?? askForLink(scene).finally(() => asked.delete(scene))
  asked.set(scene, link)
  return link
}

async function askForLink(id: string) {
  const answer = await $vFN.Http.post<{ qrcodeScene?: string } | null>({
    url: 'mall-portal-api/api/login/getQrCode',
    data: { id },
    isToken: false,
  })
  return String((answer._ok && answer.data?.qrcodeScene) || '')
}

/** Scenes whose recommender is being taken, because one may lead back to itself. */
const lookedUp = new Set<string>()

/** Answers the look-up of the scene that the query names. */
function takeCodes(query: Record<string, string>): Promise<void> | undefined {
  const codes = [
    query.mid,
    readJson<{ mid?: unknown }>(decoded(query.custom_params))?.mid,
    urlQuery(decoded(query.q)).mid,
  ]
  for (const code of codes) if (!isEmpty(code)) setRecomMemberCode(code)
  return query.scene && !isEmpty(query.scene) ? getSceneCode(query.scene) : undefined
}

async function toRecomMemberCode(query: Record<string, string> = {}) {
  // Not awaited: the page goes on while the server looks the scene up.
  takeCodes(query)
}

async function getSceneCode(scene: string) {
  if (lookedUp.has(scene)) return

  lookedUp.add(scene)
  const link = await sceneLink(scene)
  const query = link.includes('?') ? urlQuery(link) : {}
  if (query.mid) {
    await takeCodes(query)
    reportLate()
  }
  lookedUp.delete(scene)
}

/** The record of the first page names the recommender. One whom a poster tells later is reported at once. */
function reportLate() {
  if (!$store.get_historyPageLog.length || !$vFN.Tools.getMyMemberCode()) return
  storage.remove('recomInApp')
  $vFN.Http.post({ url: 'mall-portal-api/api/member/info/establish' })
}

async function wxappCode(scene: unknown, page: string) {
  const answer = await $vFN.Http.post<string>({
    url: 'mall-portal-api/api/member/info/getUnlimited',
    data: { width: 500, scene, page, auto_color: false, is_hyaline: true, line_color: { r: 0, g: 255, b: 0 } },
    isErrorAlert: false,
  })
  return answer._ok ? answer.data : undefined
}

export function createRecommenderTools(fn: Side): RecommenderTools {
  return {
    toRecomMemberCode,
    setRecomMemberCode,
    getSceneCode,

    async generateCode(link) {
      if (isEmpty(link.query)) link.query = {}
      const query = link.query as Record<string, unknown>
      const own = isEmpty(query.mid) && fn.Tools.getMyMemberCode()
      if (own) query.mid = own

      const path = link.path ?? ''
      const pairs = urlEncode(query)
      const answer = await $vFN.Http.post<{ id?: string } | null>({
        url: 'mall-portal-api/api/member/info/generateCode',
        data: { qrcodeScene: pairs ? path + (path.includes('?', 2) ? '&' : '?') + pairs : path },
      })
      return answer._ok ? answer.data?.id : undefined
    },

    getshareWxappQrcode: scene => wxappCode(scene, 'pages/index/index'),
    getshareWxappQrcodeCopy: scene => wxappCode(scene, 'packStore/merchantManage/index'),

    async isCheckBeforeAddOrderScene() {
      const answer = await $vFN.Http.post<{ isWxShopOrder?: unknown } | null>({
        url: 'mall-portal-api/api/login/maShopScene',
        // A browser enters the app without a launch scene.
        data: { scene: '' },
        isToken: false,
      })
      return answer._ok && isOn(answer.data?.isWxShopOrder)
    },

    checkBeforeAddOrder: () => null,
  }
}
