import type { regionAddress } from '@/libs/tools/region'
import { joined } from '@/libs/utils/labelled'

const parts = ['province', 'city', 'region', 'street'] as const
const titles = ['省', '市', '区县', '乡镇街道']

/** How far down a region is chosen. */
export const regionLevels = { province: 1, city: 2, region: 3, street: 4 }
export type RegionLevel = keyof typeof regionLevels

/** The fields of a region from the province down, as deep as the level goes. */
export const partsOf = (level: RegionLevel) => parts.slice(0, regionLevels[level])

export const noRegion = (): regionAddress => ({
  province: '',
  provinceCode: '',
  city: '',
  cityCode: '',
  region: '',
  regionCode: '',
  street: '',
  streetCode: '',
})

/** The region of a record that has further fields. */
export const regionOf = (record: regionAddress): regionAddress => {
  const region = noRegion()
  for (const field of Object.keys(region) as (keyof regionAddress)[]) region[field] = record[field] ?? ''
  return region
}

/** Empty without a province. */
export const regionText = (region?: Partial<regionAddress> | null) =>
  region?.province
    ? joined(
        parts.map(part => region[part]),
        ' ',
      )
    : ''

export const regionPlaceholder = (level: RegionLevel) => `请选择${titles.slice(0, regionLevels[level]).join('、')}`
