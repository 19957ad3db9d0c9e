import { readJson } from '../json'

export interface regionAddress {
  province: string
  provinceCode: string
  city: string
  cityCode: string
  region: string
  regionCode: string
  street: string
  streetCode: string
}

interface geocodedPlace {
  result?: {
    address_component?: { street_number?: string }
    ad_info?: { province?: string; city?: string; district?: string; adcode?: string }
    address_reference?: { town?: { id?: string; title?: string } }
  }
}

/** Reads the answer of the geocoding service. Nothing when a part of the region is missing. */
export function readRegion(text: unknown): { region: regionAddress; streetNumber: string | undefined } | undefined {
  const {
    ad_info: area,
    address_reference: near,
    address_component: address,
  } = readJson<geocodedPlace>(text)?.result ?? {}
  const code = String(area?.adcode)
  const region = {
    province: area?.province,
    provinceCode: `${code.slice(0, 2)}0000`,
    city: area?.city,
    cityCode: `${code.slice(0, 4)}00`,
    region: area?.district,
    regionCode: area?.adcode && code,
    street: near?.town?.title,
    streetCode: near?.town?.id,
  }
  if (Object.values(region).some(part => part == null)) return undefined
  return { region: region as regionAddress, streetNumber: address?.street_number }
}
