import { expect, it } from 'vitest'
import { type AppOptions, openApp } from './support'

/** Frames the preview and keeps what it says. */
const editorPage = `<iframe src="/1001#/dev/qk/index?designModeOpen=1" width="375" height="700"></iframe>
<script>
  said = []
  addEventListener('message', ({ data }) => said.push(data))
</script>`

async function openEditor(settings?: AppOptions['settings']) {
  const { page, url } = await openApp({ settings })
  await page.route('**/editor.html', call => call.fulfill({ contentType: 'text/html', body: editorPage }))
  await page.goto(`${url}/editor.html`)
  const preview = page.frameLocator('iframe').locator('.template')
  await preview.waitFor({ state: 'attached' })
  return {
    shown: () => preview.innerText(),
    said: () => page.evaluate('said'),
    say: (message: unknown) =>
      page.evaluate(message => document.querySelector('iframe')?.contentWindow?.postMessage(message, '*'), message),
  }
}

it('previews the design of the editor that frames it, and deals with no other page', async () => {
  const parts = { tag: 'view', text: '<img src=x onerror=alert(1)>' }
  const view = [{ name: 'VSwiper' }, { name: 'VText', edition: 'v1', content: { domDataComponents: parts } }]
  const template = { status: true, templateContext: { page: [{ name: 'PageBase' }], view } }
  const editor = await openEditor()
  await editor.say('hello')
  await editor.say({ status: 0 })
  await expect.poll(editor.said).toEqual([{ event: 'setTemplateContext' }, { event: 'setTemplateContext' }])
  await editor.say(template)
  await expect.poll(editor.shown).toBe(`page\nview\nVSwiper\nVText\n${JSON.stringify(parts, null, 2)}`)
  await editor.say({ status: true })
  await expect.poll(editor.shown).toBe('')

  const stranger = await openEditor({ designEditorUrl: 'https://editor.example/design' })
  await stranger.say('hello')
  await stranger.say(template)
  await new Promise(resolve => setTimeout(resolve, 300))
  expect(await stranger.said()).toEqual([])
  expect(await stranger.shown()).toBe('')
})

it('sends a service’s calls where the configuration says, from the next start on', async () => {
  const { page, url } = await openApp({ path: '#/dev/config/index' })
  const group = (title: string) =>
    page.locator('section').filter({ has: page.getByRole('heading', { name: title, exact: true }) })
  const main = group('主程序true')
  expect(await main.getByRole('textbox').getAttribute('placeholder')).toBe(url)
  await main.getByRole('textbox').fill('http://127.0.0.1:1/own')
  await main.getByRole('button', { name: '代理中' }).tap()
  await group('种草true').getByRole('button', { name: '代理中' }).tap()
  await page.getByRole('button', { name: '保存' }).tap()

  const calls: string[] = []
  await page.route('http://127.0.0.1:1/**', call => {
    calls.push(new URL(call.request().url()).pathname)
    return call.abort()
  })
  await page.reload()
  await group('主程序false').getByRole('button', { name: '已关闭' }).waitFor()
  expect(await group('种草false').count()).toBe(1)
  await page.evaluate(() => {
    location.hash = '#/pages/mine/index'
  })
  await expect.poll(() => calls.some(path => path.startsWith('/own/mall-portal-api/'))).toBe(true)
})
