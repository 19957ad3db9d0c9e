/*
 * Fetches the goods, with the open teams beside them if it is a team sale, then the template, and
 * only then fills `data` and `template` for the boxes. A load gives up after either wait once a
 * newer one has begun, so a slow answer can't replace a later one. Failures go through `fail`,
 * which decides between a message, a way back and leaving the page as it stands. `setCollect` may
 * come at any time, and the count of loads settles whether it or the answer is the fresher.
 */
import { ref, shallowReactive, shallowRef } from 'vue'
import type { GoodsPageData } from '@/components/design/goods-detail/goodsPage'
import { fetchFirstBoxes } from '@/components/design/registry'
import { $vFN } from '@/libs/facade'
import { newestOf } from '@/libs/mixins/record'
import { isUnanswered, type Refusal, sendFor, tellFailure } from '@/libs/mixins/request'
import { isOn, listOf } from '@/libs/utils/values'
import { currentPage } from '@/runtime/page'
import { type designComponentRecord, designTemplateType, type templateContext } from '@/types/design'
import type { goodsDetail, goodsSupplier, openTeam } from '@/types/goods'
import type { Flag } from '@/types/member'
import { openTeamsRequest } from '../buy/openTeams'
import { knownGoods } from '../openGoods'
import { type GoodsAnswer, goodsOf, type SaleProgramme, type TeamSale } from '../saleProgramme'
import { goodsTemplate } from './template'

/** Loads the goods of the current page with all that its boxes draw. */
export function useGoods(programme: SaleProgramme) {
  const page = currentPage()
  const { id = '', useType } = page.query

  // Only the replacing of a whole entry is noticed, not a write inside it. That is why
  // `goodsDetail` is exchanged for a copy at each change.
  const data = shallowReactive<GoodsPageData>({ priceSign: programme.priceSign })
  const template = shallowRef<templateContext>()
  const errorMessage = ref('')
  /** No answer came: another try may help. */
  const isLost = ref(false)
  /** To be shown while the rest is on its way. */
  const known = shallowRef(knownGoods(page.route, id))

  // No modes means every sale. A programme without `typeInMode` counts as `'base'`, so it gets the
  // boxes marked `'base'` but not those for `'store'` alone.
  const isShown = ({ name, modeConfig }: designComponentRecord) => {
    const modes = modeConfig?.toExclusive?.value
    if (name === 'VGoodsDetailSpecBox' && programme.hasNoSpecBox) return false
    return !modes?.length || modes.includes(programme.typeInMode ?? 'base')
  }

  /** The boxes for this programme. The template itself serves others too. */
  const ownPart = (whole: templateContext): templateContext =>
    Object.fromEntries(
      Object.entries(whole).map(([area, records]) => [area, Array.isArray(records) ? records.filter(isShown) : []]),
    )

  async function getTemplate(decorationId?: number | string) {
    const answer = await $vFN.Tools.getDesignTemplate(
      {
        type: designTemplateType.goodsDetail,
        id: decorationId,
        default: goodsTemplate,
      },
      page,
    )
    // The tenant may have opened the design tool and laid out nothing.
    const own = answer === false ? undefined : ownPart(answer.templateContext ?? goodsTemplate)
    // Awaited so that the template isn't handed over before its first boxes have been fetched.
    await fetchFirstBoxes(own)
    return own
  }

  function buttonsOf(goods: goodsDetail, answer: GoodsAnswer) {
    const { team, hasCartButton, buyText = '立即购买' } = programme
    if (team) {
      return {
        minorText: isOn(goods.can_visit) ? '参与拼团' : undefined,
        primaryText: isOn(goods.can_start) ? '发起拼团' : undefined,
      }
    }
    // `'delivered'` allows the cart for goods from abroad and from short videos too; any other
    // truthy value only for ordinary goods.
    const isForCart = hasCartButton === 'delivered' || (hasCartButton && isOrdinary(goods))
    return {
      minorText: isForCart && isOn(goods.productType) ? '添加购物车' : undefined,
      primaryText: programme.pageBuyText?.(answer) ?? buyText,
    }
  }

  /** Neither from abroad nor shown in a short video. */
  const isOrdinary = ({ isCrossBorder }: goodsDetail) => !isOn(isCrossBorder) && useType !== 'shortVideo'

  // A failure is told but leaves `joinList` as it was, and the goods load goes on.
  async function loadTeams(sale: TeamSale) {
    const answer = await sendFor<{ list?: openTeam[] } | null>(page, openTeamsRequest(sale, id))
    if (answer._ok) data.joinList = listOf(answer.data?.list)
    else tellFailure(answer)
  }

  async function loadSupplier() {
    const answer = await sendFor<{ supplier?: goodsSupplier } | null>(page, {
      domain: 'SUPPLIERS_MAIN_DOMAIN',
      url: 'plugin/suppliers/api/supplier/goods',
      data: { id },
      isToken: false,
      isErrorAlert: false,
    })
    // Copies the goods as they are after the wait, so a favourite set meanwhile isn't lost. A
    // failure stays silent.
    if (answer._ok && data.goodsDetail) data.goodsDetail = { ...data.goodsDetail, supplierInfo: answer.data?.supplier }
  }

  function fail(answer: Refusal) {
    const { message, _failType, _failMessage } = answer
    // Guests are on their way to the login. And what stands already is better than an empty page.
    const isUnknown = isUnanswered(answer)
    if (_failType === 'NotLogin' || (isUnknown && template.value)) return

    errorMessage.value = message || _failMessage || ''
    isLost.value = isUnknown
    // A refusal by the service itself always leads back. Other answered failures do so unless
    // `tellsRefusalsAlone` is set, and a missing answer never does, so that the member can try
    // again.
    const isTold = _failType === true || !(isUnknown || programme.tellsRefusalsAlone)
    if (isTold) $vFN.Tools.goBack({ content: errorMessage.value, page })
  }

  /** Counts the loads. */
  let begun = 0
  /** Of a favourite, which a load that began before knows nothing of. */
  let collected: { isCollect: Flag; begun: number } | undefined

  function setCollect(isCollect: Flag) {
    // Keeps the number of the latest load, which may still be under way with an older state.
    collected = { isCollect, begun }
    if (data.goodsDetail) data.goodsDetail = { ...data.goodsDetail, isCollect }
  }

  const load = newestOf(async isNewest => {
    begun += 1
    // Taken before the first wait, as `begun` may have moved on by the time the answer comes.
    const mine = begun
    const { key, ...service } = programme.detail
    const [answer] = await Promise.all([
      sendFor<GoodsAnswer>(page, { ...service, data: { [key]: id }, isErrorAlert: false }),
      programme.team && loadTeams(programme.team),
    ])
    if (!isNewest()) return
    if (!answer._ok) return fail(answer)
    const goods = goodsOf(programme, answer.data)
    // An answer without goods is treated as a refusal, so the page is left with this message.
    if (!goods) return fail({ ...answer, _ok: false, _failType: true, message: '商品不存在' })

    // Set before the template is fetched, so there is something to show during that wait.
    known.value = goods
    $vFN.Tools.setNavigationBarTitle(answer.data.productName || goods.productName, page)
    const own = await getTemplate(answer.data.decorationId || goods.decorationId)
    if (!isNewest()) return

    // The supplier comes from a later call, so the one already known is carried over instead of
    // vanishing at each reload. A favourite wins if it was set during this load or a later one,
    // hence `>=`.
    Object.assign(data, {
      goodsDetail: {
        ...goods,
        supplierInfo: data.goodsDetail?.supplierInfo,
        ...(collected && collected.begun >= mine && { isCollect: collected.isCollect }),
      },
      activeDetail: answer.data.activity ?? answer.data.active,
      priceTags: programme.priceTags?.(answer.data),
      ...buttonsOf(goods, answer.data),
    })
    errorMessage.value = ''
    template.value = own
    // Not awaited: the load ends without the supplier, who is added when the answer comes. It has
    // to follow the assignment above, because it extends `goodsDetail`.
    if (programme.hasSupplier && isOn(goods.isSupplier)) loadSupplier()
  })

  // The tenant's own page will begin much like the built-in one.
  fetchFirstBoxes(ownPart(goodsTemplate))

  return { data, template, errorMessage, isLost, known, load, setCollect }
}
