// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { defineComponent, h, nextTick, reactive } from 'vue'
import { useForm } from '@/libs/mixins/form'
import DateBox from './DateBox.vue'
import FormInput from './FormInput.vue'
import FormPicker from './FormPicker.vue'
import FormRadio from './FormRadio.vue'
import FormSwitch from './FormSwitch.vue'
import RadioList from './RadioList.vue'

/** A cell that holds one field of a form, as `v-model` does. */
function aCell(cell: object, start: unknown, props: object = {}) {
  const held = reactive({ value: start })
  const update = (value: unknown) => {
    held.value = value
  }
  const drawn = mount(() => h(cell, { ...props, modelValue: held.value, 'onUpdate:modelValue': update }))
  return { held, drawn }
}

it.each([
  ['mobile', '+86 138-0000 0000', '13800000000'],
  ['mobile', '\u202d138 0000 0000\u202c', '13800000000'],
  ['code', '１２ 34', '1234'],
  ['idcard', '11010119900307 001x', '11010119900307001x'],
  ['digit', '￥12.50', '12.50'],
  ['digit', '1.2.3--4', '1.2'],
  ['digit', '00.50', '0.50'],
  ['digit', '025', '25'],
  ['number', '1.2-3', '123'],
  ['text', ' 3 栋 ', ' 3 栋 '],
])('takes of a text what belongs into a field for %s', async (type, typed, taken) => {
  const { drawn, held } = aCell(FormInput, '', { type, label: '栏目' })
  await drawn.get('input').setValue(typed)
  expect(held.value).toBe(taken)
  expect(drawn.get('input').element.value).toBe(taken)
})

it('leaves the caret where a letter was typed', async () => {
  const { drawn, held } = aCell(FormInput, 'abc', { label: '栏目' })
  const field = drawn.get('input')
  field.element.value = 'aXbc'
  field.element.setSelectionRange(2, 2)
  await field.trigger('input')
  expect([held.value, field.element.selectionStart]).toEqual(['aXbc', 2])
})

it('keeps the end of a text that came longer than the field takes', async () => {
  const { drawn, held } = aCell(FormInput, '环北生活广场', { maxlength: 4 })
  await drawn.get('input').setValue('城北生活广场')
  expect(held.value).toBe('城北生活广场')
})

it('takes a typed date once the field is left, and shows the old one when that is refused', async () => {
  const choose = vi.fn()
  const drawn = mount(DateBox, { props: { modelValue: '2026-12-31', 'onUpdate:modelValue': choose } })
  const field = drawn.get('input')
  await field.trigger('keydown', { key: '2' })
  for (const typed of ['0002-12-31', '2027-12-31']) await field.setValue(typed)
  expect(choose).not.toHaveBeenCalled()

  await field.trigger('blur')
  expect(choose.mock.calls).toEqual([['2027-12-31']])
  expect(field.element.value).toBe('2026-12-31')
})

it('chooses by loose values, and shows one that no option has yet', async () => {
  const range = reactive({ rangeOptions: [] as object[], rangeKey: 'id', rangeLabel: 'name' })
  const { drawn, held } = aCell(FormPicker, '7', range)
  const select = drawn.get('select')
  expect(select.element.selectedOptions[0]?.text).toBe('7')

  range.rangeOptions = [
    { id: 6, name: '旧仓' },
    { id: 7, name: '东仓' },
  ]
  await nextTick()
  expect(select.element.selectedOptions[0]?.text).toBe('东仓')
  await select.setValue('0')
  expect(held.value).toBe(6)
})

it('marks and switches by the values given', async () => {
  const radio = aCell(FormRadio, '1', { selected: 1 })
  expect(radio.drawn.get('input').element.checked).toBe(true)

  const toggle = aCell(FormSwitch, '2', { activeValue: 2, inactiveValue: 3 })
  expect(toggle.drawn.get('input').element.checked).toBe(true)
  await toggle.drawn.get('input').setValue(false)
  expect(toggle.held.value).toBe(3)

  const list = aCell(RadioList, '', { rangeOptions: ['甲', '乙'] })
  await list.drawn.findAll('input')[1]?.setValue(true)
  expect(list.held.value).toBe('乙')
})

it('stays as it was when its owner refuses the change', async () => {
  const drawn = mount(FormSwitch, { props: { modelValue: 1, 'onUpdate:modelValue': () => {} } })
  await drawn.get('input').setValue(false)
  await nextTick()
  expect(drawn.get('input').element.checked).toBe(true)
})

it('marks each wrong field until it changes, and leads to the first', async () => {
  const scroll = vi.spyOn(Element.prototype, 'scrollIntoView')
  const page = defineComponent({
    setup() {
      const { form, check } = useForm({ name: '', mobile: '' })
      const save = () =>
        check([
          { name: 'name', rule: ['required'], msg: ['请填写姓名'] },
          { name: 'mobile', rule: ['required', 'isMobile'], msg: ['请输入手机号', '手机号格式不正确'] },
        ])
      return { form, save }
    },
    render() {
      return Object.keys(this.form).map(key => {
        const name = key as keyof typeof this.form
        return h(FormInput, {
          name,
          modelValue: this.form[name],
          'onUpdate:modelValue': value => {
            this.form[name] = value
          },
        })
      })
    },
  })
  const drawn = mount(page, { attachTo: document.body })
  const [name, mobile] = drawn.findAll('input')

  expect(drawn.vm.save()).toBe('请填写姓名')
  await nextTick()
  expect(drawn.text()).toBe('请填写姓名请输入手机号')
  expect(document.activeElement).toBe(name?.element)

  await name?.setValue('小满')
  expect(drawn.text()).toBe('请输入手机号')
  expect(scroll).toHaveBeenCalledOnce()
  await mobile?.setValue('138')
  expect(drawn.text()).toBe('')

  // The second try leads there too, though nothing has changed.
  for (const times of [2, 3]) {
    expect(drawn.vm.save()).toBe('手机号格式不正确')
    await nextTick()
    expect(scroll).toHaveBeenCalledTimes(times)
  }
  await mobile?.setValue('13800000000')
  expect(drawn.vm.save()).toBe('')
})
