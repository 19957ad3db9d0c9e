import { $vFN } from '@/libs/facade'
import { listOf } from '@/libs/utils/values'
import type { regionNode } from '@/types/region'

/** For who lives in a street that the tree doesn't know. */
export const otherStreet: regionNode = { id: -1, areaName: '其他街道' }

/** The tree stays as it is while the app runs. */
const known = new Map<string, regionNode[]>()

/** The regions of the one with this code, "0" for the provinces. Nothing when they can't be had. */
export async function nodesUnder(code: string): Promise<regionNode[] | undefined> {
  const kept = known.get(code)
  if (kept) return kept

  const answer = await $vFN.Http.post<regionNode[] | null>({
    url: 'mall-portal-api/api/member/address/getAddressLst',
    data: { parentId: code },
  })
  if (!answer._ok) return undefined
  if (answer.data?.length) known.set(code, answer.data)
  return listOf(answer.data)
}
