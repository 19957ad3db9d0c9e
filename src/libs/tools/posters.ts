import { fileOf } from '@/runtime/localFile'
import type { posterOption, posterTemplate, posterView } from '@/types/poster'
import { appValues } from '../appValues'
import { $vFN, type Side } from '../facade'
import { readJson } from '../json'
import { cloneLoop, isBase64, isEmpty } from '../utils'
import { textOf } from '../utils/values'

/** Folders of the built-in templates, by poster type. */
const builtIn: Record<number, string> = {
  1: 'goods',
  2: 'recom',
  4: 'groupBuying',
  5: 'lucklyBuying',
  6: 'wStoreBlindBoxLaunch',
  7: 'wStoreBlindBoxActivity',
  8: 'wStoreBlindBoxShare',
  9: 'wStoreInvitePrizeLaunch',
  10: 'wStoreInvitePrizeActivity',
  11: 'wStoreInvitePrizeShare',
  12: 'wStoreRechargeLaunch',
  13: 'wStoreRechargeShare',
  14: 'wStoreCollectionCode',
  15: 'wStoreConsumerShareholderLaunch',
  16: 'wStoreConsumerShareholderShare',
  17: 'wStoreSecondaryCardLaunch',
  18: 'wStoreSecondaryCardActivity',
  19: 'wStoreSecondaryCardShare',
  20: 'freeGiving',
  21: 'wStoreConsumeRedPacketLaunch',
  22: 'wStoreConsumeRedPacketActivity',
  23: 'wStoreConsumeRedPacketShare',
  24: 'wStoreSecondaryCardActivityTransfer',
  25: 'wStoreSecondaryCardShareTransfer',
}

/** The tenant's own template, else the built-in one. A failed fetch answers the client's failure record. */
export async function fetchTemplate(type: number): Promise<posterTemplate> {
  const answer = await $vFN.Http.post<{ posterContext?: string } | null>({
    url: 'mall-portal-api/api/poster/getItem',
    data: { posterType: type },
  })
  const own = answer._ok && readJson<posterTemplate>(answer.data?.posterContext)
  if (own) return own

  console.log('海报未配置模板，使用默认模板')
  const path = builtIn[type] ? `poster/template-${builtIn[type]}-1/config.json` : ''
  return $vFN.Http.static<posterTemplate>({
    domain: appValues.$STATIC_RESOURCE_DOMAIN,
    url: `${path}?timestamp=${Date.now()}`,
  })
}

const standIns = { face: 'face', qrcode: 'qrcode', background: 'seat', default: 'seat' }

/** A copy of the template with the values laid into the views of their names. */
export async function fillTemplate(fn: Side, template: posterTemplate, option?: posterOption | null) {
  const filled = cloneLoop(template)
  if (!Array.isArray(filled?.view)) return filled

  async function fill(view: posterView) {
    if (!view?.config) return
    const given = option?.[view.name]
    const value = isEmpty(given) ? undefined : given || undefined
    if (view.config.applyType === 'image') view.config.img = await loadPicture(fn, view, value)
    else if (value !== undefined) view.config.text = textOf(typeof value === 'function' ? value(view) : value)
  }
  await Promise.all(filled.view.map(fill))
  return filled
}

async function loadPicture(fn: Side, { config }: posterView, value: unknown) {
  const source = textOf(value ?? config.img)
  const isWhole = source === '' || /^blob:|http/.test(source) || isBase64(source)
  const standIn = standIns[config.imageType ?? 'default'] ?? standIns.default
  const load = async (address: string) =>
    (await isGone(address)) ? undefined : inTime(fn.Tools.fileDownloadImage(address))
  return (
    (await load(isWhole ? source : `https:${source}`)) ||
    (await load(`${appValues.$STATIC_RESOURCE_DOMAIN}images/image-default-${standIn}.png`)) ||
    ''
  )
}

/** Pictures that the member chose on this device don't outlive the run in which they did. */
const isGone = async (address: string) =>
  address.startsWith('blob:') &&
  fileOf(address).then(
    () => false,
    () => true,
  )

/** A picture that hangs keeps no poster waiting. */
const inTime = <T>(work: Promise<T>): Promise<T | undefined> =>
  Promise.race([work, new Promise<undefined>(resolve => setTimeout(resolve, 5000))])
