import type { MemberFacade } from '../../facade'

/** A place with its administrative region. */
export interface cacheLocation {
  /** True for a real place, false for the default one. */
  status?: boolean
  address?: string
  detailAddress?: string
  latitude: number | string
  longitude: number | string
  province: string
  provinceCode: string
  city: string
  cityCode: string
  region: string
  regionCode: string
  street: string
  streetCode: string
}

export interface AddressTools {
  getCacheLocation(): Promise<cacheLocation>
  setCacheLocation(place: cacheLocation): void
  /** Longitude first. */
  getLocationToAddress(longitude: number, latitude: number, name?: string): Promise<cacheLocation>
  getLocation(): Promise<{ status: boolean; latitude?: number; longitude?: number }>
  /** Never answers when the member picks no place. */
  chooseLocation(): Promise<cacheLocation>
  toDefaultAddressInfo(): cacheLocation
}

export declare function createAddressTools(fn: MemberFacade): AddressTools
