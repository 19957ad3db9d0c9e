import { beforeEach, expect, it, vi } from 'vitest'
import { localFile } from '@/runtime/localFile'
import type { posterContext, posterViewConfig } from '@/types/poster'
import { appValues } from '../appValues'
import { $vFN, type MemberFacade, type Side } from '../facade'
import type { responseEnvelope, staticAnswer } from '../http/types'
import { aSide } from '../testing'
import { createPosterTools } from './global/poster'
import { createPosterTemplateTools } from './shop/posterTemplate'

const broken = new Set<string>()
const { posterConfigParse } = createPosterTools(
  aSide<Side>({
    Tools: { fileDownloadImage: async source => (source && !broken.has(source) ? `local ${source}` : undefined) },
  }),
)

beforeEach(() => {
  broken.clear()
  appValues.$STATIC_RESOURCE_DOMAIN = 'https://static.example/'
})

const aView = (name: string, config: Partial<posterViewConfig>) => ({
  name,
  id: name,
  config: { applyType: 'text', x: 0, y: 0, width: 10, height: 10, ...config } as posterViewConfig,
})
const aPoster = (...view: posterContext['view']): posterContext => ({ box: { width: 100, height: 100 }, view })
const chosen = localFile(new Blob(['picture']))
const seat = 'local https://static.example/images/image-default-seat.png'

it('fills texts by name and keeps those of the template where there is no value', async () => {
  const config = aPoster(
    aView('name', { text: 'Name' }),
    aView('name', { text: 'Name too' }),
    aView('price', { beforeText: '￥' }),
    aView('sold', { text: 'few' }),
  )
  const option = { name: 'Shoe', price: (view: posterContext['view'][0]) => `${view.config.beforeText}9`, sold: 0 }

  const filled = await posterConfigParse({ config, option })

  expect(filled.view?.map(view => view.config.text)).toEqual(['Shoe', 'Shoe', '￥9', 'few'])
  expect(config.view[0]?.config.text).toBe('Name')
})

it.each([
  ['an address without scheme', '//cdn.example/a.png', 'local https://cdn.example/a.png'],
  ['a file of the device', chosen, `local ${chosen}`],
  ['a stand-in for a file of an earlier run', 'blob:http://mall.example/1', seat],
  ['a drawn picture', 'data:image/png;base64,AAAA', 'local data:image/png;base64,AAAA'],
  ['the template’s own picture', undefined, 'local https://cdn.example/own.png'],
  ['a stand-in for one that does not load', 'https://cdn.example/gone.png', seat],
])('draws %s', async (_, cover, source) => {
  broken.add('https://cdn.example/gone.png')
  const config = aPoster(aView('cover', { applyType: 'image', img: 'https://cdn.example/own.png' }))

  const filled = await posterConfigParse({ config, option: cover ? { cover } : null })

  expect(filled.view?.[0]?.config.img).toBe(source)
})

it('has a stand-in for each kind of picture, and an empty place when even that is gone', async () => {
  const views = (['face', 'qrcode', undefined] as const).map(imageType => aView('', { applyType: 'image', imageType }))
  broken.add('https://static.example/images/image-default-face.png')

  const filled = await posterConfigParse({ config: aPoster(...views) })

  expect(filled.view?.map(view => view.config.img)).toEqual([
    '',
    'local https://static.example/images/image-default-qrcode.png',
    seat,
  ])
})

it('answers what is no template unfilled', async () => {
  const failure = { _ok: false } as unknown as posterContext

  expect(await posterConfigParse({ config: failure, option: { name: 'Shoe' } })).toEqual(failure)
})

it.each([
  ['the tenant’s template', 2, JSON.stringify(aPoster()), undefined],
  ['the built-in one', 2, undefined, 'https://static.example/poster/template-recom-1/config.json'],
  ['the built-in one for an unreadable text', 1, '{', 'https://static.example/poster/template-goods-1/config.json'],
  ['nothing for an unknown type', 3, undefined, 'https://static.example/'],
])('fetches %s', async (_, type, posterContext, fetched) => {
  const file = vi.fn(async <T>(_: { domain: string; url: string }) => ({ _ok: false }) as staticAnswer<T>)
  const post = async <T>() => ({ _ok: true, data: posterContext && { posterContext } }) as responseEnvelope<T>
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post, static: file as MemberFacade['Http']['static'] } }))

  const template = await createPosterTemplateTools($vFN).getPosterTemplate({ type })

  expect(template).toEqual(fetched ? { _ok: false } : aPoster())
  expect(file.mock.calls.map(([{ domain, url }]) => (domain + url).replace(/\?timestamp=\d+$/, ''))).toEqual(
    fetched ? [fetched] : [],
  )
})

it('waits a few seconds at most, however many pictures hang', async () => {
  vi.useFakeTimers()
  const tools = createPosterTools(
    aSide<Side>({
      Tools: {
        fileDownloadImage: source => (source?.includes('slow') ? new Promise(() => {}) : Promise.resolve('there')),
      },
    }),
  )
  const views = [1, 2, 3, 4].map(at => aView(`${at}`, { applyType: 'image', img: `https://slow.example/${at}.png` }))
  const filling = tools.posterConfigParse({ config: aPoster(...views) })

  await vi.advanceTimersByTimeAsync(5000)
  vi.useRealTimers()

  expect((await filling).view?.map(view => view.config.img)).toEqual(['there', 'there', 'there', 'there'])
})
