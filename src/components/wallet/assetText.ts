import { $vFN } from '@/libs/facade'
import { unknownSum } from '@/libs/utils/sumText'
import { type Entry, leadingNumber } from '@/libs/utils/values'

/** So much of an asset kind as the platform shows that kind; "--" where the service didn't say how much. */
export const assetText = (typeId: Entry, value: Entry) =>
  Number.isFinite(leadingNumber(value))
    ? ($vFN.Tools.assetsTransformShow({ typeId: typeId ?? '', value }) ?? unknownSum)
    : unknownSum
