import { demoSettings } from '@/settings'

/**
 * Records name the platform's own files by path, so that they hold on every port. An answer carries them as full
 * addresses, also inside texts that hold JSON or HTML.
 */
export const withAddresses = (json: string, origin: string) =>
  json.replaceAll(/"\/(media|static-resource)(?=[/"\\])/g, `"${origin}/$1`)

/** Address of a page of the mall on the web. */
export const pageAddress = (origin: string, route: string) => `${origin}/${demoSettings.platformId}#/${route}`
