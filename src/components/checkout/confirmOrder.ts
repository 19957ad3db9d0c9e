import { computed, ref, shallowRef, watch } from 'vue'
import { $vFN } from '@/libs/facade'
import { useForm } from '@/libs/mixins/form'
import { usePageBase } from '@/libs/mixins/pageBase'
import { isUnanswered, type Refusal, sendFor } from '@/libs/mixins/request'
import { onceSeen } from '@/libs/pageWork'
import { $store } from '@/libs/store'
import { isPhone } from '@/libs/utils'
import { isOn } from '@/libs/utils/values'
import { showToast, tellNoNetwork } from '@/runtime/notices'
import { currentPage } from '@/runtime/page'
import type { preOrder, preOrderItem } from '@/types/checkout'
import { type OrderProgrammeKey, orderProgramme } from '../order/programmes'
import { noteOf } from './notes'
import { tellPlaced, usePlacing } from './placing'
import { preOrderServices, usePreOrder } from './preOrder'

export interface ConfirmOptions {
  type: OrderProgrammeKey
  /** What the pages after this one take the order for, if not `type`. */
  payAs?: string
  /** Commits the pre-order, if not the programme's own service. */
  commit?: ReturnType<typeof preOrderServices>['commit']
}

type Placed = { orderNo?: string; isNeedPay?: number } | null

/** Missing where nothing is delivered. */
const deliveryOf = (order?: preOrder) => Number(order?.deliveryType) || 0

/** What the member agrees to by ordering. */
const agreed = ({ payAmount, deliveryType, memberReceiveAddress, offlineAddress }: preOrder) =>
  JSON.stringify([payAmount, deliveryType, memberReceiveAddress, offlineAddress])

/** A page on which the member checks a pre-order and makes it an order, once. */
export function useConfirmOrder({ type, payAs = type, commit }: ConfirmOptions) {
  const page = currentPage()
  const programme = orderProgramme(type)
  const services = preOrderServices(type)
  const { key, order, read, isReading, isStale, submit, change, ...preOrder } = usePreOrder(services)
  /** The delivery that the member looks at. The pre-order may have another one still. */
  const deliveryType = ref<number>()
  const showDelivery = () => {
    deliveryType.value = deliveryOf(order.value)
  }
  watch(order, showDelivery)

  const placing = usePlacing(() => key)
  /**
   * An order with nothing to pay takes its points by being placed. Whoever gave up waiting comes back with another pre-order,
   * so this doubt isn't tied to one.
   */
  const exchange = usePlacing(() => `${type} without payment`)
  const isExchange = computed(() => Number(order.value?.payAmount) === 0)
  const isUnsure = computed(() => placing.isUnsure.value || (isExchange.value && exchange.isUnsure.value))

  const { blame, check } = useForm({})
  // The field lies in the app's state, so the form can't see that it changes.
  watch(
    () => $store.get_selfDeliveryContact.mobile,
    () => check(),
  )

  const noteKey = ({ orderItemKey }: preOrderItem) => (programme.isSingleNote ? key : orderItemKey)
  const notes = shallowRef<Record<string, string>>({})
  function readNotes() {
    const items = order.value?.itemCacheList ?? []
    notes.value = Object.fromEntries(items.map(item => [item.orderItemKey, noteOf(noteKey(item))]))
  }
  watch(order, readNotes)

  /** A supplier hasn't answered: the freight that shows may be the one to another address. */
  let isFreightOpen = false

  /** Suppliers of this kind tell their freight when asked to. */
  async function updateFreights({ itemCacheList }: preOrder) {
    isFreightOpen = false
    const supplied = itemCacheList.filter(({ orderProductLst }) => {
      const [first] = orderProductLst ?? []
      return isOn(first?.isScm) && isOn(first?.scmType)
    })
    for (const { linkId } of supplied) {
      const answer = await sendFor(page, {
        url: 'plugin/veskor/frontend/order/updateOrderFreight',
        domain: 'VESKOR_DOMAIN',
        data: { confirmOrderKey: key, linkId },
        isShowLoad: true,
      })
      isFreightOpen ||= isUnanswered(answer)
    }
    return supplied.length > 0
  }

  /** A pre-order that can still be read may have been ordered all the same. One that can't be is among the orders. */
  async function lookAgain(prepare?: typeof updateFreights) {
    if ((await read(prepare)) === false && placing.isUnsure.value) toOrders()
  }

  function toOrders() {
    if (!page.isTop()) return
    page.replace('packOrder/mergeList/index', { type: payAs })
    onceSeen(exchange.seen)
  }

  const base = usePageBase({
    pageScrollThreshold: 50,
    _onPullDownRefresh: exchange.look,
    async _onMounted() {
      base.pageNavigatorTitle = `${$vFN.Tools.getAuthAppItemName(programme.appOrderCode)}确认订单`
      if (placing.look()) return toOrders()
      exchange.lookForDoubt()
      readNotes()
      await lookAgain(updateFreights)
    },
  })

  function faultOf({ memberReceiveAddress, offlineAddress, isSupportReceiveAddress, ...found }: preOrder) {
    const isSent = deliveryType.value === 2
    const isPickedUp = deliveryType.value === 3
    // The choice under the chosen tab is still open.
    if (deliveryType.value !== deliveryOf(found)) return isPickedUp ? '请选择自提地址' : '请选择收货地址'
    if (isPickedUp && !programme.isPickedUpAtStore && !offlineAddress) return '请选择自提地址'
    if (isSent && !memberReceiveAddress) return '请选择收货地址'
    if (isSent && !isOn(isSupportReceiveAddress)) return '当前收货地址不支持配送'
    const { mobile } = $store.get_selfDeliveryContact
    if (isPickedUp && !mobile) return blame('pickUpMobile', '自提预留手机号不能为空')
    if (isPickedUp && !isPhone(mobile)) return blame('pickUpMobile', '自提预留手机号格式不正确')
    return ''
  }

  function toPay(placed: Placed) {
    if (tellPlaced(page)) return
    const path = programme.payPath ?? '/packOrder/pay/index'
    $vFN.Tools.toLink({ path, query: { id: placed?.orderNo, type: payAs, isNeedPay: placed?.isNeedPay } })
  }

  function refused(answer: Refusal) {
    const { _failType, _failMessage, message } = answer
    // The login page has taken this one's place.
    if (_failType === 'NotLogin') return
    // An earlier answer may have come meanwhile.
    if (placing.look()) return toOrders()
    if (placing.isUnsure.value) return lookAgain()
    page.replace('packOrder/payError/index', { msg: encodeURIComponent(message || _failMessage || '') })
  }

  /** Answers whether what the member agreed to still holds; else they are told. */
  async function isCurrent(found: preOrder) {
    if (!isStale.value && !isFreightOpen) return true
    const isOpen = await read(isFreightOpen ? updateFreights : undefined)
    if (isOpen === undefined || isFreightOpen) tellNoNetwork()
    // Something may have been chosen meanwhile, whose sum doesn't show yet.
    if (!isOpen || isFreightOpen || isReading.value || isStale.value || !order.value) return false
    const isSame = agreed(order.value) === agreed(found)
    if (!isSame) showToast({ title: '订单信息有变化，请核对后再提交' })
    return isSame
  }

  /** `isAgain`: the member knows that there may be an order already. */
  async function submitOrder(isAgain = false) {
    const found = order.value
    if (!found || isReading.value) return
    // Another window may have ordered it.
    if (placing.look()) return toOrders()
    exchange.lookForDoubt()
    if ((isUnsure.value && !isAgain) || !(await isCurrent(found))) return

    const orderItemLst = found.itemCacheList.map(item => ({
      customerNote: notes.value[item.orderItemKey],
      orderItemKey: item.orderItemKey,
    }))
    const contact = deliveryOf(found) === 3 && { offlineMobile: $store.get_selfDeliveryContact.mobile }
    const request = { ...(commit ?? services.commit), data: { confirmOrderKey: key, orderItemLst, ...contact } }
    const place = () => placing.place<Placed>(() => sendFor(page, request))
    await submit({
      lost: 'repeat',
      fault: faultOf(found),
      request: () => (isExchange.value ? exchange.place(place) : place()),
      done: placed => (placing.isUnsure.value ? lookAgain() : toPay(placed)),
      refused,
    })
  }

  return {
    ...preOrder,
    base,
    key,
    order,
    isReading,
    change,
    deliveryType,
    notes,
    noteKey,
    isUnsure,
    toOrders,
    submitOrder,
    async chooseDelivery(choice: object) {
      if (!(await change('delivery', choice))) showDelivery()
    },
  }
}
