import { createRequire } from 'node:module'
import type { Locator } from 'playwright-core'
import { expect, it } from 'vitest'
import { addPreOrder } from '../../demo/areas/checkout'
import type { MemberCall } from '../../demo/service'
import { openApp } from './support'

/** On the page, once its file is there. */
declare const axe: typeof import('axe-core')
const axeFile = createRequire(import.meta.url).resolve('axe-core/axe.min.js')

interface Shape {
  path: string
  /** Stands on the page once it is whole. */
  text: string
  /** A button to press then, and what comes by it. */
  press?: [button: string, text: string]
}

/** The mall's look names these, for words or for what lies behind them, so they stay as pale as they are. */
const givenColours = [
  'rgb(128, 134, 149)', // --color-font-sub
  'rgb(197, 200, 206)', // --color-font-disabled
  'rgb(87, 179, 130)', // --color-success
  'rgb(236, 68, 67)', // --color-error
  'rgb(246, 166, 35)', // --color-warning
  'rgb(150, 151, 153)', // dividers, coupons, lines of an order
  'rgb(153, 153, 153)', // tabs, old prices and sales of goods
  'rgb(242, 52, 86)', // prices on goods pages, coupons
]

/** What keeps somebody from using the page on top, a line for each element. */
async function seriousFaults(top: Locator) {
  const page = top.page()
  if (!(await page.evaluate(() => 'axe' in window))) {
    await page.addScriptTag({ path: axeFile })
    // What still fades in, or was pressed a moment ago, would count as pale.
    await page.addStyleTag({
      content: `*, ::before, ::after { animation: none !important; transition: none !important }
        button:active { opacity: 1 !important }`,
    })
  }
  return page.evaluate(async givenColours => {
    const { violations } = await axe.run({ exclude: '.page:not(.top)' }, { elementRef: true })
    const isGiven = (element?: Element | null) => {
      const { color, backgroundColor } = getComputedStyle(element as Element)
      return givenColours.includes(color) || givenColours.includes(backgroundColor)
    }
    return violations
      .filter(({ impact }) => impact === 'serious' || impact === 'critical')
      .flatMap(({ id, nodes }) => nodes.map(node => ({ id, ...node })))
      .filter(({ id, element }) => id !== 'color-contrast' || !isGiven(element))
      .map(({ id, html, any }) => `${id}: ${any[0]?.message ?? ''} ${html.slice(0, 200)}`)
  }, givenColours)
}

it.each<[who: string, member: string, Record<string, Shape>]>([
  [
    'a member',
    'M10001',
    {
      home: { path: 'pages/home/index', text: '家居生活' },
      groups: { path: 'pages/classify/index', text: '运动鞋' },
      cart: { path: 'pages/cart/index', text: '去结算' },
      mine: { path: 'pages/mine/index', text: '我的订单' },
      'designed page': { path: 'packSource/microPage/index?id=showcase', text: '家居生活' },
      'designed form': { path: 'packSource/customForm/index?id=apply', text: '联系电话' },
      'list of goods': { path: 'packShop/goodsList/index', text: '云感轻跑鞋' },
      goods: { path: 'packGoodsDetail/shop/index?id=1001', text: '立即购买' },
      options: { path: 'packGoodsDetail/shop/index?id=1002', text: '立即购买', press: ['立即购买', '数量'] },
      confirm: { path: 'packOrder/shop/confirm/index?key=KEY', text: '提交订单' },
      result: { path: 'packOrder/paySuccess/index?type=shop', text: '查看订单' },
      orders: { path: 'packOrder/mergeList/index', text: '订单编号' },
      order: { path: 'packOrder/shop/info/index?orderNo=20260000008996', text: '订单信息' },
      code: { path: 'packSub/pickUpQR/index?orderNo=20260000008996', text: '复制提货码' },
      ledger: { path: 'packAssets/balance/index', text: '流水号' },
      centre: { path: 'packIncome/distribution/index', text: '计算比例' },
      calendar: {
        path: 'plugins/crowd-funding/my-warehouse/home/index',
        text: '选择时间',
        press: ['选择时间', '确定'],
      },
      form: { path: 'packSub/addressEdit/index', text: '详细地址' },
      question: { path: 'packSub/addressList/index', text: '删除', press: ['删除', '取消'] },
    },
  ],
  [
    'a store owner',
    'M10002',
    {
      'store list': { path: 'store-manage/offline-address/home/index', text: '总店自提柜' },
      'store form': { path: 'store-manage/offline-address/edit/index', text: '确认添加' },
      application: { path: 'packIncome/distributionCondition/index', text: '申请' },
      login: { path: 'packSub/login/index', text: '忘记密码' },
      controls: { path: 'dev/form/index', text: '收货地址' },
    },
  ],
])(
  'leaves nobody out: %s finds no serious fault on a page of each shape',
  async (_, member, shapes) => {
    const { page, goTo, records } = await openApp({ member, path: '#/dev/runtime/index' })
    const [goods] = records.goods
    const call = { records, member: { memberCode: member } } as MemberCall
    const key = addPreOrder(call, 'shop', goods ? [{ goods, sku: goods.skuStockLst[0], buyNum: 1 }] : [])

    const top = page.locator('.page.top')
    const faults: Record<string, string[]> = {}
    for (const [shape, { path, text, press }] of Object.entries(shapes)) {
      await goTo(`#/${path.replace('KEY', key)}`)
      await top.getByText(text).first().waitFor()
      if (press) {
        await top.getByRole('button', { name: press[0] }).first().tap()
        await page.getByText(press[1]).first().waitFor()
      }
      const found = await seriousFaults(top)
      if (found.length) faults[shape] = found
    }
    expect(faults).toEqual({})
  },
  180_000,
)
