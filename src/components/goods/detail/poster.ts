import { $vFN } from '@/libs/facade'
import { isEmpty } from '@/libs/utils'
import type { Entry } from '@/libs/utils/values'
import type { posterOption, posterView } from '@/types/poster'
import type { PosterSource } from '../saleProgramme'

export const mallPoster: PosterSource = { url: 'mall-portal-api/api/member/info/getPoster', type: 1 }

interface PosterFacts {
  albumUrl?: string
  productName?: string
  salePrice?: Entry
  activityPrice?: Entry
  costPrice?: Entry
  platformLogo?: string
  platformName?: string
  storeLogo?: string
  storeName?: string
  memberIcon?: string
  nickName?: string
}

/** The facts as they are, those of a store within `data`, or those of an activity beside its own price and end. */
export type PosterAnswer = PosterFacts & {
  data?: PosterFacts
  poster?: PosterFacts
  active?: { lowest_price?: Entry; die_time?: Entry }
}

/** A price between the words that the template has for it. */
export const around = (value: Entry) => {
  return ({ config }: posterView) =>
    isEmpty(value) ? '' : `${config.beforeText ?? ''}${value}${config.afterText ?? ''}`
}

/** What stands in each view of a goods poster. A template has those of its own kind. */
export function posterValues(answer: PosterAnswer, goodsQrCode: string): posterOption {
  const facts = answer.poster ?? answer.data ?? answer
  const { active } = answer
  const before = active
    ? facts.salePrice
    : $vFN.Tools.getOriginalPrice(facts.activityPrice, facts.salePrice, facts.costPrice)
  return {
    goodsImage: facts.albumUrl,
    goodsName: facts.productName,
    goodsPricePresent: around(facts.salePrice),
    goodsPriceOriginal: around(before),
    groupBuyingPrice: around(active?.lowest_price),
    lucklyBuyingPrice: around(active?.lowest_price),
    groupBuyingTime: around(active?.die_time),
    lucklyBuyingTime: around(active?.die_time),
    storeLogo: facts.storeLogo ?? facts.platformLogo,
    storeName: facts.storeName ?? facts.platformName,
    userFace: facts.memberIcon,
    userNickName: facts.nickName || '您的好友',
    goodsQrCode,
  }
}
