import type { Page } from '@/runtime/page'
import { topPage } from '@/runtime/stack'
import type { designTemplateType, templateContext } from '@/types/design'
import { appValues } from '../../appValues'
import { $vFN, type Side } from '../../facade'
import { readJson } from '../../json'
import { $store } from '../../store'
import { isEmpty, optionalChain } from '../../utils'
import { isOn } from '../../utils/values'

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
  /** None came, though there may be one. */
  isLost?: boolean
  [field: string]: unknown
}

/** False when the template's own rule keeps the member from it. */
type Answer<T> = Promise<templateAnswer<T> | false>

export interface TemplateTools {
  /** `page` is the one that asks, the one on top when absent: nobody is sent away from one that they opened since. */
  getDesignTemplate<T = templateContext>(request: templateRequest<T>, page?: Page): Answer<T>
  getDesignTemplateData<T = templateContext>(request: templateRequest<T>): Answer<T>
}

export function createTemplateTools(fn: Side): TemplateTools {
  async function getDesignTemplateData<T>(request: templateRequest<T>, page = topPage()): Answer<T> {
    // The id may come from a link: it names a file and must not lead out of its folder.
    const file = encodeURIComponent(request.id || 'default')
    const folder = [fn.Tools.getSid(), request.appCode, request.type].filter(part => !isEmpty(part)).join('/')
    const answer = await $vFN.Http.static<{ templateContext?: string }>({
      domain: appValues.$DESIGN_RESOURCE_DOMAIN,
      url: `${folder}/${file}.json?timestamp=${Date.now()}`,
    })
    if (answer._ok) {
      const template = readJson<T>(answer.templateContext) ?? null
      // "null" can be read too: the tenant has designed nothing yet.
      if (template || String(answer.templateContext) === 'null') return { ...answer, templateContext: template }
    }

    // Storages answer 403 or 404 for a file that isn't there.
    const isLost = !answer._ok && !/^4/.test(String(answer._status))
    if (request.id) {
      delete request.id
      const inPlace = await getDesignTemplate(request, page)
      return inPlace && isLost && !inPlace.templateContext ? { ...inPlace, _ok: false, isLost } : inPlace
    }
    const builtIn = isEmpty<unknown>(request.default) ? null : (request.default as T)
    return {
      _ok: builtIn !== null,
      isLost,
      _failType: 'StaticError',
      _failMessage: '静态资源请求错误',
      templateContext: builtIn,
    }
  }

  async function getDesignTemplate<T>(request: templateRequest<T>, page = topPage()): Answer<T> {
    const answer = await getDesignTemplateData(request, page)
    const asksFor = (rule: string) => isOn(optionalChain(answer, `templateContext.page.0.config.${rule}`))

    if (asksFor('isForceLogin') && !$store.get_userInfo) {
      if (topPage() === page) $vFN.Tools.jumpLogin()
      return false
    }
    const isUnknown = $store.get_userInfo && isEmpty($store.get_userInfo)
    if (asksFor('isForceBindMobile') && !isUnknown && isEmpty(fn.Tools.getUserInfo('mobile'))) {
      if (topPage() === page)
        fn.Tools.gotoBindMobile({ isBindMobile: 1, isOpenInvite: 0, from: fn.Tools.getUrlString() })
      return false
    }
    return answer
  }

  return { getDesignTemplate, getDesignTemplateData }
}
