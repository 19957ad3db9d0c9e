import { optionalChain } from './utils'

/** What stands at a dotted path of a record. */
type At<Row, Path extends string> = Path extends `${infer Key}.${infer Rest}`
  ? At<NonNullable<Row[Key & keyof Row]>, Rest>
  : Row[Path & keyof Row]

/** Answers a record, or what stands at a dotted path in it; `None` while there is no record. */
export interface Reader<Row, None = undefined> {
  (): Row | null
  <Path extends string>(path: Path): At<Row, Path> | None | undefined
}

export const reader = <Row, None = undefined>(record: () => Row | null, none?: None) =>
  ((path?: string) => {
    const whole = record()
    if (!path) return whole
    return whole ? optionalChain(whole, path) : none
  }) as Reader<Row, None>
