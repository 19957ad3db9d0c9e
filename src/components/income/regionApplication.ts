import { computed } from 'vue'
import { missingOf, useRecord } from '@/libs/mixins/record'
import { isEmpty } from '@/libs/utils'
import type { regionAgentRecord } from '@/types/regionAgent'
import { regionDividend } from './services'

/** How the member's application for a region stands: 0 in review, 1 approved, 2 rejected, undefined without one. */
export function useRegionApplication() {
  const application = useRecord<{ status: number; can_apply?: boolean } | null>(() => regionDividend('apply/detail'))
  const agent = useRecord<regionAgentRecord | null>(() => ({
    ...regionDividend(''),
    url: '/plugin/region-dividend/api/agent/detail',
  }))

  const hasNone = missingOf(application)
  const hasNoAgent = missingOf(agent)
  const isUnknown = computed(() => hasNone.value || (!isEmpty(application.value) && hasNoAgent.value))

  return {
    application,
    isUnknown,

    /** An application whose agency has ended counts for nothing. */
    status: computed(() => {
      if (isEmpty(application.value)) return undefined
      const own = Number(application.value?.status)
      return own === 1 && isEmpty(agent.value) ? undefined : own
    }),

    /** Answers whether the platform has told. */
    async load() {
      const isLoaded = await application.load()
      if (isLoaded && !isEmpty(application.value)) await agent.load()
      return isLoaded && !isUnknown.value
    },
  }
}
