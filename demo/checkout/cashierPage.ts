/*
 * Serves the page on which a trade opened elsewhere is paid, refused or left. Both routes look the
 * trade up by its number and go through attempt, which turns a missing trade or a Refusal into a
 * closing page. The bill is worked out anew on each request, so an order closed or paid in the
 * meantime is noticed.
 */
import type { Hono } from 'hono'
import type { DemoRecords } from '../records'
import { Refusal } from '../service'
import { sumText } from '../sums'
import { billOf, settleTrade, type Trade } from './bills'

const style =
  'body{margin:0;padding:32px 20px;font:16px/1.6 sans-serif;color:#333;background:#f5f7fa;text-align:center}h1{margin:0 0 4px;font-size:18px}strong{display:block;margin:12px 0 24px;font-size:36px}button{display:block;width:100%;margin-top:12px;padding:12px;border:1px solid #ccd;border-radius:24px;background:#fff;color:inherit;font:inherit}button.main{border:0;background:#1677ff;color:#fff}p{color:#667}'

const page = (title: string, head: string, content: string) =>
  `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${title}</title><style>${style}</style><h1>${head}</h1>${content}</html>`

const ended = (title: string) => page('收银台', title, '<p>请点左上角返回商城</p>')

/**
 * The form has no action, so it posts back to the address it was read from and keeps the trade's
 * number. The pressed button alone decides the value of `answer`.
 */
const choice = (way: string, amount: number, orderNo: string) =>
  page(
    `${way}收银台`,
    '演示支付，不会扣款',
    `<strong>￥${sumText(amount)}</strong><p>订单 ${orderNo}</p><form method="post"><button class="main" name="answer" value="pay">确认付款</button><button name="answer" value="refuse">付款失败</button><button name="answer" value="close">关闭</button></form>`,
  )

export const cashierPath = (number: string) => `/cashier/${number}`

/** What a payment service outside the mall would show. The member pays here, is refused, or thinks better of it. */
export function serveCashier(app: Hono, records: DemoRecords) {
  const attempt = (trade: Trade | undefined, step: (trade: Trade) => string) => {
    try {
      return trade ? step(trade) : ended('付款链接已失效')
    } catch (thrown) {
      // billOf refuses by throwing, and its message becomes the heading. Other errors go on to the
      // server, so faults aren't shown as ended payments.
      if (thrown instanceof Refusal) return ended(thrown.message)
      throw thrown
    }
  }
  app.get('/cashier/:number', c =>
    c.html(
      attempt(records.trades.get(c.req.param('number')), ({ memberCode, orderNo, way }) =>
        choice(way, billOf(records, memberCode, orderNo).amount, orderNo),
      ),
    ),
  )
  app.post('/cashier/:number', async c => {
    const { answer } = await c.req.parseBody()
    return c.html(
      attempt(records.trades.get(c.req.param('number')), trade => {
        // Neither answer touches the order or the trade, so the member can open the same link
        // again and still pay.
        if (answer !== 'pay') return ended(answer === 'refuse' ? '付款失败，未扣款' : '已关闭，未付款')
        settleTrade(records, trade)
        return ended('付款成功')
      }),
    )
  })
}
