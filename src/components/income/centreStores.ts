import { isEmpty } from '@/libs/utils'
import { joined } from '@/libs/utils/labelled'
import { sumText } from '@/libs/utils/sumText'

export interface CentreStore {
  store?: { name?: string; mobile?: string; locationAddress?: string; locationName?: string }
  info?: { day_mean?: number | string }
}

/** A store that a centre oversees, as `OverseenList` shows it. One without figures has had no turnover yet. */
export const readStore = ({ store, info }: CentreStore) => ({
  name: store?.name,
  line: `日均流水：${sumText(isEmpty(info) ? 0 : info?.day_mean)}`,
  mobile: store?.mobile,
  end: joined([store?.locationAddress, store?.locationName]),
})
