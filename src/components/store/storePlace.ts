import { $oFN } from '@/libs/facade'
import type { regionAddress } from '@/libs/tools/region'
import { noRegion } from '../form/region'

/** Where a store is: a point on the map, and what its owner calls it. */
export interface StorePlace {
  lat: number | string
  lng: number | string
  /** As the owner writes it. */
  locationName: string
  /** As the map has it. */
  locationAddress: string
}

export const noPlace = (): StorePlace => ({ lat: '', lng: '', locationName: '', locationAddress: '' })

export const placeRules = [
  { name: 'place.locationAddress', rule: ['required'], msg: ['请定位您店铺所在的位置'] },
  { name: 'place.locationName', rule: ['required'], msg: ['请输入您店铺的详细地址'] },
] as const

/** The region around the place; empty, with the reason, where there is none to be found. */
export async function regionOf({ lat, lng }: StorePlace): Promise<{ region: regionAddress; message?: string }> {
  const found = await $oFN.Tools.latAndLngToAddress(Number(lat), Number(lng))
  return 'message' in found ? { region: noRegion(), message: found.message } : { region: found }
}
