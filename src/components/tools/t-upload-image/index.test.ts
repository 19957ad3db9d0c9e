// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { h, reactive } from 'vue'
import { $vFN, type MemberFacade } from '@/libs/facade'
import { onPage } from '@/libs/mixins/testPage'
import { aSide } from '@/libs/testing'
import type { uploadedPic } from '@/libs/tools/global/media'
import { notices } from '@/runtime/notices'
import { pageKey } from '@/runtime/page'
import { services } from '@/runtime/services'
import tUploadImage from './index.vue'

const online = (name: string) => `https://oss.example/${name}`
/** Ends the upload of a picture that is under way. */
let ends: Record<string, (isUploaded: boolean) => Promise<unknown>>

beforeEach(() => {
  ends = {}
  notices.questions = []
  const uploadPic = vi.fn(
    ([path = '']: string[]) =>
      new Promise<uploadedPic[]>(resolve => {
        ends[path] = status => {
          resolve([{ url: status ? online(path) : path, status, online: false }])
          return flushPromises()
        }
      }),
  )
  const isLocalImage = (path: string) => !path.startsWith('https:')
  Object.assign($vFN, aSide<MemberFacade>({ Tools: { uploadPic, isLocalImage } }))
})

function anUploader(start: string[] = [], props: object = {}) {
  const held = reactive({ list: start })
  const update = (list: string[]) => {
    held.list = list
  }
  const { page } = onPage(() => {})
  const drawn = mount(() => h(tUploadImage, { ...props, modelValue: held.list, 'onUpdate:modelValue': update }), {
    global: { provide: { [pageKey as symbol]: page } },
  })
  const control = drawn.getComponent(tUploadImage)
  async function pick(...files: { path: string; size?: number }[]) {
    vi.spyOn(services, 'chooseImages').mockResolvedValue(
      files.map(({ path, size = 1 }) => ({ path, size, width: 1, height: 1 })),
    )
    await drawn.get('[aria-label=添加图片]').trigger('click')
    await flushPromises()
  }
  return { held, drawn, pick, fault: () => (control.vm as unknown as { fault(): string }).fault() }
}

it('puts addresses in place of pictures, failed ones behind them, and tries again', async () => {
  const { held, drawn, pick, fault } = anUploader([online('old')])
  await pick({ path: 'a' }, { path: 'b' })
  expect(fault()).toBe('图片正在上传，请稍候')

  await ends.a?.(false)
  await ends.b?.(true)
  expect(held.list).toEqual([online('old'), online('b'), 'a'])
  expect(fault()).toContain('上传失败')

  await drawn.get('[aria-label$=重试]').trigger('click')
  await ends.a?.(true)
  expect(held.list).toEqual([online('old'), online('b'), online('a')])
  expect(fault()).toBe('')
})

it('brings nothing back that was taken away or replaced, also while it uploads', async () => {
  const { held, drawn, pick, fault } = anUploader()
  await pick({ path: 'a' }, { path: 'b' })
  await drawn.get('[aria-label=删除图片1]').trigger('click')
  await ends.a?.(true)
  await ends.b?.(false)
  expect(held.list).toEqual(['b'])

  held.list = [online('fresh')]
  await pick({ path: 'c' })
  await ends.c?.(true)
  expect(held.list).toEqual([online('fresh'), online('c')])
  expect(fault()).toBe('')
})

it('takes pictures up to the size and the number given', async () => {
  const { held, drawn, pick } = anUploader([], { size: 2, count: 2 })
  await pick({ path: 'a', size: 2_000_000 }, { path: 'b', size: 2_000_001 })
  expect(held.list).toEqual(['a'])
  expect(notices.questions[0]?.content).toBe('1张图片上传失败，图片不可大于2MB')

  await pick({ path: 'c' })
  expect(services.chooseImages).toHaveBeenLastCalledWith({ count: 1 })
  expect(drawn.find('[aria-label=添加图片]').exists()).toBe(false)
})
