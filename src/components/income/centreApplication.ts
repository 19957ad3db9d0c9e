import { computed, ref } from 'vue'
import { noRegion, partsOf, type RegionLevel } from '@/components/form/region'
import { $vFN } from '@/libs/facade'
import type { Services } from '@/libs/http/services'
import { useForm } from '@/libs/mixins/form'
import { useRecord } from '@/libs/mixins/record'
import { useSubmit } from '@/libs/mixins/submit'
import type { regionAddress } from '@/libs/tools/region'
import { labelled } from '@/libs/utils/labelled'

/** How the member stands with a centre above the digital stores. */
export interface CentreStanding {
  /** 1 holds it, 2 has yet to sign, 0 in review, -1 rejected; below that, has not applied. */
  status: number | string
  /** Why it was rejected. */
  callback?: string
  /** The web page on which the contract is signed. */
  sign?: { url?: string }
}

export interface CentreLevel {
  id: number | string
  name: string
  /** How deep its region is: 1 province, 2 city, 3 county. */
  weight: number | string
}

interface CentreFields {
  /** The record itself: its place in the list may be another one by the time it is sent. */
  level: CentreLevel | undefined
  region: regionAddress
}

const depths: Record<string, RegionLevel> = { 1: 'province', 2: 'city', 3: 'region' }

/**
 * The application for a centre: where it stands, a level with its region, and the one way to send it. `own` are the
 * further fields of its form, `centre` is what the member becomes.
 */
export function useCentreApplication<Standing extends CentreStanding, Own extends object>(
  service: Services,
  centre: string,
  own: Own,
) {
  const standing = useRecord<Standing>(() => service('status'))
  const status = computed(() => Number(standing.value?.status))
  const { form, blameAll } = useForm<CentreFields & Own>({ level: undefined, region: noRegion(), ...own })
  const { isBusy, submit } = useSubmit()
  const depth = ref<RegionLevel>('region')

  return {
    standing,
    status,
    form,
    depth,
    isBusy,

    state: computed(() => {
      if (status.value === 1) return { state: 'success', title: '审核通过', tip: '您的申请已成功' } as const
      if (status.value === 2) return { state: 'success', title: '审核通过', tip: `签约后即可成为${centre}` } as const
      if (status.value === 0) return { state: 'waiting', title: '申请中', tip: '请耐心等候' } as const
      if (status.value !== -1) return undefined
      return { state: 'failed', title: '申请已被拒绝', tip: labelled('驳回原因：', standing.value?.callback) } as const
    }),

    sign: () => $vFN.Tools.windowOpenUrl(standing.value?.sign?.url ?? ''),

    /** Each level has regions of its own depth. */
    choose(level?: CentreLevel) {
      form.level = level
      form.region = noRegion()
      depth.value = depths[String(level?.weight)] ?? depth.value
    },

    /** Marks what is wrong, and answers the first of it: the level, the region, then the fields in this order. */
    faultOf(fields: readonly (readonly [name: keyof Own & string, isWrong: boolean, message: string])[]) {
      const isRegionOpen = partsOf(depth.value).some(part => !form.region[part])
      return blameAll([
        ['level', !form.level && '请选择代理等级'],
        ['region', isRegionOpen && '请选择代理区域'],
        ...fields.map(([name, isWrong, message]) => [name, isWrong && message] as const),
      ])
    },

    /** `prepare` answers the form's own fields, or nothing if they can't be sent. Answers whether it was taken. */
    apply: (fault: string | undefined, prepare: () => Promise<object | undefined>) =>
      submit({
        lost: async () => ((await standing.load()) ? [0, 1, 2].includes(status.value) : undefined),
        fault,
        async request() {
          const fields = await prepare()
          const { street, streetCode, ...region } = form.region
          return fields && service('apply', { level_id: form.level?.id, ...fields, ...region })
        },
        success: { title: '提交成功', icon: 'success' },
        renew: standing.load,
      }),
  }
}
