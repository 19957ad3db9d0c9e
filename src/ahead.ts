// Runs in the page's head. On a slow network the scripts take a while, so what each start asks for leaves before them.

import { mallGoods } from './components/goods/mallGoods'
import type { KnownGoods } from './components/goods/openGoods'
import { scaledAddress } from './components/tools/t-image-box/scaled'
import { envConfig } from './libs/envConfig'
import { readJson } from './libs/json'
import { authorization, recommenderHeader, storedToken } from './libs/token'
import { sendAhead } from './runtime/ahead'
import { toHeaders } from './runtime/headers'
import { parseRoute } from './runtime/route'
import { designTemplateType } from './types/design'
import type { platformConfig } from './types/platform'

const { platformId = '', domain_url } = envConfig.env.app.config ?? {}
const { channelType } = envConfig
const { route, query } = parseRoute(location.hash.slice(2))

const token = storedToken()

/** Calls a service as the app does; answers its data. */
async function ask<T>(url: string, data: object, isToken = false) {
  const answer = await sendAhead(`${domain_url}/APP_MAIN_DOMAIN/${url}`, {
    method: 'POST',
    headers: toHeaders({
      'Content-Type': 'application/json',
      opSiteId: platformId,
      channelType,
      ...recommenderHeader(),
      ...(isToken && token ? { Authorization: authorization(token) } : {}),
    }),
    body: JSON.stringify({ ...data, platformId, channelType, authToken: token?.token }),
  })
  return readJson<{ data?: T }>(await answer.text())?.data
}

/** The start would ask for one after the other. */
function askForMember() {
  for (const url of ['verifyToken', 'getMemberItem'])
    ask(`mall-portal-api/api/member/info/${url}`, {}, true).catch(() => {})
}

async function askForStart() {
  const platform = await ask<platformConfig>('mall-portal-api/api/login/getPlatform', {})
  if (!platform) return
  if (token) askForMember()
  if (!platform.ossDomain) return

  const { tabbar, theme, home } = designTemplateType
  const designs = /^(pages\/(index|home)\/index)?$/.test(route) ? [tabbar, theme, home] : [tabbar, theme]
  const addressOf = (type: number) =>
    `${platform.ossDomain}/resource/${platformId}/${type}/default.json?timestamp=${Date.now()}`
  await Promise.all(designs.map(type => sendAhead(addressOf(type), { method: 'GET' })))
}

/** Who follows a link to a goods sees it on the cover already, where its page will have it. */
async function showGoods(id: string) {
  const goods = await ask<KnownGoods>(mallGoods.url, { [mallGoods.key]: id })
  const cover = document.getElementById('cover')
  if (!goods?.albumUrl || !cover) return

  window.openedGoods = { path: `/${route}`, id, goods }
  const picture = Object.assign(new Image(), { src: scaledAddress(goods.albumUrl), alt: '' })
  const name = Object.assign(document.createElement('b'), { textContent: goods.productName })
  cover.prepend(picture, name)
}

// Whatever goes wrong here, the start itself asks again.
askForStart().catch(() => {})
if (route === 'packGoodsDetail/shop/index' && query.id) showGoods(query.id).catch(() => {})
