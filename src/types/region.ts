/** A node of the tree of provinces, cities, counties and streets. */
export interface regionNode {
  id: string | number
  areaName: string
}
