// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import type { GoodsItemConfig } from './config'
import tGoodsItem from './index.vue'

const draw = (config?: Partial<GoodsItemConfig>, own = {}) =>
  mount(tGoodsItem, {
    props: {
      config,
      name: '草莓',
      goodsId: 7,
      appCode: 'shop',
      price: 9.9,
      sale: 12,
      label: [{ name: '包邮' }],
      ...own,
    },
  })

it('draws what the design sets and its defaults for the rest', () => {
  const usual = draw()
  expect(usual.text()).toBe('草莓包邮已售 12￥9.90')
  expect(draw({}).html()).toBe(usual.html())
  expect(draw({ nameColor: '', unknown: 1 } as Partial<GoodsItemConfig>).html()).toBe(usual.html())

  const own = draw({ saleShow: false, labelMaxNum: 0, buyButtonType: 'text' })
  expect(own.text()).toBe('草莓￥9.90购买')
})

it.each([
  [0, '￥0.00'],
  ['', ''],
  [null, ''],
])('crosses out the price %o as "%s"', (originalPrice, text) => {
  const card = draw({ saleShow: false, labelShow: false }, { originalPrice })
  expect(card.text()).toBe(`草莓￥9.90${text}`)
})

it('tells a tap on the buy button from one on the card', async () => {
  const card = draw()
  await card.find('.icon-cart-fill').trigger('click')
  expect(Object.keys(card.emitted()).filter(name => name.startsWith('on'))).toEqual(['onBuy'])

  await card.find('.fontNumber').trigger('click')
  expect(card.emitted('onInfo')).toEqual([[{ id: 7, appCode: 'shop' }]])
})

it('puts the placeholder in place of a missing or broken picture', async () => {
  const card = draw()
  const shown = () => card.find('img').attributes('src')
  expect(shown()).toContain('image-default-seat')

  await card.setProps({ image: 'https://oss.example/gone.jpg' })
  expect(shown()).toContain('gone.jpg')

  await card.find('img').trigger('error')
  await card.find('img').trigger('error')
  expect(shown()).toContain('image-default-seat')
})
