import type { MemberFacade, MerchantFacade, Side } from './facade'
import { Utils } from './utils'

type AnySide = MemberFacade | MerchantFacade | Side

const only = <T extends object>(kind: string, given: Partial<T> = {}) =>
  new Proxy(given as T, {
    get(members, name) {
      if (typeof name === 'string' && !(name in members)) throw new Error(`${kind}.${name} is not part of this test`)
      return Reflect.get(members, name)
    },
  })

/** For tests: a side that has the given members alone. A call to any other fails by its name. */
export function aSide<T extends AnySide>(given: { Http?: Partial<T['Http']>; Tools?: Partial<T['Tools']> } = {}): T {
  return { Http: only('Http', given.Http), Tools: only('Tools', given.Tools), Utils } as T
}
