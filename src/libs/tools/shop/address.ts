import { type PickedPlace, services } from '@/runtime/services'
import type { MemberFacade } from '../../facade'
import { storage } from '../../storage'
import { isPlainRecord } from '../../utils/values'
import { readRegion, type regionAddress } from '../region'

/** A place with its administrative region. */
export interface cacheLocation extends regionAddress {
  /** True for a real place, false for the default one. */
  status?: boolean
  address?: string
  detailAddress?: string
  latitude: number | string
  longitude: number | string
}

export interface AddressTools {
  getCacheLocation(): Promise<cacheLocation>
  setCacheLocation(place: cacheLocation): void
  /** Longitude first. */
  getLocationToAddress(longitude: number, latitude: number, name?: string): Promise<cacheLocation>
  getLocation(): Promise<{ status: boolean; latitude?: number; longitude?: number }>
  /** A place as the map names it. Never answers when none is picked. */
  pickPlace(): Promise<PickedPlace>
  /** The same with its region, which the mall then takes for where the member is. */
  chooseLocation(): Promise<cacheLocation>
  toDefaultAddressInfo(): cacheLocation
}

const toDefaultAddressInfo = (): cacheLocation => ({
  latitude: '39.908824',
  longitude: '116.397350',
  detailAddress: '西长安街1号',
  province: '北京',
  provinceCode: '110000',
  city: '北京市',
  cityCode: '110100',
  region: '东城区',
  regionCode: '110101',
  street: '东华门街道',
  streetCode: '110101001',
})

const nowhere: regionAddress = {
  ...{ province: '', provinceCode: '', city: '', cityCode: '' },
  ...{ region: '', regionCode: '', street: '', streetCode: '' },
}

export function createAddressTools(fn: MemberFacade): AddressTools {
  const known = () => {
    const place = storage.get('cacheLocation')
    return isPlainRecord(place) && place.status ? place : undefined
  }

  const geocode = async (latitude: number, longitude: number) => {
    const answer = await fn.Http.post({
      url: 'mall-portal-api/api/lbs/location',
      data: { lat: latitude, lng: longitude },
      isToken: false,
      isErrorAlert: false,
    })
    return answer._ok ? readRegion(answer.data) : undefined
  }

  /** What the member may call a place on the map: its house, or the quarter around it. */
  async function lookUp(latitude: number, longitude: number) {
    const found = await geocode(latitude, longitude)
    if (!found) return []
    const { province, city, region, street } = found.region
    const address = [...new Set([province, city, region])].join('')
    return [
      { name: found.streetNumber ?? '', address: address + street },
      { name: street, address },
    ].filter(place => place.name)
  }

  return {
    async getCacheLocation() {
      const kept = known()
      if (kept) return kept

      const { status, longitude = 0, latitude = 0 } = await fn.Tools.getLocation()
      const place = status
        ? await fn.Tools.getLocationToAddress(longitude, latitude)
        : { ...toDefaultAddressInfo(), status: false }

      // The device may take its time: a place that the member picked meanwhile stays.
      const picked = known()
      if (picked) return picked
      fn.Tools.setCacheLocation(place)
      return place
    },

    setCacheLocation: place => storage.set('cacheLocation', place),

    async getLocationToAddress(longitude, latitude, name) {
      const found = await geocode(latitude, longitude)
      const address = name || found?.streetNumber
      if (!found || address == null) return { ...toDefaultAddressInfo(), status: false }
      return { status: true, address, latitude, longitude, ...found.region }
    },

    getLocation: () =>
      services.getLocation().then(
        position => ({ ...position, status: true }),
        () => ({ status: false }),
      ),

    pickPlace: () => services.chooseLocation({ lookUp }).catch(() => new Promise<never>(() => {})),

    async chooseLocation() {
      const { longitude, latitude, name } = await fn.Tools.pickPlace()
      const found = await fn.Tools.getLocationToAddress(longitude, latitude, name)
      // The member knows where they are, also when the region of the place can't be had.
      const place = found.status ? found : { ...nowhere, address: name, latitude, longitude, status: true }
      fn.Tools.setCacheLocation(place)
      return place
    },

    toDefaultAddressInfo,
  }
}
