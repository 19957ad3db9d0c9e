import type { Way } from '../records'
import { benefits } from './benefits'
import { application } from './customForm'
import { deals } from './deals'
import { home } from './home'
import { mine } from './mine'
import { showcase } from './showcase'
import { suppliedGoods } from './suppliedGoods'
import { tabbar } from './tabbar'
import { theme } from './theme'
import { videos } from './videos'
import { ways } from './ways'

/** What the tenant has laid out in the design tool, by template type and id. Some pages list what the areas add. */
export const designs = (entries: Way[]): Record<string, object | null> =>
  structuredClone({
    '-1/default': application,
    '-1/apply': application,
    '1/default': home(entries),
    '2/default': tabbar,
    '3/default': mine(entries),
    // Goods pages are as the app draws them by itself.
    '6/default': null,
    '6/61': suppliedGoods,
    '7/default': theme,
    '10/benefits': benefits,
    '10/deals': deals,
    '10/showcase': showcase,
    '10/videos': videos,
    '10/ways': ways(entries),
  })
