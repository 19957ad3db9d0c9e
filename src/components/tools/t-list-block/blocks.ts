/** The stretches that a long list is drawn in. */
export const inBlocks = <Row>(rows: readonly Row[], length: number) =>
  Array.from({ length: Math.ceil(rows.length / length) }, (_, at) => rows.slice(at * length, (at + 1) * length))
