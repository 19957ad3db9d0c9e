import { computed } from 'vue'
import { readJson } from '@/libs/json'
import { useRecord } from '@/libs/mixins/record'
import { centerLineToHump } from '@/libs/utils'
import type { activityIntro } from '@/types/campaign'

/** What the platform tells merchants about a programme: null when it tells nothing, undefined until that is known. */
export function useIntro(name: string) {
  const settings = useRecord<{ extendInfo?: string }>(() => ({
    url: 'mall-portal-api/api/member/activity/setting/getActivitySetting',
    // Customers ask for it too.
    statusMode: 'store',
    isErrorAlert: false,
  }))
  const intro = computed(() => {
    if (settings.value === undefined) return undefined
    return readJson<Record<string, activityIntro>>(settings.value?.extendInfo)?.[centerLineToHump(name)] ?? null
  })
  return { intro, loadIntro: settings.load }
}
