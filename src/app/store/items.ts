import { defineStore } from 'pinia'
import { computed, reactive, toRefs } from 'vue'
import { additionsTo } from '@/shell/changes/traces'
import { isBoolean, isNumber, listOf, nullable, orElse, readAs, shape, where } from '@/shell/guards/shape'
import { isItemSection, isRegistryItem, type ItemSection, type RegistryItem } from '@/shell/records/items'
import { itemImages } from '../addresses/itemImages'
import { sendChange } from '../requests/changes'
import { hydrate } from '../requests/resources'
import { useResource } from '../requests/useResource'
import { useSampleItemsStore } from './sample_items'

/** A suggested gift: a gift card or a sample item. */
type SuggestionKey = { sku_group: unknown } | { sample_item_id: unknown }

const hasItems = shape({
  // Guests cannot give what has no name.
  items: nullable(listOf(where(isRegistryItem, ({ name }) => name !== ''))),
  type: orElse(isNumber, 0),
  xtype: orElse(isNumber, 0),
  hasAddedItems: isBoolean,
  item_sections: orElse(listOf(isItemSection), []),
})

/** The gift for which guests choose the amount. */
export const isAnyAmountItem = ({ numRequested }: Pick<RegistryItem, 'numRequested'>) => numRequested === -1

export const useItemsStore = defineStore('items', () => {
  const state = reactive({
    items: [] as RegistryItem[],
    /** 0 while the item list is shown. */
    type: 0,
    xtype: 0,
    hasAddedItems: false,
    item_sections: [] as ItemSection[],
  })
  const resource = useResource('items', state, {
    store({ data }) {
      const reply = readAs(data, hasItems, 'a reply with items')
      if (!reply.items) return false
      hydrate(state, reply)
    },
  })

  const anyAmountItem = computed(() => state.items.find(isAnyAmountItem) ?? null)
  const findById = (id: number) => state.items.find((item) => item.id === id)

  const additions = additionsTo(resource.load, () => (resource._ts.value > 0 ? state.items : undefined))
  const pathOf = (action: 'store' | 'delete', key: SuggestionKey) =>
    `/users/resources/items/${action}-by-${'sku_group' in key ? 'sku-group' : 'sample-item-id'}`

  /** Both resolve with the response; the list is reloaded afterwards. */
  async function addSuggestion(
    key: SuggestionKey,
    isAmong: (items: RegistryItem[]) => boolean,
    report?: object,
  ): Promise<void> {
    const ifLost = additions(JSON.stringify(key), isAmong)
    await sendChange(pathOf('store', key), { ...key, ...report }, { ifLost })
    void resource.refresh()
  }
  async function removeSuggestion(key: SuggestionKey, report?: object): Promise<void> {
    const before = state.items.length
    const ifLost = { reload: resource.load, isMade: () => state.items.length < before }
    await sendChange(pathOf('delete', key), { ...key, ...report }, { ifLost })
    void resource.refresh()
  }

  return {
    ...toRefs(state),
    ...resource,
    isLive: true,
    itemCount: computed(() => state.items.length),
    useItemList: computed(() => state.type === 0),
    useItemListX: computed(() => state.xtype === 0),
    anyAmountItem,
    /** A registry that has only the any-amount gift counts as empty. */
    hasItems: computed(() => state.type === 1 || state.items.length > (anyAmountItem.value ? 1 : 0)),
    itemsWithoutSection: computed(() => state.items.filter((item) => item.item_section_id === null)),
    itemsInSection: (section: number) => state.items.filter((item) => item.item_section_id === section),
    findByIndex: (index: number) => state.items[index],
    findById,
    itemImage: (id: number, size: 'l' | 't' = 'l') => itemImages.imageURL(findById(id), size),

    addSuggestion,
    removeSuggestion,

    /** A new registry starts with sample items. The couple can keep or remove them. */
    async keepDefaultItems(): Promise<void> {
      const path = '/users/registry/start-with-default-registry-items'
      // The items then count as the couple's own.
      const ifLost = { reload: resource.load, isMade: () => state.hasAddedItems }
      await sendChange(path, undefined, { method: 'get', ifLost })
      void resource.refresh()
    },
    async deleteAllItems(): Promise<void> {
      await sendChange('/users/registry/delete-all-registry-items', undefined, {
        method: 'get',
        ifLost: { reload: resource.load, isMade: () => state.items.every(isAnyAmountItem) },
      })
      void resource.refresh()
      void useSampleItemsStore().refresh()
    },
  }
})
