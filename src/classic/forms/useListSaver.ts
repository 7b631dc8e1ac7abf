import { useTimeoutFn } from '@vueuse/core'
import { computed, ref, shallowReactive, shallowRef, watch } from 'vue'
import { useUnsavedMark } from '../shell/navigation/useUnsavedMark'
import { getString } from '../shell/texts'

/** What is quicker than this needs no word. */
const SLOW = 1_000

interface Saves<Order, Entry> {
  /**
   * Saves a whole new order. Made with `newestInTurn`, once for all openings of the screen, so that orders never
   * cross.
   */
  saveOrder: (order: Order) => Promise<unknown>
  remove: (entry: Entry) => Promise<unknown>
}

/**
 * Saves a list in the background while the couple goes on sorting and deleting. Leaving asks as long as something is
 * on its way or an order is not saved; `<StickyToast :toast="toast" />` offers to send again what has failed.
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

  /** The service has all that was done here. */
  const isSettled = computed(() => !isBusy.value && !hasFailed.value)

  return { sort, discard, toast, isSettled }
}
