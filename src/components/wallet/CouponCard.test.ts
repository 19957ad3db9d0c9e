// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import CouponCard from './CouponCard.vue'
import { heldCoupon } from './coupon'

const aCoupon = { couponName: '秋日券', couponType: 1, discountAmount: 20, useOrderAmount: 100 }
const draw = (props: object) => mount(CouponCard, { props: { coupon: aCoupon, ...props } })

it.each([
  [{ state: 'get' }, '￥20代金券秋日券满100元可用领取'],
  [{ coupon: { ...aCoupon, couponType: '2', discountAmount: 8.5, useOrderAmount: 0 } }, '8.5折折扣券秋日券'],
  [{ coupon: { ...aCoupon, couponType: 4 }, validEnd: '2026-12-31' }, '秋日券满100元可用有效期至：2026-12-31'],
  [{ state: 'use', config: { useButtonText: '已选', titleShow: false } }, '￥20代金券满100元可用已选'],
  [{ ...heldCoupon(1), config: { useButtonShow: false } }, '￥20代金券秋日券满100元可用未使用'],
  [{ ...heldCoupon('4'), canTransfer: true }, '￥20代金券秋日券满100元可用已过期转赠'],
])('shows %o as %s', (props, text) => {
  expect(draw(props).text().replace(/\s/g, '')).toBe(text)
})

it('opens the notes that there are, and none where there are none', async () => {
  const card = draw({ coupon: { ...aCoupon, useNote: '限领一张', discountNote: '', useRuleNote: '到店使用' } })
  await card.find('[aria-expanded]').trigger('click')
  expect(card.find('.notes').text()).toBe('领取说明：限领一张使用说明：到店使用')

  await card.find('.notes').trigger('click')
  expect(card.find('.notes').exists()).toBe(false)
  expect(draw({}).find('[aria-expanded]').exists()).toBe(false)
})
