import { computed, reactive, ref } from 'vue'
import { openLocalStore } from '@/components/localStore/services'
import { loadBeside, useRecord, useRows } from '@/libs/mixins/record'
import { listOf } from '@/libs/utils/values'
import type { localStoreGoodsGroup, localStoreGoodsItem } from '@/types/localStore'

export type Shelf = ReturnType<typeof useShelf>

/** The goods of a store as the member has them before them: a group of it, in an order. */
export function useShelf(storeId: string) {
  const groups = useRows<localStoreGoodsGroup>(() => openLocalStore('goods/groups', { store_id: storeId }))
  const menu = computed<localStoreGoodsGroup[]>(() =>
    groups.value ? [{ name: '全部', children: [{ name: '全部商品' }] }, ...groups.value] : [],
  )
  const groupAt = ref(0)
  const subGroupAt = ref(0)
  const subGroups = computed(() => listOf(menu.value[groupAt.value]?.children))

  /** As the service reads them: column 0 is its own order, rules 1 and 2 are the directions of the price. */
  const order = reactive({ sortColumn: 0, sortRule: 0 })

  const isShown = computed((): boolean => Boolean(goods.value))
  const goods = useRecord<{ list?: localStoreGoodsItem[] }>(() => ({
    ...openLocalStore('store/goods', {
      store_id: storeId,
      groupsId: menu.value[groupAt.value]?.id,
      subGroupsId: subGroups.value[subGroupAt.value]?.id,
      attributeValueIdLst: [],
      brandIdLst: [],
      maxPrice: null,
      minPrice: null,
      productName: '',
      ...order,
    }),
    params: { pageNum: 1, pageSize: 1000 },
    // The first ones come with the page.
    isShowLoad: isShown.value,
  }))

  function chooseSubGroup(index: number) {
    subGroupAt.value = index
    goods.load()
  }

  return {
    menu,
    groupAt,
    subGroups,
    subGroupAt,
    order,
    goods,
    refusal: goods.refusal,
    loadGoods: goods.load,

    async load() {
      // All goods are there whatever the groups are.
      const all = groupAt.value ? undefined : goods.load()
      await loadBeside(groups)
      // The store may have dropped the chosen one.
      if (!menu.value[groupAt.value]) groupAt.value = 0
      if (!subGroups.value[subGroupAt.value]) subGroupAt.value = 0
      await (all ?? goods.load())
    },

    chooseSubGroup,
    chooseGroup(index: number) {
      groupAt.value = index
      chooseSubGroup(0)
    },

    /** 1 by sales, 2 the newest first, 3 by price. */
    sort(column: number) {
      if (column === 3) order.sortRule = order.sortRule === 1 ? 2 : 1
      else order.sortRule = 0
      order.sortColumn = column !== 3 && order.sortColumn === column ? 0 : column
      goods.load()
    },
  }
}
