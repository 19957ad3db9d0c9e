import type { AppPath } from '@/types/link'

/** What a role in the device programme gives: its name and the services that belong to it. */
interface DeviceRole {
  identity: string
  info: string
  /** The balance that starts are paid from. */
  money?: string
  /** That balance can be paid into. */
  canRecharge?: boolean
  income?: string
  /** How many starts are left today. */
  count?: string
  /** Starts a device. */
  scan?: string
  /** Where a start can be looked up. */
  starts?: AppPath
}

const devices = '/plugins/orbitan/equipment-center/my-device/index'

const deviceRoles: Record<string, DeviceRole> = {
  admin: {
    identity: '设备管理员',
    info: 'admin/info',
    count: 'admin/count',
    scan: 'admin/deviceUp',
    starts: '/plugins/orbitan/equipment-center/start-record/index',
  },
  clerk: { identity: '店员', info: 'clerk/info', money: 'clerk/money', scan: 'clerk/deviceUp', starts: devices },
  shopkeeper: {
    identity: '店长',
    info: 'shopkeeper/info',
    money: 'shopkeeper/money',
    canRecharge: true,
    scan: 'shopkeeper/deviceUp',
    starts: devices,
  },
  agent: { identity: '分润方', info: 'agent/info', income: 'agent/income' },
  area_agent: { identity: '区域代理', info: 'areaAgent/info', income: 'agent/income' },
  factory: { identity: '工厂', info: 'factory/info', scan: 'factory/deviceUp' },
}

/** What a member's roles give together. Of what several of them have, the last one's counts. */
export const standingOf = (roles: readonly string[]): Partial<DeviceRole> =>
  Object.assign({}, ...roles.map(code => (Object.hasOwn(deviceRoles, code) ? deviceRoles[code] : undefined)))

/** The roles that look after a shop's devices, under whose names the services for them stand. */
export const shopRolesOf = (roles: readonly string[]) => roles.filter(code => code === 'clerk' || code === 'shopkeeper')
