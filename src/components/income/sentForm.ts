import { $vFN } from '@/libs/facade'
import { isEmpty } from '@/libs/utils'

/** The member has sent the application form since the last question. Each sending is told once. */
export const hasSentForm = (decorationId?: number | string | null): boolean =>
  !isEmpty(decorationId) && Boolean($vFN.Tools.getCustomFormSubmitState(decorationId as number | string))

export const openForm = (id?: number | string) =>
  $vFN.Tools.toLink({ path: '/packSource/customForm/index', query: { id } })
