// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it } from 'vitest'
import { $vFN, type MemberFacade } from '@/libs/facade'
import type { requestOptions, responseEnvelope } from '@/libs/http/types'
import { aSide } from '@/libs/testing'
import RegionPicker from './RegionPicker.vue'
import { noRegion, type RegionLevel } from './region'

/** Ends a request for the regions under a code. */
let answers: Record<string, (names?: string[]) => Promise<unknown>>

beforeEach(() => {
  answers = {}
  const post = <T>({ data }: requestOptions) =>
    new Promise<responseEnvelope<T>>(resolve => {
      const { parentId } = data as { parentId: string }
      answers[parentId] = names => {
        const nodes = names?.map((areaName, at) => ({ id: Number(`${Number(parentId) || ''}${at + 1}`), areaName }))
        resolve(names ? { _ok: true, data: nodes as T } : { _ok: false })
        return flushPromises()
      }
    })
  Object.assign($vFN, aSide<MemberFacade>({ Http: { post } }))
})

async function open(level: RegionLevel, selected = noRegion()) {
  const drawn = mount(RegionPicker, { props: { level, selected, modelValue: false } })
  await drawn.setProps({ modelValue: true })
  const nodes = (column: number) => drawn.findAll(`.column:nth-child(${column + 1}) button`)
  return {
    drawn,
    names: (column: number) => nodes(column).map(node => node.text()),
    tap: (column: number, at: number) => nodes(column)[at]?.trigger('click'),
  }
}

it('chooses as deep as the level goes, and shows only what belongs to the latest tap', async () => {
  const { drawn, names, tap } = await open('region', { ...noRegion(), street: '旧街道', streetCode: '9' })
  await answers[0]?.(['甲省', '乙省', '丙省'])
  await tap(0, 0)
  await tap(0, 1)
  await answers[2]?.(['乙市'])
  await answers[1]?.(['甲市'])
  expect(names(1)).toEqual(['乙市'])

  // What could not be had can be asked for again.
  await tap(0, 2)
  await answers[3]?.()
  expect(names(1)).toEqual(['重新加载'])
  await tap(1, 0)
  await answers[3]?.(['丙市'])

  await tap(1, 0)
  await answers[31]?.(['丙县'])
  await tap(2, 0)
  const chosen = {
    province: '丙省',
    provinceCode: '3',
    city: '丙市',
    cityCode: '31',
    region: '丙县',
    regionCode: '311',
    street: '旧街道',
    streetCode: '9',
  }
  expect(drawn.emitted('change')).toEqual([[chosen]])
  expect(drawn.emitted('update:modelValue')).toEqual([[false]])
})

it('opens at the region that was chosen, down to a street outside the list', async () => {
  const selected = {
    ...noRegion(),
    province: '甲省',
    provinceCode: '1',
    cityCode: '11',
    regionCode: '111',
    streetCode: '-1',
  }
  const { drawn } = await open('street', selected)
  await answers[11]?.(['甲县'])
  await answers[111]?.(['甲街道'])
  expect(drawn.find('.column:last-child .marked').text()).toBe('其他街道')
})
