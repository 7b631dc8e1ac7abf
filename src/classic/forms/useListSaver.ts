import { useTimeoutFn } from '@vueuse/core'
import { computed, ref, shallowReactive, watch } from 'vue'
import { whileRunning } from '@/shell/changes/running'
import { useUnsavedMark } from '../shell/navigation/useUnsavedMark'
import { getString } from '../shell/texts'

/** "Saving" appears only after this many milliseconds. */
const SLOW = 1_000

interface Saves<Entry> {
  /** Saves the moves until now, as `save` of an `orderSaver` does. */
  saveOrder: () => Promise<unknown>
  remove: (entry: Entry) => Promise<unknown>
}

/**
 * Saves a list in the background while the couple continues to sort and delete. Leaving the screen asks first if a
 * request is in flight or the order is not saved. `<StickyToast :toast="toast" />` offers to retry what has failed.
 */
export function useListSaver<Entry>({ saveOrder, remove }: Saves<Entry>) {
  const underWay = ref(0)
  const isSlow = ref(false)
  const isOrderUnsaved = ref(false)
  const failedRemovals = shallowReactive(new Set<Entry>())

  const isBusy = computed(() => underWay.value > 0)
  const slow = useTimeoutFn(() => (isSlow.value = true), SLOW, { immediate: false })
  watch(isBusy, (busy) => {
    isSlow.value = false
    if (busy) slow.start()
    else slow.stop()
  })

  watch(() => isBusy.value || isOrderUnsaved.value, useUnsavedMark(), { flush: 'sync' })

  async function attempt(send: Promise<unknown>, noteFailure: () => void): Promise<void> {
    underWay.value++
    try {
      await whileRunning(() => send)
    } catch (error) {
      console.error(error)
      noteFailure()
    } finally {
      underWay.value--
    }
  }

  function sort(): void {
    void attempt(saveOrder(), () => (isOrderUnsaved.value = true))
    isOrderUnsaved.value = false
  }

  function discard(entry: Entry): void {
    void attempt(remove(entry), () => failedRemovals.add(entry))
  }

  function retry(): void {
    const removals = [...failedRemovals]
    failedRemovals.clear()
    removals.forEach(discard)
    if (isOrderUnsaved.value) sort()
  }

  const hasFailed = computed(() => isOrderUnsaved.value || failedRemovals.size > 0)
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
