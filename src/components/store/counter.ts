import { tellUnanswered } from '@/components/wallet/unanswered'
import { isUnanswered } from '@/libs/mixins/request'
import { type Submission, useSubmit } from '@/libs/mixins/submit'

/**
 * What a clerk does for the customer, card or prize that the page shows. It is read again afterwards, also when no answer
 * came: then the clerk is told to look before another try, since money or uses may be gone already.
 */
export function useCounter(shown: { load(): Promise<unknown> }) {
  const { isBusy, submit } = useSubmit()

  return {
    isBusy,

    /** `what`: "充值". `openRecords` shows whether it has happened. */
    act: <Data>(what: string, openRecords: () => unknown, given: Submission<Data>) =>
      submit<Data>({
        ...given,
        async done(data) {
          await shown.load()
          return given.done?.(data)
        },
        async refused(answer) {
          if (isUnanswered(answer)) shown.load()
          await tellUnanswered(what, openRecords)(answer)
          return given.refused?.(answer)
        },
      }),
  }
}
