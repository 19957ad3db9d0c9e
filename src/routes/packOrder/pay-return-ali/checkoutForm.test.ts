// @vitest-environment happy-dom
import { expect, it } from 'vitest'
import { checkoutForm } from './checkoutForm'

// The image, the script, the submit handler and the unnamed submit button are all left behind; the
// one named field comes through with its entities decoded.
it('takes the fields of a checkout form and nothing else of its text', () => {
  const form = checkoutForm(
    '<img src=x onerror="steal()"><form name="punchout" method="post" action="https://pay.example/gateway?charset=utf-8" onsubmit="steal()"><input type="hidden" name="biz_content" value="{&quot;total&quot;:&quot;9.90&quot;}"><input type="submit" value="立即支付"></form><script>document.forms[0].submit()</script>',
  )

  expect(form?.outerHTML).not.toMatch(/steal|script/)
  expect([form?.action, form?.method]).toEqual(['https://pay.example/gateway?charset=utf-8', 'post'])
  expect([...new FormData(form)]).toEqual([['biz_content', '{"total":"9.90"}']])
})

// A script address and a relative path are refused just like text without a form, since only http
// and https actions pass.
it.each(['', 'no form', '<form action="javascript:steal()"></form>', '<form action="/inside"></form>'])(
  'leads nowhere by %j',
  text => expect(checkoutForm(text)).toBeUndefined(),
)
