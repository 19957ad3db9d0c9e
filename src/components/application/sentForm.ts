import { readonly, ref } from 'vue'
import { $vFN } from '@/libs/facade'
import type { requestOptions } from '@/libs/http/types'
import { isUnanswered, sendFor } from '@/libs/mixins/request'
import { sendingOf } from '@/libs/mixins/sending'
import { useSubmit } from '@/libs/mixins/submit'
import { isEmpty } from '@/libs/utils'
import { showToast } from '@/runtime/notices'
import { currentPage, type Page } from '@/runtime/page'
import { topPage } from '@/runtime/stack'

type FormId = number | string | null

/** Names what was sent of a form. Several programmes may ask for the same one: `opener` is the page of the one it is for. */
export const sentKey = (id: number | string, opener?: string) => (opener ? `${id} ${opener}` : id)

/** What the member has sent of the form for this page, or for none in particular. It is told once, and then forgotten. */
export function takeSentForm({ route }: Page, id?: FormId) {
  if (isEmpty(id)) return false
  const { getCustomFormSubmitState: take } = $vFN.Tools
  return take(sentKey(id as number | string, route)) || take(id as number | string)
}

export const openForm = (id?: number | string) =>
  $vFN.Tools.toLink({ path: '/packSource/customForm/index', query: { id, opener: topPage()?.route } })

/**
 * Files an application with the form that the member has sent for it. The form stays remembered until the platform has
 * answered: neither a lost network nor a reload costs the member what they filled in.
 */
export function useFiling() {
  const page = currentPage()
  const { submit } = useSubmit()
  const isUnfiled = ref(false)

  return {
    /** The form was sent, but nobody knows whether the application has arrived. */
    isUnfiled: readonly(isUnfiled),

    /**
     * Answers whether there was a form to file. `hasArrived`: the platform has an application, from an earlier try whose
     * answer got lost.
     */
    async file(
      id: FormId | undefined,
      hasArrived: boolean,
      request: (submitId: unknown) => requestOptions,
    ): Promise<boolean> {
      const sent = takeSentForm(page, id)
      isUnfiled.value = false
      if (!sent || hasArrived) return false

      $vFN.Tools.setCustomFormSubmitState(sent.decorationId, sent.submitId)
      const filing = sendingOf(`application ${sent.submitId}`)
      // It was being sent when the member left the page or loaded it anew.
      isUnfiled.value = filing.isUnderWay()
      if (isUnfiled.value) {
        showToast({ title: '申请正在提交，请稍候' })
        return true
      }

      let isRefused = false
      const isTaken = await submit({
        lost: 'repeat',
        request: () => filing.during(() => sendFor(page, request(sent.submitId))),
        refused(answer) {
          isRefused = answer._failType === true && !isUnanswered(answer)
        },
      })
      isUnfiled.value = !isTaken && !isRefused
      if (!isUnfiled.value) takeSentForm(page, id)
      return true
    },
  }
}
