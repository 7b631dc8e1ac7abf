import { promiseTimeout } from '@vueuse/core'
import { computed, reactive } from 'vue'
import { failureWords, UnconfirmedError } from '@/shell/failures'
import type { RegistryItem } from '@/shell/records/items'
import { useItemsStore } from '../../../store/items'
import { useSampleItemsStore } from '../../../store/sample_items'
import { isOnRegistry, type SuggestionCard } from './suggestions'

/**
 * How long a card ignores taps after the response and after the last tap, so that repeated taps do not undo the
 * change.
 */
const REST = 700

interface Change {
  isRunning: boolean
  disturbedAt: number
}

async function rest(change: Change) {
  for (;;) {
    const left = change.disturbedAt + REST - Date.now()
    if (left <= 0) return
    await promiseTimeout(left)
  }
}

const keyOf = ({ type, sku_group, sample_item_id }: SuggestionCard) =>
  type === 'giftcard' ? { sku_group } : { sample_item_id }

/**
 * Adds suggested gifts to the registry and removes them again. The state belongs to the tile, because a card is
 * removed when another page is shown.
 */
export function useSuggestionChanges(onItemsLoaded: () => void, report: object = {}) {
  const items = useItemsStore()
  const samples = useSampleItemsStore()
  const errorModal = reactive({ show: false, title: '', message: 'Please try again' })
  const itemsBeingAdded = reactive(new Map<string, Change>())

  async function change(card: SuggestionCard, adds: boolean) {
    const isAmong = (list: RegistryItem[]) => isOnRegistry(card, samples.sample_items, list)
    // The partner may have added or removed gifts on another phone.
    await items.loadAnew()
    if (!adds) await items.removeSuggestion(keyOf(card), report)
    else if (!isAmong(items.items)) await items.addSuggestion(keyOf(card), isAmong, report)
  }

  async function toggleItem(card: SuggestionCard) {
    const underWay = itemsBeingAdded.get(card.key)
    if (underWay) return void (underWay.disturbedAt = Date.now())

    const adds = !card.added
    const mine = reactive({ isRunning: true, disturbedAt: 0 })
    itemsBeingAdded.set(card.key, mine)
    try {
      await change(card, adds)
      card.added = adds
      mine.disturbedAt = Date.now()
    } catch (error) {
      console.error(error)
      const isUnknown = error instanceof UnconfirmedError
      Object.assign(errorModal, {
        show: true,
        title: isUnknown ? 'Please check your registry' : `Failed to ${adds ? 'add' : 'remove'} item`,
        message: failureWords(error, 'Please try again'),
      })
    }
    mine.isRunning = false
    // If the list cannot be reloaded, the cards keep the results of their own requests.
    const isLoaded = items.load().then(
      () => true,
      () => false,
    )
    await rest(mine)
    itemsBeingAdded.delete(card.key)
    if (await isLoaded) onItemsLoaded()
  }

  return {
    errorModal,
    toggleItem,
    addingCount: computed(() => itemsBeingAdded.size),
    /** The state of a card's button. */
    stateOf: ({ key }: SuggestionCard) => ({
      processing: itemsBeingAdded.get(key)?.isRunning,
      disabled: itemsBeingAdded.has(key),
    }),
  }
}
