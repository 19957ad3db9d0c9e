import { $vFN } from '@/libs/facade'
import { useRecord } from '@/libs/mixins/record'
import type { Submission } from '@/libs/mixins/submit'
import type { storeInvestmentCondition, storeInvestmentConfig } from '@/types/storeInvestment'
import { storeInvestment } from './services'

/** What it takes to bring stores into the mall, how the member's application stands, and the one way to send it. */
export function useInvestmentApplication() {
  const config = useRecord<storeInvestmentConfig>(() => storeInvestment('config'))
  const condition = useRecord<storeInvestmentCondition | null>(() => storeInvestment('info'))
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
        request: storeInvestment(isAgain ? 'save' : 'add', {
          form_data: form,
          audit_status: Number(config.value?.merchant_condition) === 0 ? 1 : 0,
          member_code: $vFN.Tools.getUserInfo('memberCode'),
        }),
        lost: hasApplied,
      }) satisfies Partial<Submission<{ id: unknown } | null>>,
  }
}
