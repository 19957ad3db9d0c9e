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
}

interface FormFaults {
  /** Set anew by each check, so that a second try leads to the field again. Gone as soon as the field changes. */
  latest(): Fault | undefined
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

  const latest = shallowRef<Fault>()
  const cells = new Set<CellFault>()
  const changed = () => (Object.keys(start) as (keyof Fields)[]).some(name => form[name] !== filled[name])
  const read = (field: string) => optionalChain(form, field)
  watch(
    () => latest.value && read(latest.value.field) !== latest.value.value,
    isChanged => {
      if (isChanged) latest.value = undefined
    },
    { flush: 'sync' },
  )
  if (getCurrentInstance()) {
    provide(faultsKey, { latest: () => latest.value, cells })
    const page = inject(pageKey, undefined)
    if (page) addForm(page, changed)
  }

  /** Brings the cell with the field's `name` into view, with the message, until its value changes. Answers the message. */
  function blame(field: string, message: string) {
    latest.value = { field, message, value: read(field) }
    return message
  }

  /** Blames the first field that breaks a rule, or whose cell isn't ready. Nothing is wrong when the answer is empty. */
  function check(rules: readonly validationRule<Fields>[] = []) {
    latest.value = undefined
    for (const rule of rules) {
      const message = _validation_main(form, [rule])
      if (message) return blame(rule.name, message)
    }
    for (const cell of cells) {
      const { field = '', message = '' } = cell() ?? {}
      if (message) return blame(field, message)
    }
    return ''
  }

  return { form, fill, check, blame }
}

/** For a cell: what is wrong with its field. `show` is called when the member is to see it. */
export function useFieldFault(name: () => string | undefined, show: () => void) {
  const faults = inject(faultsKey, undefined)
  const fault = computed(() => {
    const latest = faults?.latest()
    return latest && latest.field === name() ? latest : undefined
  })
  watch(
    fault,
    found => {
      if (!found) return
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
