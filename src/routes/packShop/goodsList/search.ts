import { joined } from '@/libs/utils/labelled'
import type { productGroup } from '@/types/goods'

export interface ChosenGroup {
  groupsId?: number | string
  subGroupsId?: number | string
}

export interface GoodsFilter {
  attributeValueIdLst: number[]
  brandIdLst: number[]
  minPrice: number | null
  maxPrice: number | null
}

export const noFilter = (): GoodsFilter => ({ attributeValueIdLst: [], brandIdLst: [], minPrice: null, maxPrice: null })

/** Ids come as texts from the page's address. */
export const findGroup = <Group extends { id: number }>(groups: readonly Group[] | undefined, id: unknown) =>
  groups?.find(group => String(group.id) === String(id))

/** What the member reads of the group that they look at. */
export function groupText(groups: productGroup[], { groupsId, subGroupsId }: ChosenGroup) {
  const group = findGroup(groups, groupsId)
  const child = findGroup(group?.children, subGroupsId)
  return group ? joined([group?.name, child?.name], '/') : '全部分类'
}
