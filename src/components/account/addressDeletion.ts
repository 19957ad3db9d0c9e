/** Asks first. For `submit`. */
export const addressDeletion = (id: unknown) => ({
  question: '确认删除该地址么？',
  request: { url: 'mall-portal-api/api/member/address/delete', data: { ids: [id] } },
  success: '删除成功',
})
