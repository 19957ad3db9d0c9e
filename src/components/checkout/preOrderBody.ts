/** What asks for a pre-order of these lines. `orderForm`: 1 bought at once, 2 from a cart, 3 by instalments. */
export const preOrderBody = (orderItemLst: object[], orderForm = 1) => ({
  orderForm,
  orderItemLst,
  orderType: 1,
  isHaveProduct: 1,
})
