import { readJson } from '@/libs/json'
import { listOf } from '@/libs/utils/values'
import type { buyOption, productSpecs, selectSkuInfo, skuStock, spData } from '@/types/goods'

type Id = number | string | undefined

const isSame = (one: Id, other: Id) => String(one ?? '') === String(other ?? '')

/** A variant with its value of each option, in the options' order; "" where it has none. */
interface Variant {
  sku: skuStock
  values: string[]
}

/** Reads what the variants stand for, once for all choices. */
export function readVariants(options: readonly productSpecs[], skus: readonly skuStock[]): Variant[] {
  return skus.flatMap(sku => {
    const names = readJson<spData>(sku.spData)
    if (!Array.isArray(names?.keyIds) || !Array.isArray(names.idArray)) return []
    const valueById = new Map(names.keyIds.map((id, place) => [String(id), String(names.idArray[place] ?? '')]))
    return [{ sku, values: options.map(({ specsId }) => valueById.get(String(specsId)) ?? '') }]
  })
}

/** A value for each option, as far as chosen. `before`: the choice to come back to. */
export function firstChoice(options: readonly productSpecs[], before?: selectSkuInfo['selectIds'] | null): Id[] {
  return options.map(({ specsValueLst: values }, place) => {
    if (!before?.length) return values?.length === 1 ? values[0]?.specsValueId : undefined
    const kept = before[place]?.selectValue
    return kept === undefined ? undefined : values?.find(({ specsValueId }) => isSame(specsValueId, kept))?.specsValueId
  })
}

/** The options that still wait for a value. */
export const openOptions = (options: readonly productSpecs[], chosen: readonly Id[]) =>
  options.filter(({ specsValueLst }, place) => specsValueLst?.length && chosen[place] === undefined)

/** The variant that the choice names; none while an option is open, or when there is no such variant. */
export function matchOf(options: readonly productSpecs[], variants: readonly Variant[], chosen: readonly Id[]) {
  if (openOptions(options, chosen).length) return undefined
  return variants.find(({ values }) => values.every((value, place) => isSame(value, chosen[place])))?.sku
}

/**
 * For each value of each option, how many pieces there are of the variants that share it or any other part of the
 * choice; and whether one that fits the rest of the choice can be had.
 */
export function valuesLeft(options: readonly productSpecs[], variants: readonly Variant[], chosen: readonly Id[]) {
  const wanted = chosen.map(value => String(value ?? ''))
  const counts = options.map(() => ({ common: 0, own: new Map<string, { stock: number; isThere: boolean }>() }))

  for (const { sku, values } of variants) {
    const stock = Number(sku.stock) || 0
    if (!stock) continue

    let hits = 0
    let misses = 0
    for (const [place, value] of values.entries()) {
      if (value === wanted[place]) hits += 1
      else if (wanted[place]) misses += 1
    }
    for (const [place, value] of values.entries()) {
      const isHit = value === wanted[place]
      const isShared = hits > Number(isHit)
      const fits = misses === Number(!isHit && Boolean(wanted[place]))
      const count = counts[place]
      if (!count) continue
      const left = count.own.get(value) ?? { stock: 0, isThere: false }
      count.own.set(value, left)
      if (isShared) count.common += stock
      else left.stock += stock
      left.isThere ||= fits && stock > 0
    }
  }
  return options.map(({ specsValueLst }, place) =>
    listOf(specsValueLst).map(({ specsValueId }) => {
      const count = counts[place]
      const left = count?.own.get(String(specsValueId))
      return { stock: (count?.common ?? 0) + (left?.stock ?? 0), isThere: left?.isThere ?? false }
    }),
  )
}

const lists = (): selectSkuInfo['selectTrue'] => ({ obj: [], typeIds: [], typeNames: [], valIds: [], valNames: [] })

/** The choice as goods pages keep it. */
export function describeChoice(
  options: readonly productSpecs[],
  chosen: readonly Id[],
  bought: { buyOption: buyOption | null; buyNum: number },
): selectSkuInfo {
  const info: selectSkuInfo = { selectTrue: lists(), selectFalse: lists(), selectIds: [], ...bought }
  for (const [place, option] of options.entries()) {
    const id = chosen[place]
    info.selectIds.push({ specsId: option.specsId, selectValue: id })
    if (!option.specsValueLst?.length) continue

    const list = id === undefined ? info.selectFalse : info.selectTrue
    list.obj.push(option)
    list.typeIds.push(option.specsId)
    list.typeNames.push(option.specsName)
    list.valIds.push(id ?? null)
    list.valNames.push(option.specsValueLst.find(({ specsValueId }) => specsValueId === id)?.specsValue ?? null)
  }
  return info
}
