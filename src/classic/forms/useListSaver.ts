import { useTimeoutFn } from '@vueuse/core'
import { computed, ref, shallowReactive, shallowRef, watch } from 'vue'
import { useUnsavedMark } from '../shell/navigation/useUnsavedMark'
import { getString } from '../shell/texts'

/** "Saving" appears only after this many milliseconds. */
const SLOW = 1_000

interface Saves<Order, Entry> {
  /**
   * Saves the whole order. Wrap it in `newestInTurn` outside the component, so that requests never overlap, even if
   * the screen is closed and opened again.
   */
  saveOrder: (order: Order) => Promise<unknown>
  remove: (entry: Entry) => Promise<unknown>
}

/**
 * Saves a list in the background while the couple continues to sort and delete. Leaving the screen asks first if a
 * request is in flight or the order is not saved. `<StickyToast :toast="toast" />` offers to retry what has failed.
 */
export function useListSaver<Order, Entry>({ saveOrder, remove }: Saves<Order, Entry>) {
  const underWay = ref(0)
  const isSlow = ref(false)
  const unsavedOrder = shallowRef<Order>()
  const failedRemovals = shallowReactive(new Set<Entry>())

  const isBusy = computed(() => underWay.value > 0)
  const slow = useTimeoutFn(() => (isSlow.value = true), SLOW, { immediate: false })
  watch(isBusy, (busy) => {
    isSlow.value = false
    if (busy) slow.start()
    else slow.stop()
  })

  watch(() => isBusy.value || unsavedOrder.value !== undefined, useUnsavedMark(), { flush: 'sync' })

  async function attempt(send: Promise<unknown>, noteFailure: () => void): Promise<void> {
    underWay.value++
    try {
      await send
    } catch (error) {
      console.error(error)
      noteFailure()
    } finally {
      underWay.value--
    }
  }

  function sort(order: Order): void {
    void attempt(saveOrder(order), () => (unsavedOrder.value = order))
    unsavedOrder.value = undefined
  }

  function discard(entry: Entry): void {
    void attempt(remove(entry), () => failedRemovals.add(entry))
  }

  function retry(): void {
    const removals = [...failedRemovals]
    failedRemovals.clear()
    removals.forEach(discard)
    if (unsavedOrder.value !== undefined) sort(unsavedOrder.value)
  }

  const hasFailed = computed(() => unsavedOrder.value !== undefined || failedRemovals.size > 0)
  const toast = computed(() => ({
    savingShow: isBusy.value && isSlow.value,
    savedShow: false,
    errorShow: hasFailed.value,
    errorText: '',
    errorButtonText: getString('spa_retry'),
    onErrorButton: retry,
  }))

  /** All changes are saved. */
  const isSettled = computed(() => !isBusy.value && !hasFailed.value)

  return { sort, discard, toast, isSettled }
}
