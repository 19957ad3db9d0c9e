import { readonly, ref, shallowRef } from 'vue'
import type { requestOptions } from '@/libs/http/types'
import { tellReason, thereIsNone } from '@/libs/mixins/pageCore'
import { isUnanswered, reasonOf, sendFor } from '@/libs/mixins/request'
import { useSubmit } from '@/libs/mixins/submit'
import { cloneLoop } from '@/libs/utils'
import { listOf } from '@/libs/utils/values'
import { currentPage } from '@/runtime/page'
import type { checkoutAddress, preOrder, preOrderItem, preOrderUpdate } from '@/types/checkout'
import { type OrderProgrammeKey, orderProgramme } from '../order/programmes'

const updateTypes = { delivery: 11, invoice: 12, asset: 13, coupon: 14, storedValue: 51, redPacket: 52 }

export type Change = keyof typeof updateTypes

type Service = Pick<requestOptions, 'url' | 'domain'>

/** Where a programme's pre-orders are created, read, updated and committed. */
export function preOrderServices(type: OrderProgrammeKey): Record<'create' | 'read' | 'update' | 'commit', Service> {
  const { domain, confirm } = orderProgramme(type)
  const service = (name: string, isOwn = false): Service =>
    confirm && isOwn
      ? { url: `${confirm.base}/${name}ConfirmOrder`, domain }
      : { url: `mall-portal-api/api/member/order/${name}ConfirmOrder` }
  return {
    create: service('init', true),
    read: service('get', confirm?.isRead),
    update: service('update', confirm?.isUpdated),
    commit: service('commit', true),
  }
}

/** Lays the member's choice into an update, where the service looks for it. */
export function withChoice(update: preOrderUpdate, choice: object): preOrderUpdate {
  const complete = cloneLoop(update)
  Object.assign(complete.data.orderItemLst?.[0] ?? complete.data, choice)
  return complete
}

/** Where nothing is chosen yet a record may come all the same, with empty fields. */
const placeOf = (place?: checkoutAddress | null) => (place?.province || place?.detailAddress ? place : undefined)

/** Empty lists and places may come as something else. */
const tidy = (found: preOrder): preOrder => ({
  ...found,
  memberReceiveAddress: found.memberReceiveAddress?.province ? found.memberReceiveAddress : undefined,
  offlineAddress: placeOf(found.offlineAddress),
  itemCacheList: listOf(found.itemCacheList).map(item => ({
    ...item,
    orderProductLst: listOf(item.orderProductLst),
    couponCacheLst: listOf(item.couponCacheLst),
    integralTypeLst: listOf(item.integralTypeLst),
    integralTypeDeductLst: listOf(item.integralTypeDeductLst),
    promotionCacheList: listOf(item.promotionCacheList),
  })),
})

/**
 * The pre-order whose key the page was opened with, unless it has one of its own. The platform works out every sum: each
 * change is followed by a read.
 */
export function usePreOrder(services: Record<'read' | 'update', Service>, ownKey?: () => string) {
  const page = currentPage()
  const { key = '' } = page.query
  const keyNow = ownKey ?? (() => key)
  const order = shallowRef<preOrder>()
  const isReading = ref(false)
  /** The last read failed, so the sums that show may not be the ones to pay. */
  const isStale = ref(false)
  const { isBusy, submit } = useSubmit()
  let newest = 0

  /**
   * Only the read that was started last counts. `prepare` may change the pre-order before the member sees it, and answers
   * whether it did. Answers whether the service has the pre-order, nothing if it can't be reached.
   */
  async function read(prepare?: (found: preOrder) => Promise<boolean>): Promise<boolean | undefined> {
    newest += 1
    const mine = newest
    isReading.value = true
    const answer = await sendFor<preOrder | null>(page, { ...services.read, data: { confirmOrderKey: keyNow() } })
    const found = answer._ok && answer.data && tidy(answer.data)
    if (found && (await prepare?.(found))) return read()
    if (mine === newest) {
      isReading.value = false
      isStale.value = !found
      tellReason(page, order, found ? undefined : answer._ok ? thereIsNone : reasonOf(answer))
      if (found) order.value = found
    }
    return isUnanswered(answer) ? undefined : Boolean(found)
  }

  const updateOf = (change: Change, item?: preOrderItem): preOrderUpdate => ({
    ...services.update,
    isShowLoad: true,
    data: {
      confirmOrderKey: keyNow(),
      updateType: updateTypes[change],
      extendInfo: order.value?.extendInfo,
      ...(item && { orderItemLst: [{ orderItemKey: item.orderItemKey }] }),
    },
  })

  return {
    key,
    order,
    read,
    isReading: readonly(isReading),
    isStale: readonly(isStale),
    updateOf,
    isBusy,
    submit,

    /** Answers whether the service has taken the choice. */
    change: (what: Change, choice: object, item?: preOrderItem) =>
      submit({ lost: 'repeat', request: withChoice(updateOf(what, item), choice), renew: () => void read() }),
  }
}

export type PreOrder = ReturnType<typeof usePreOrder>
