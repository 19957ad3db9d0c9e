/** What lists of goods can be ordered by, as their services take it. */
export const goodsOrders = [
  { text: '综合', sortColumn: 0, sortRule: 0 },
  { text: '新品', sortColumn: 2, sortRule: 0 },
  { text: '销量从底到高', sortColumn: 1, sortRule: 2 },
  { text: '销量从高到底', sortColumn: 1, sortRule: 1 },
  { text: '价格从底到高', sortColumn: 3, sortRule: 2 },
  { text: '价格从高到底', sortColumn: 3, sortRule: 1 },
] as const
