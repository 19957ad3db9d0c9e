// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { type Component, defineComponent, h, shallowReactive } from 'vue'
import { $vFN, type MemberFacade } from '@/libs/facade'
import { onPage } from '@/libs/mixins/testPage'
import { aSide } from '@/libs/testing'
import { pageKey } from '@/runtime/page'
import type { designComponentRecord } from '@/types/design'
import AgreeField from './AgreeField.vue'
import AreaField from './AreaField.vue'
import { type FieldContent, useFormSheet } from './formSheet'
import OptionsField from './OptionsField.vue'
import TextField from './TextField.vue'

const cells = (content: Partial<FieldContent>) =>
  Object.fromEntries(Object.entries(content).map(([name, value]) => [name, { value }]))

/**
 * The id is made of name and label alone, so two fields with the same of both share it, as copies
 * in a design do.
 */
const aField = (name: string, content: Partial<FieldContent>, layoutValue = 'content_default') =>
  ({
    id: `${name}-${content.formItemLabel}`,
    name,
    config: { layoutValue, showContent: cells(content) },
  }) as designComponentRecord

/** A page whose content area holds these fields. */
function aForm(...records: [Component, designComponentRecord][]) {
  // Shallow, so that putting a new array into `records` draws the sheet anew while the components
  // and records in it stay plain objects.
  const view = shallowReactive({ records })
  // Stands in until `setup` has run. The arrow that `aForm` returns looks the variable up at each
  // call and so reaches the later function.
  let collect = (): unknown => undefined
  const { page } = onPage(() => {})
  const sheet = defineComponent({
    setup() {
      const of = useFormSheet(() => {})
      // The records are read at the time of the call, not of the last drawing: a test can collect
      // for a design whose fields aren't mounted yet.
      collect = () => of({ view: view.records.map(([, record]) => record) })
      // The key is the place. A new record at the same place with the same component reaches the
      // mounted field as new props; another component there is mounted afresh.
      return () =>
        view.records.map(([box, record], place) => h(box, { key: place, itemData: record, desData: record.config }))
    },
  })
  // The sheet is mounted apart from what `onPage` set up, so the page has to be handed to it under
  // its key.
  const drawn = mount(sheet, { global: { provide: { [pageKey as symbol]: page } } })
  return { drawn, view, collect: () => collect() }
}

// A phone number left empty is refused even where the field isn't required, while an empty text
// that isn't required is answered as it is.
it.each([
  ['VCustomFormInput', true, '', '栏目为必填项！'],
  ['VCustomFormInput', true, '0', '0'],
  ['VCustomFormInput', false, '', ''],
  ['VCustomFormTel', false, '', '请输入正确的栏目!'],
  ['VCustomFormTel', true, '10800000000', '请输入正确的栏目!'],
  ['VCustomFormTel', true, '13800000000', '13800000000'],
  ['VCustomFormIdentity', true, '11010119900307001x', '11010119900307001x'],
])('%s, required %s, with "%s" answers %s', async (name, formItemRequired, typed, answer) => {
  const { drawn, collect } = aForm([TextField, aField(name, { formItemLabel: '栏目', formItemRequired })])
  await drawn.get('input').setValue(typed)

  // The table holds refusals and values in one column. Refusals begin with the label or with "请",
  // which none of the values does.
  const isRefused = /^(栏目|请)/.test(answer)
  expect(collect()).toEqual(isRefused ? answer : [{ label: '栏目', value: answer }])
  // The alert is drawn only after `collect` has refused, so the page needs a turn before it is
  // looked for.
  await flushPromises()
  expect(drawn.find('[role=alert]').exists()).toBe(isRefused)
})

it('answers several options in the order of the list, and one when only one may be chosen', async () => {
  // Both fields get the third option as selected. It counts for the checkboxes, but the radio
  // field still refuses until the member chooses.
  const formItemOptions = ['甲', '乙', '丙'].map((label, id) => ({ id, label, selected: id === 2 }))
  const { drawn, collect } = aForm(
    [OptionsField, aField('VCustomFormCheckbox', { formItemLabel: '多选', formItemOptions })],
    [OptionsField, aField('VCustomFormRadio', { formItemLabel: '单选', formItemOptions, formItemRequired: true })],
  )
  const [many, one] = [drawn.findAll('[role=checkbox]'), drawn.findAll('[role=radio]')]
  await many[0]?.trigger('click')
  expect(collect()).toBe('单选为必选项！')
  await one[1]?.trigger('click')
  // The second click on the same radio must not take the choice back.
  await one[1]?.trigger('click')

  // 丙 was selected before 甲 was clicked, yet 甲 comes first: the list decides, not the order of
  // choosing.
  expect(collect()).toEqual([
    { label: '多选', value: '甲,丙' },
    { label: '单选', value: '乙' },
  ])
})

it('tells copies of a field apart, which have its id', async () => {
  // Each call makes a new record, so the two are different objects with equal ids, and only
  // something other than the id can keep their values apart.
  const copy = () => aField('VCustomFormInput', { formItemLabel: '电话' })
  const { drawn, collect } = aForm([TextField, copy()], [TextField, copy()])
  const [first, second] = drawn.findAll('input')
  await first?.setValue('甲')
  await second?.setValue('乙')
  expect(collect()).toEqual([
    { label: '电话', value: '甲' },
    { label: '电话', value: '乙' },
  ])
})

it('asks for consent whatever the design says, and for hidden fields too', async () => {
  const agree = aField('VCustomFormAgree', { placeholder: '请同意协议', formItemRequired: false })
  const { drawn, view, collect } = aForm([AgreeField, agree])
  expect(collect()).toBe('请同意协议')
  await drawn.get('[role=checkbox]').trigger('click')
  expect(collect()).toEqual([{ label: '请同意协议', value: true }])

  // The layout "none" doesn't free a required field from its check: left empty, it must still
  // refuse the form.
  const hidden = aField('VCustomFormInput', { formItemLabel: '无框', formItemRequired: true }, 'none')
  view.records = [[TextField, hidden], ...view.records]
  await flushPromises()
  expect(collect()).toBe('无框为必填项！')
})

it('sends nothing while a field is still to come, unless it is not for this member', () => {
  const { view, collect } = aForm([AgreeField, aField('VCustomFormAgree', { placeholder: '' })])
  const isShowDesignComponents = vi.fn(() => true)
  Object.assign($vFN, aSide<MemberFacade>({ Tools: { isShowDesignComponents } }))
  // Vue draws in a later turn, and nothing waits for it here. When `collect` runs, the new text
  // field is in the view but not yet mounted.
  view.records = [[TextField, aField('VCustomFormInput', { formItemLabel: '姓名' })]]

  expect(collect()).toBe('表单还在加载，请稍候')
  isShowDesignComponents.mockReturnValue(false)
  // The consent field is still mounted and unticked, but no longer in the view, so it neither
  // refuses nor adds an entry.
  expect(collect()).toEqual([])
})

it('keeps what was filled in when the design comes anew', async () => {
  const record = () => aField('VCustomFormInput', { formItemLabel: '姓名', formItemValue: '预填' })
  const { drawn, view, collect } = aForm([TextField, record()])
  expect(collect()).toEqual([{ label: '姓名', value: '预填' }])
  await drawn.get('input').setValue('小满')

  // An equal record in a new object, as a reloaded design brings it. Its preset "预填" must not
  // replace what the member typed.
  view.records = [[TextField, record()]]
  await flushPromises()
  expect(collect()).toEqual([{ label: '姓名', value: '小满' }])
})

// The value holds all four levels in both cases; "city" cuts it after the second, and without a
// level all four are joined.
it.each([
  ['city', '浙江省,杭州市'],
  [undefined, '浙江省,杭州市,拱墅区,武林街道'],
])('answers an area down to the level %s', (level, value) => {
  const formItemValue = { province: '浙江省', city: '杭州市', region: '拱墅区', street: '武林街道' }
  const { collect } = aForm([
    AreaField,
    aField('VCustomFormCitySelector', { formItemLabel: '地区', level, formItemValue }),
  ])
  expect(collect()).toEqual([{ label: '地区', value }])
})
