import type { Ref } from 'vue'
import { $vFN } from '@/libs/facade'
import { loadBeside, missingOf, type ServiceRecord } from '@/libs/mixins/record'
import { useSubmit } from '@/libs/mixins/submit'
import { renewOld } from '@/libs/pageWork'
import { currentPage } from '@/runtime/page'
import type { linkRecord } from '@/types/link'
import { herbService } from './services'

interface HerbMove {
  /** The popup in which it is entered. It closes with the success. */
  shown: Ref<boolean>
  /** "提现", as its records call it. */
  name: string
  records: linkRecord['path']
  /** What it costs. Nothing moves before the member could read that. */
  terms?: ServiceRecord<unknown>
}

/** A move of herbs or coupons. Whatever shows what the member holds reads it anew afterwards. */
export function useHerbMove({ shown, name, records, terms }: HerbMove) {
  const page = currentPage()
  const { isBusy, submit } = useSubmit()
  const isUnread = missingOf(...(terms ? [terms] : []))

  return {
    isBusy,
    openRecords: () => $vFN.Tools.toLink({ path: records }),
    send(path: string, data: object, success: string) {
      if (terms && isUnread.value) loadBeside(terms)
      return submit({
        fault: isUnread.value && '正在查询费用，请稍后再确认',
        request: herbService(path, data),
        success,
        renew: () => renewOld(page),
        done() {
          shown.value = false
        },
        lost: { what: name, records: { path: records } },
      })
    },
  }
}
