import { defineStore } from 'pinia'
import { computed, reactive, toRefs } from 'vue'
import type { ItemSection, RegistryItem } from '@/shell/records/items'
import { itemImages } from '../addresses/itemImages'
import { useResource } from '../requests/useResource'

/** The gift whose amount guests choose freely. */
const isAnyAmountItem = ({ numRequested }: Pick<RegistryItem, 'numRequested'>) => Number(numRequested) === -1

export const useItemsStore = defineStore('items', () => {
  const state = reactive({
    items: [] as RegistryItem[],
    /** 0 while the registry's item list is switched on. */
    type: 0,
    xtype: 0,
    hasAddedItems: false,
    item_sections: [] as ItemSection[],
  })
  const resource = useResource('items', state)

  const anyAmountItem = computed(() => state.items.find(isAnyAmountItem) ?? null)
  const findById = (id: number) => state.items.find((item) => item.id === id)

  return {
    ...toRefs(state),
    ...resource,
    itemCount: computed(() => state.items.length),
    useItemList: computed(() => state.type === 0),
    useItemListX: computed(() => state.xtype === 0),
    all: computed(() => state.items),
    anyAmountItem,
    /** The any-amount gift alone does not make a registry. */
    hasItems: computed(() => state.type === 1 || state.items.length > (anyAmountItem.value ? 1 : 0)),
    items_without_section: computed(() => state.items.filter((item) => item.item_section_id === null)),
    openEndTest: computed(() => false),
    openEndTestEligible: computed(() => false),
    findByIndex: computed(() => (index: number) => state.items[index]),
    findById: computed(() => findById),
    items_in_section: computed(
      () => (section: number) => state.items.filter((item) => item.item_section_id === section),
    ),
    itemImage: computed(
      () =>
        (id: number, size: 'l' | 't' = 'l') =>
          itemImages.imageURL(findById(id), size),
    ),
  }
})
