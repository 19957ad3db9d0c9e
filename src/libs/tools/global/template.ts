import type { designTemplateType, templateContext } from '@/types/design'
import { appValues } from '../../appValues'
import { $vFN, type Side } from '../../facade'
import { readJson } from '../../json'
import { $store } from '../../store'
import { isEmpty, optionalChain } from '../../utils'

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

export function createTemplateTools(fn: Side): TemplateTools {
  async function getDesignTemplateData<T>(request: templateRequest<T>): Promise<templateAnswer<T> | false> {
    // The id may come from a link: it names a file and must not lead out of its folder.
    const file = encodeURIComponent(request.id || 'default')
    const folder = [fn.Tools.getSid(), request.appCode, request.type].filter(part => !isEmpty(part)).join('/')
    const answer = await $vFN.Http.static<{ templateContext?: string }>({
      domain: appValues.$DESIGN_RESOURCE_DOMAIN,
      url: `${folder}/${file}.json?timestamp=${Date.now()}`,
    })
    const template = answer._ok && readJson(answer.templateContext)
    if (template) return { ...answer, templateContext: template as T }

    if (request.id) {
      delete request.id
      return getDesignTemplate(request)
    }
    const builtIn = isEmpty(request.default) ? null : (request.default as T)
    return {
      _ok: builtIn !== null,
      _failType: 'StaticError',
      _failMessage: '静态资源请求错误',
      templateContext: builtIn,
    }
  }

  async function getDesignTemplate<T>(request: templateRequest<T>): Promise<templateAnswer<T> | false> {
    const answer = await getDesignTemplateData(request)
    const isOn = (rule: string) => Number(optionalChain(answer, `templateContext.page.0.config.${rule}`)) === 1

    if (isOn('isForceLogin') && isEmpty($store.get_userInfo)) {
      $vFN.Tools.jumpLogin()
      return false
    }
    if (isOn('isForceBindMobile') && isEmpty(fn.Tools.getUserInfo('mobile'))) {
      fn.Tools.gotoBindMobile({ isBindMobile: 1, isOpenInvite: 0 })
      return false
    }
    return answer
  }

  return { getDesignTemplate, getDesignTemplateData }
}
