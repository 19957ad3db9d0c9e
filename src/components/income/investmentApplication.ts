import { $vFN } from '@/libs/facade'
import { tellFirstArrived, useOnce } from '@/libs/mixins/once'
import { useRecord } from '@/libs/mixins/record'
import { sendingOf } from '@/libs/mixins/sending'
import type { Submission } from '@/libs/mixins/submit'
import { showToast, tellNoNetwork } from '@/runtime/notices'
import type { storeInvestmentCondition, storeInvestmentConfig } from '@/types/storeInvestment'
import { storeInvestment } from './services'

/** What it takes to bring stores into the mall, how the member's application stands, and the one way to send it. */
export function useInvestmentApplication() {
  const config = useRecord<storeInvestmentConfig>(() => storeInvestment('config'))
  const condition = useRecord<storeInvestmentCondition | null>(() => storeInvestment('info'))
  const { once, asksFirst } = useOnce()
  /** Answers whether the member's application is in review or approved; nothing if that isn't known. */
  const hasApplied = async () =>
    (await condition.load()) ? [0, 1].includes(Number(condition.value?.audit_status)) : undefined

  return {
    config,
    condition,
    hasApplied,

    /** For `submit`. `form`: its answers as JSON text. */
    filing: (form: string, isAgain: boolean) =>
      ({
        request: async () => {
          const sending = sendingOf('investment application')
          // The member has left the page or loaded it anew meanwhile.
          if (sending.isUnderWay()) return void showToast({ title: '申请正在提交，请稍候' })

          const request = storeInvestment(isAgain ? 'save' : 'add', {
            form_data: form,
            audit_status: Number(config.value?.merchant_condition) === 0 ? 1 : 0,
            member_code: $vFN.Tools.getUserInfo('memberCode'),
          })
          return sending.during(async () => {
            // An earlier one may have arrived, of which this page knows nothing.
            const hasArrived = !asksFirst() && (await hasApplied())
            if (hasArrived === undefined) return void tellNoNetwork()
            return hasArrived ? tellFirstArrived() : once<{ id: unknown } | null>(request, hasApplied)
          })
        },
        // `once` has asked the platform.
        lost: 'repeat',
      }) satisfies Partial<Submission<{ id: unknown } | null>>,
  }
}
