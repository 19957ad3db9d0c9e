import type { orderDoctor } from '@/types/order'
import { photo } from '../pictures/photo'
import { type Area, inDomain, service, signedIn } from '../service'
import { findOrder } from './order'

/** Every other order went through the doctor who answers by WeChat. */
export const area: Area = {
  services: inDomain('DOCTOR_STORE_DOMAIN', [
    service('plugin/doctor-store/frontend/member/doctorInfo', signedIn, (call, { orderNo }: { orderNo: string }) => {
      const { id, orderFlow } = findOrder(call, orderNo)
      const isWaiting = ['待发货', '待收货'].includes(orderFlow.stateDesc)
      const write_off_code = isWaiting ? `HX${id}0826` : ''
      const doctor: orderDoctor =
        Number(id) % 2
          ? { type: 1, mobile: '13900001234', department_name: '中医科', name: '李医生' }
          : { type: 2, qr_code: photo('phone', 'mint', 'stand'), department_name: '营养科', name: '陈医生' }
      return { ...doctor, write_off_code }
    }),
  ]),
}
