import type { Ref } from 'vue'
import { events } from '@/libs/events'
import { $vFN } from '@/libs/facade'
import { useSubmit } from '@/libs/mixins/submit'
import type { linkRecord } from '@/types/link'
import { herbService } from './services'

interface HerbMove {
  /** The popup in which it is entered. It closes with the success. */
  shown: Ref<boolean>
  /** "提现", as its records call it. */
  name: string
  records: linkRecord['path']
}

/** A move of herbs or coupons. Whatever shows what the member holds reads it anew afterwards. */
export function useHerbMove({ shown, name, records }: HerbMove) {
  const { isBusy, submit } = useSubmit()

  return {
    isBusy,
    openRecords: () => $vFN.Tools.toLink({ path: records }),
    send: (path: string, data: object, success: string) =>
      submit({
        request: herbService(path, data),
        success,
        renew: () => events.emit('updateCrowdFundingAccount'),
        done() {
          shown.value = false
        },
        lost: { what: name, records: { path: records } },
      }),
  }
}
