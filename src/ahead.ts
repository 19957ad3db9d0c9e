// Runs in the page's head. On a slow network the scripts take a while, so what each start asks for leaves before them.
import { envConfig } from './libs/envConfig'
import { readJson } from './libs/json'
import { storage } from './libs/storage'
import { storedToken } from './libs/token'
import { sendAhead } from './runtime/ahead'
import { designTemplateType } from './types/design'
import type { platformConfig } from './types/platform'

const { platformId = '', domain_url } = envConfig.env.app.config ?? {}
const { channelType } = envConfig
const isHome = /^(#\/(pages\/(index|home)\/index)?)?$/.test(location.hash)

async function askAhead() {
  const recommender = storage.get('recomMemberCode')
  const answer = await sendAhead(`${domain_url}/APP_MAIN_DOMAIN/mall-portal-api/api/login/getPlatform`, {
    method: 'POST',
    headers: {
      'Content-Type': 'application/json',
      opSiteId: platformId,
      channelType,
      ...(recommender ? { memberCode: String(recommender) } : {}),
    },
    body: JSON.stringify({ platformId, channelType, authToken: storedToken()?.token }),
  })
  const ossDomain = readJson<{ data?: platformConfig }>(await answer.text())?.data?.ossDomain
  if (!ossDomain) return

  const { tabbar, theme, home } = designTemplateType
  const designs = isHome ? [tabbar, theme, home] : [tabbar, theme]
  const addressOf = (type: number) => `${ossDomain}/resource/${platformId}/${type}/default.json?timestamp=${Date.now()}`
  await Promise.all(designs.map(type => sendAhead(addressOf(type), { method: 'GET' })))
}

// Whatever goes wrong here, the start itself asks again.
askAhead().catch(() => {})
