import { computed, ref } from 'vue'
import type { Services } from '@/libs/http/services'
import { useListStore } from '@/libs/mixins/list'
import { useRecord } from '@/libs/mixins/record'
import { isEmpty } from '@/libs/utils'
import { isOn } from '@/libs/utils/values'
import { currentPage } from '@/runtime/page'
import type { cardRecord, heldCard, memberCard } from '@/types/card'

/** What there can be records of: visits, unless the card can only be given away, and gifts, unless it was one itself. */
function recordTabsOf({ storeActivity = {}, originalCardId }: memberCard) {
  const isGift = !isEmpty(originalCardId)
  const uses = { label: '用卡记录', areGifts: false }
  const gifts = { label: '转赠记录', areGifts: true }
  if (!isOn(storeActivity.isTransfer) || isGift) return [uses]
  return isOn(storeActivity.transferIsUse) ? [uses, gifts] : [gifts]
}

/** The holder can use it at the counter. */
export const isUsable = (card: memberCard | undefined) => isOn(card?.cardStatus) && isOn(card?.isUse)

interface Holder {
  /** Tells of cards, and of their visits by the name `uses`. */
  service: Services
  uses: string
  /** Who holds it. */
  identity(): object
}

/** One customer's card with what has become of its visits. `load` brings both, the records of the chosen tab. */
export function useHeldCard({ service, uses, identity }: Holder) {
  const { storeId, storeMemberId, storeMemberCardId } = currentPage().query
  const held = useRecord<heldCard>(() => service('getMemberCardItem', { ...identity(), storeMemberCardId }))
  const card = computed(() => held.value?.memberCard)
  const tabs = computed(() => (card.value ? recordTabsOf(card.value) : []))
  const tab = ref(0)

  const list = useListStore<cardRecord>({
    mixinList_configList() {
      const chosen = tabs.value[tab.value]
      if (!chosen) return undefined
      const who = { ...(storeId && { storeId }), storeMemberId: held.value?.storeMemberId ?? storeMemberId }
      if (chosen.areGifts) return service('listCardTransfer', { ...who, originalCardId: storeMemberCardId })
      return service(uses, { ...who, memberCardId: storeMemberCardId })
    },
    // The card above stays in view.
    mixinList_toTop() {},
  })

  return {
    held,
    card,
    tabs,
    tab,
    list,
    async load() {
      const isThere = await held.load()
      if (isThere) await list.mixinList_renew()
      return isThere
    },
  }
}
