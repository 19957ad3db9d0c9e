// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { appValues } from '@/libs/appValues'
import { services } from '@/runtime/services'
import tImageBox from './index.vue'

const scaled = '?x-oss-process=image/auto-orient,1/resize,m_lfit,w_750'

beforeEach(() => {
  appValues.$STATIC_RESOURCE_DOMAIN = 'https://static.example/'
})

it.each([
  ['@@images/a.png', `https://static.example/images/a.png${scaled}`],
  ['https://oss.example/a.jpg?v=2', `https://oss.example/a.jpg${scaled}`],
  ['https://oss.example/a.GIF?v=2', 'https://oss.example/a.GIF?v=2'],
  ['blob:https://app.example/1-2', 'blob:https://app.example/1-2'],
  ['data:image/png;base64,AA==', 'data:image/png;base64,AA=='],
  [{} as string, '[object Object]'],
])('loads %s from %s', (src, address) => {
  expect(mount(tImageBox, { props: { src } }).find('img').attributes('src')).toBe(address)
})

it('puts a placeholder in place of a missing or broken picture, until there is another one', async () => {
  const box = mount(tImageBox, { props: { src: '', errorShowType: 'face' } })
  const shown = () => box.find('img').attributes('src')
  expect(shown()).toContain('images/image-default-face.png')
  expect(box.emitted()).toEqual({})

  await box.setProps({ src: 'https://oss.example/gone.jpg' })
  await box.find('img').trigger('error')
  expect(shown()).toContain('images/image-default-face.png')
  expect(box.emitted('error')).toHaveLength(1)

  await box.setProps({ src: 'https://oss.example/a.jpg' })
  expect(shown()).toBe(`https://oss.example/a.jpg${scaled}`)
})

it('shows a picture that failed as soon as the network is back', async () => {
  const asked: HTMLImageElement[] = []
  vi.stubGlobal(
    'Image',
    class {
      constructor() {
        asked.push(this as unknown as HTMLImageElement)
      }
    },
  )
  const box = mount(tImageBox, { props: { src: 'https://oss.example/a.jpg' } })
  await box.find('img').trigger('error')
  expect(asked).toEqual([])

  window.dispatchEvent(new Event('online'))
  const last = asked.at(-1)
  expect(last?.src).toBe(`https://oss.example/a.jpg${scaled}`)
  last?.onload?.(new Event('load'))
  await nextTick()

  expect(box.find('img').attributes('src')).toBe(`https://oss.example/a.jpg${scaled}`)
  vi.unstubAllGlobals()
})

it('previews the picture in its full size', async () => {
  const previewImages = vi.spyOn(services, 'previewImages').mockResolvedValue()
  const box = mount(tImageBox, { props: { src: '@@images/a.png' } })
  await box.trigger('click')
  expect(previewImages).not.toHaveBeenCalled()

  await box.setProps({ preview: true })
  await box.trigger('click')
  expect(previewImages).toHaveBeenCalledWith({ urls: ['https://static.example/images/a.png'] })
})

it('asks for a late start before it names the picture, or the browser begins at once', () => {
  const picture = mount(tImageBox, { props: { src: 'https://oss.example/a.jpg' } }).find('img')
  expect(picture.attributes('loading')).toBe('lazy')
  expect(picture.element.getAttributeNames().filter(name => ['loading', 'src'].includes(name))).toEqual([
    'loading',
    'src',
  ])
})
