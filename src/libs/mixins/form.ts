import {
  computed,
  getCurrentInstance,
  type InjectionKey,
  inject,
  onScopeDispose,
  provide,
  reactive,
  shallowRef,
  watch,
} from 'vue'
import { dropToast } from '@/runtime/notices'
import { pageKey } from '@/runtime/page'
import { addForm } from '../pageWork'
import { _validation_main, optionalChain } from '../utils'
import type { validationRule } from '../utils/validation'

interface Fault {
  field: string
  message: string
  /** What the field held. */
  value: unknown
  /** The member is led there. */
  isFirst: boolean
}

interface FormFaults {
  /** Set anew by each check, so that a second try leads to the field again. Each goes as soon as its field changes. */
  latest(): Fault[]
  cells: Set<CellFault>
}

/** Answers what a cell itself finds wrong, such as a picture that did not arrive. */
type CellFault = () => { field?: string; message: string } | undefined

const faultsKey: InjectionKey<FormFaults> = Symbol('faults of the form')

/**
 * The fields of a form. `fill` lays a record in wherever the member has changed nothing since the last filling, so a
 * late answer takes nothing typed away; `isAnew` fills all fields. What is chosen together, such as a region, is one field.
 */
export function useForm<Fields extends object>(start: Fields) {
  const form = reactive({ ...start }) as Fields
  const filled = { ...form }

  function fill(record: Partial<Fields>, isAnew = false) {
    for (const name of Object.keys(start) as (keyof Fields)[]) {
      const value = record[name]
      if (value === undefined || (!isAnew && form[name] !== filled[name])) continue
      form[name] = value
      // Read back, because a record in a reactive one is another object.
      filled[name] = form[name]
    }
  }

  const latest = shallowRef<Fault[]>([])
  const cells = new Set<CellFault>()
  const changed = () => (Object.keys(start) as (keyof Fields)[]).some(name => form[name] !== filled[name])
  const read = (field: string) => optionalChain(form, field)
  watch(
    () => latest.value.filter(({ field, value }) => read(field) === value),
    unchanged => {
      if (unchanged.length < latest.value.length) latest.value = unchanged
    },
    { flush: 'sync' },
  )
  if (getCurrentInstance()) {
    provide(faultsKey, { latest: () => latest.value, cells })
    const page = inject(pageKey, undefined)
    if (page) addForm(page, changed)
  }

  /**
   * Marks each cell whose field has a message here until its value changes, and brings the first into view. Answers the
   * first message.
   */
  function blameAll(found: readonly (readonly [field: string, message: string | false])[]) {
    const wrong = found.flatMap(([field, message]) => (message ? { field, message } : []))
    latest.value = wrong.map((fault, at) => ({ ...fault, value: read(fault.field), isFirst: at === 0 }))
    return wrong[0]?.message ?? ''
  }

  /** The same for a single field. */
  const blame = (field: string, message: string) => blameAll([[field, message]])

  /** Blames the fields that break a rule, or whose cell isn't ready. Nothing is wrong when the answer is empty. */
  const check = (rules: readonly validationRule<Fields>[] = []) =>
    blameAll([
      ...rules.map(rule => [rule.name, _validation_main(form, [rule])] as const),
      ...[...cells].map(cell => {
        const { field = '', message = '' } = cell() ?? {}
        return [field, message] as const
      }),
    ])

  return { form, fill, check, blame, blameAll }
}

/** For a cell: what is wrong with its field. `show` is called when the member is to see it. */
export function useFieldFault(name: () => string | undefined, show = () => {}) {
  const faults = inject(faultsKey, undefined)
  const fault = computed(() => faults?.latest().find(({ field }) => field === name()))
  watch(
    fault,
    found => {
      if (!found?.isFirst) return
      show()
      dropToast(found.message)
    },
    { flush: 'post' },
  )
  return computed(() => fault.value?.message ?? '')
}

/** For a cell that knows itself when its field can't be sent yet. */
export function useCellFault(fault: CellFault) {
  const faults = inject(faultsKey, undefined)
  faults?.cells.add(fault)
  onScopeDispose(() => faults?.cells.delete(fault))
}
