import { ref, shallowRef } from 'vue'
import { tellPlaced, usePlacing } from '@/components/checkout/placing'
import { preOrderServices } from '@/components/checkout/preOrder'
import { preOrderBody } from '@/components/checkout/preOrderBody'
import { toConfirm } from '@/components/checkout/toConfirm'
import { confirmPath } from '@/components/order/programmes'
import { $vFN } from '@/libs/facade'
import { sendFor, tellFailure } from '@/libs/mixins/request'
import { type Submission, useSubmit } from '@/libs/mixins/submit'
import { onceSeen } from '@/libs/pageWork'
import { isOn } from '@/libs/utils/values'
import { showToast } from '@/runtime/notices'
import { currentPage } from '@/runtime/page'
import type { buyOption, goodsDetail, selectSkuInfo } from '@/types/goods'
import type { Flag } from '@/types/member'
import { goodsOf, type PreOrderAnswer, type SaleProgramme } from '../saleProgramme'

/** What a purchase popup is opened with. */
export interface PurchaseRequest {
  /** The goods, as its programme numbers it. */
  id: number | string
  /** Travels with the order. */
  extendInfo?: object | null
  /** An earlier choice on the page. */
  before?: selectSkuInfo['selectIds'] | null
  /** The one button that the member pressed on the page. Both show without it. */
  only?: 'cart' | 'buy'
  /** A team to join, and how many belong to it. */
  team?: { id: number | string; size?: number | string }
}

/** Loads a goods for buying it, keeps the choice, and checks it before anything is sent. */
export function usePurchase(programme: () => SaleProgramme) {
  const shown = ref(false)
  const request = shallowRef<PurchaseRequest>()
  const goods = shallowRef<goodsDetail>()
  const choice = shallowRef<selectSkuInfo>()
  const { isBusy, submit } = useSubmit()
  /** Names the button that was tapped last. */
  const tapped = ref('')
  const page = currentPage()
  const service = () => programme().preOrder ?? preOrderServices(programme().orderType).create
  // The same goods may be sold under several programmes.
  const placing = usePlacing(() => `${service().url} ${request.value?.id}`)
  let asked: PurchaseRequest | undefined

  /** For a sheet with two buttons: the tapped one turns. */
  function submitBy<Data>(button: string, given: Submission<Data>) {
    tapped.value = button
    return submit(given)
  }

  return {
    shown,
    request,
    goods,
    choice,
    isBusy,
    submitBy,
    turns: (button: string) => isBusy.value && tapped.value === button,

    /** What the service answers. Nothing opens without it, and the member is told why. */
    async load(given: PurchaseRequest): Promise<unknown> {
      asked = given
      const { key, isToken: _, ...service } = programme().detail
      const answer = await sendFor<unknown>(page, { ...service, data: { [key]: given.id }, isShowLoad: true })
      if (asked !== given || !page.isTop()) return undefined
      if (!answer._ok) return void tellFailure(answer)

      const found = goodsOf(programme(), answer.data)
      if (!found) return void showToast({ title: '商品不存在' })
      request.value = given
      goods.value = found
      choice.value = undefined
      placing.look()
      return answer.data
    },

    /** An order of this goods may have been placed, though the answer never came. */
    isUnsure: placing.isUnsure,

    /** Orders, or makes the pre-order, and leads on. `isAgain`: the member knows that there may be an order already. */
    async buy(line: { buyNum: number; productId?: number | string; productSkuId: number | string }, isAgain = false) {
      const { orderType, orderForm = 1, isOrderedAtOnce, next } = programme()
      placing.look()
      if (placing.isUnsure.value && !isAgain) return

      const extendInfo = request.value?.extendInfo && JSON.stringify(request.value.extendInfo)
      const body = { ...preOrderBody([line], orderForm), ...(extendInfo && { extendInfo }) }
      const sent = { ...service(), data: body }
      await submitBy<PreOrderAnswer>('buy', {
        lost: 'repeat',
        request: isOrderedAtOnce ? () => placing.place(() => sendFor<PreOrderAnswer>(page, sent)) : sent,
        done() {
          if (placing.isUnsure.value) return
          placing.forget()
          shown.value = false
          if (isOrderedAtOnce) tellPlaced(page)
        },
        next(answer) {
          return placing.isUnsure.value ? undefined : (next ?? toConfirm(confirmPath(orderType)))(answer)
        },
      })
    },

    /** Whoever has seen them there may order anew. */
    openOrders() {
      shown.value = false
      $vFN.Tools.toLink({ path: '/packOrder/mergeList/index', query: { type: programme().orderType } })
      onceSeen(placing.seen)
    },

    /** What may be bought, or nothing after the member was told what is missing. */
    checked(): buyOption | undefined {
      const open = choice.value?.selectFalse.typeNames[0]
      const fault = open !== undefined ? `请选择${open}` : !choice.value?.buyOption && '您所选择商品没有库存'
      if (fault) showToast({ title: fault })
      return fault ? undefined : (choice.value?.buyOption ?? undefined)
    },
  }
}

/** Goods from abroad are sold to members who have proved who they are. The others are led there. */
export function isIdentified({ isCrossBorder, isIdPhoto }: { isCrossBorder?: Flag; isIdPhoto?: Flag }): boolean {
  if (!isOn(isCrossBorder)) return true

  const member = $vFN.Tools.getUserInfo()
  const [hasCard, hasPhoto] = [isOn(member?.isCompleteIdCard), isOn(member?.isCompleteIdPhoto)]
  if (!isOn(isIdPhoto)) {
    if (!hasCard) $vFN.Tools.authIdCard({ content: '购买此商品需要实名认证' })
    return hasCard
  }
  if (!hasPhoto) {
    $vFN.Tools.authIdCardPhoto({ content: hasCard ? '购买此商品需要完善实名认证信息' : '购买此商品需要实名认证' })
  }
  return hasPhoto
}
