/** Asks for a goods of the mall's own, which several programmes sell. */
export const mallGoods = { url: 'mall-portal-api/api/product/getItem', key: 'productId', isToken: false }
