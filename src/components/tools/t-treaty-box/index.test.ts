// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { $vFN, type MemberFacade } from '@/libs/facade'
import { aSide } from '@/libs/testing'
import tTreatyBox from './index.vue'

it('opens an agreement by its event, else by its link, and ticks on a tap beside them', async () => {
  const toLink = vi.fn()
  Object.assign($vFN, aSide<MemberFacade>({ Tools: { toLink } }))
  const link = { url: 'https://mall.example/privacy' }
  const options = [
    { label: '《服务协议》', eventName: 'treatyOpen' as const, link },
    { label: '《隐私政策》', link },
  ]
  const box = mount(tTreatyBox, { props: { options } })
  expect(box.text()).toBe('已阅读并同意《服务协议》和《隐私政策》')

  const [service, privacy] = box.findAll('.label')
  await service?.trigger('click')
  expect(box.emitted('treatyOpen')).toEqual([[]])
  expect(toLink).not.toHaveBeenCalled()
  await privacy?.trigger('click')
  expect(toLink).toHaveBeenCalledWith(link)

  await box.find('.tick').trigger('click')
  expect(box.emitted('update:modelValue')).toEqual([[false]])
})
