/*
 * Feeds a cascading choice of regions, where each pick decides which list is asked for next. start
 * empties everything and loads the first list; choose cuts off what lay below the column and loads
 * the following one if the level goes that deep. regions[n] holds the options of column n and
 * chosen[n] the pick from it, so the length of chosen is both the column to fill and the level
 * sent to the service.
 */
import { ref } from 'vue'
import { regionDividend } from '@/components/income/services'
import { useRows } from '@/libs/mixins/record'
import { tellFailure } from '@/libs/mixins/request'
import { showToast } from '@/runtime/notices'

export interface Region {
  name: string
  code: number | string
}

/** From the widest to the narrowest. */
export const parts = [
  { field: 'province', label: '代理省份', placeholder: '请选择省份' },
  { field: 'city', label: '代理市级', placeholder: '请选择市级' },
  { field: 'area', label: '代理区级', placeholder: '请选择区级' },
  { field: 'street', label: '代理街道', placeholder: '请选择代理街道' },
] as const

/** The regions that no agent holds yet, each list under what was chosen in the one before. */
export function useFreeRegions(level: () => { levelId: number | string; depth: number }) {
  const regions = ref<Region[][]>([])
  const chosen = ref<Region[]>([])
  const next = useRows<Region>(() =>
    regionDividend('apply/address/linkage', {
      level: chosen.value.length,
      level_id: level().levelId,
      parent_id: chosen.value.at(-1)?.code ?? 0,
    }),
  )

  async function loadNext() {
    const isAnswered = await next.load()
    if (isAnswered) {
      regions.value[chosen.value.length] = next.value ?? []
      if (!next.value?.length) showToast({ title: '下一级代理已选完,请重新选择' })
    } else if (next.refusal.value) {
      tellFailure(next.refusal.value)
      // Chosen again, it is asked for again.
      chosen.value = chosen.value.slice(0, -1)
    }
    return isAnswered
  }

  return {
    regions,
    chosen,
    async start() {
      chosen.value = []
      regions.value = []
      return loadNext()
    },
    async choose(at: number, code: number | string) {
      const region = regions.value[at]?.find(one => String(one.code) === String(code))
      if (!region) return
      // Has to be set before loadNext, which takes the level, the parent and the column to fill
      // from it.
      chosen.value = [...chosen.value.slice(0, at), region]
      regions.value = regions.value.slice(0, at + 1)
      // With a depth of 2, a pick in column 0 loads column 1, and a pick in column 1 loads nothing
      // more.
      if (level().depth > at + 1) await loadNext()
    },
  }
}
