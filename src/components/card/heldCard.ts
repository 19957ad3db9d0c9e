import { computed, ref } from 'vue'
import type { requestOptions } from '@/libs/http/types'
import { useListStore } from '@/libs/mixins/list'
import { useRecord } from '@/libs/mixins/record'
import { isEmpty } from '@/libs/utils'
import { isOn } from '@/libs/utils/values'
import { currentPage } from '@/runtime/page'
import type { cardRecord, heldCard, memberCard } from '@/types/card'

export type RecordKind = 'use' | 'transfer'

/** What there can be records of: visits, unless the card can only be given away, and gifts, unless it was one itself. */
function recordTabsOf({ storeActivity = {}, originalCardId }: memberCard) {
  const isGift = !isEmpty(originalCardId)
  const uses = { label: '用卡记录', value: 'use' as RecordKind }
  const gifts = { label: '转赠记录', value: 'transfer' as RecordKind }
  if (!isOn(storeActivity.isTransfer) || isGift) return [uses]
  return isOn(storeActivity.transferIsUse) ? [uses, gifts] : [gifts]
}

/** The holder can use it at the counter. */
export const isUsable = (card: memberCard | undefined) => isOn(card?.cardStatus) && isOn(card?.isUse)

interface Services {
  /** Besides the card's own id. */
  item(): requestOptions
  records: Record<RecordKind, string>
}

/** One customer's card with what has become of its visits. `load` brings both, the records of the chosen tab. */
export function useHeldCard({ item, records }: Services) {
  const { storeId, storeMemberId, storeMemberCardId } = currentPage().query
  const held = useRecord<heldCard>(() => {
    const { data, ...request } = item()
    return { ...request, data: { ...(data as object), storeMemberCardId } }
  })
  const card = computed(() => held.value?.memberCard)
  const tabs = computed(() => (card.value ? recordTabsOf(card.value) : []))
  const tab = ref(0)

  const list = useListStore<cardRecord>({
    mixinList_configList() {
      const kind = tabs.value[tab.value]?.value
      if (!kind) return undefined
      const idField = kind === 'use' ? 'memberCardId' : 'originalCardId'
      const who = { ...(storeId && { storeId }), storeMemberId: held.value?.storeMemberId ?? storeMemberId }
      return { url: records[kind], data: { ...who, [idField]: storeMemberCardId } }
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
      if (isThere) await list.mixinList_reload()
      return isThere
    },
  }
}
