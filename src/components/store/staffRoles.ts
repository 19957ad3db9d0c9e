import type { Entry } from '@/libs/utils/values'

const roles = [
  { name: '创始人' },
  { name: '老板', help: '老板：具有全部功能与资金操作权限' },
  { name: '员工', help: '员工：无资产、员工管理、设置的权限，其他功能正常使用' },
]

/** What somebody is in a store, by their `staffType`. Other roles than these have no name. */
export const roleOf = (staffType: Entry): { name: string; help?: string } =>
  (staffType !== '' && staffType != null && roles[Number(staffType)]) || { name: '' }
