import { type InjectionKey, inject, onScopeDispose, provide, type Ref, ref, toRaw, watch } from 'vue'
import { $vFN } from '@/libs/facade'
import { addForm } from '@/libs/pageWork'
import { isEmpty } from '@/libs/utils'
import { currentPage } from '@/runtime/page'
import type { customFormAnswer } from '@/types/customForm'
import type { designComponentRecord, templateContext } from '@/types/design'
import { type DesignBoxProps, type desData, useDesignBox } from '../designBox'
import { groupOf } from '../registry'

export interface FieldOption {
  id?: string | number
  label: string
  /** Chosen from the start. */
  selected?: boolean
  /** A link record as JSON text. */
  linkPath?: string
}

/** The settings of a field. */
export interface FieldContent {
  formItemLabel: string
  formItemRequired: boolean
  /** The mark of a required field. */
  requiredText: string
  formItemValue: unknown
  placeholder: string
  maxLength: number
  formItemOptions: FieldOption[]
  /** A class of the icon font. */
  icon: string
  /** How deep an area goes. */
  level: string
  /** Most pictures. */
  count: number
  buttonTitle: string
}

export type FieldProps = DesignBoxProps<desData<FieldContent>>

interface Field {
  /** The box that it is drawn for. Copies of a box may have its id. */
  isOf(record: designComponentRecord): boolean
  /** Why the field can't be sent; empty when it can. */
  fault(): string
  isFilledIn(): boolean
  answer(): customFormAnswer
  show(fault: string): void
}

interface Sheet {
  fields: Set<Field>
  submit(): void
}

const sheetKey: InjectionKey<Sheet> = Symbol('form sheet')

/** For the page: what its fields hold. `submit` runs when the form's own button is tapped. */
export function useFormSheet(submit: () => void) {
  const fields: Sheet['fields'] = new Set()
  provide(sheetKey, { fields, submit })
  addForm(currentPage(), () => [...fields].some(field => field.isFilledIn()))

  /** The answers in the order of the content area, or the first fault. Each field shows its own, and the first comes into view. */
  return function collect(template?: templateContext | null): customFormAnswer[] | string {
    const answers: customFormAnswer[] = []
    const faults: string[] = []
    for (const record of template?.view ?? []) {
      const field = [...fields].find(one => one.isOf(record))
      if (!field && isAwaited(record)) return faults[0] ?? '表单还在加载，请稍候'
      const fault = field?.fault()
      if (fault) {
        field?.show(fault)
        faults.push(fault)
      } else if (field) answers.push(field.answer())
    }
    return faults[0] ?? answers
  }
}

/** A field that this member is to fill in, but that isn't drawn yet. */
const isAwaited = (record: designComponentRecord) =>
  record.name !== 'VCustomFormSubmit' &&
  groupOf(record.name) === 'form' &&
  $vFN.Tools.isShowDesignComponents(record, record.name, {})

export const useSheetSubmit = () => inject(sheetKey, undefined)?.submit

interface FieldRules<Value> {
  /** While the member has answered nothing. */
  empty: Value
  /** The setting that names the answer; the field's label when absent. */
  label?: 'placeholder'
  /** What a required field says without an answer, behind its label. */
  missing?: '为必填项！' | '为必选项！'
  isMissing?(value: Value): boolean
  /** What is wrong with an answer. */
  test?(value: Value, label: string): string | false | undefined
  answer?(value: Value): customFormAnswer['value']
}

/** For a box: its value, which lives as long as the box, and what its frame needs. */
export function useField<Value>(props: FieldProps, rules: FieldRules<Value>) {
  const { getShowContent } = useDesignBox<FieldContent>(props)
  const given = getShowContent('formItemValue')
  const value = ref(isEmpty<unknown>(given) ? rules.empty : given) as Ref<Value>
  const start = value.value
  const shown = ref('')
  watch(value, () => {
    shown.value = ''
  })

  const label = () => String(getShowContent(rules.label ?? 'formItemLabel') ?? '')
  const isMissing = rules.isMissing ?? (held => isEmpty<unknown>(held))
  const field: Field = {
    isOf: record => toRaw(props.itemData) === toRaw(record),
    fault() {
      if (getShowContent('formItemRequired') && isMissing(value.value)) {
        return label() + (rules.missing ?? '为必填项！')
      }
      return rules.test?.(value.value, label()) || ''
    },
    isFilledIn: () => value.value !== start,
    answer: () => ({
      label: label(),
      value: rules.answer ? rules.answer(value.value) : (value.value as customFormAnswer['value']),
    }),
    show(fault) {
      // Set anew, so that a second try leads there too.
      shown.value = ''
      queueMicrotask(() => {
        shown.value = fault
      })
    },
  }

  const fields = inject(sheetKey, undefined)?.fields
  fields?.add(field)
  onScopeDispose(() => fields?.delete(field))
  return { value, fault: shown }
}
