import { computed, ref } from 'vue'

export type Step = 1 | -1

/** The index of the current page or card. It stays valid when their number decreases. */
export function useSteps(count: () => number, wraps: () => boolean) {
  const chosen = ref(0)
  const index = computed(() => Math.max(0, Math.min(chosen.value, count() - 1)))

  function canGo(step: Step): boolean {
    const target = index.value + step
    return count() > 1 && (wraps() || (target >= 0 && target < count()))
  }

  function go(step: Step): boolean {
    if (!canGo(step)) return false
    chosen.value = (index.value + step + count()) % count()
    return true
  }

  return { index, canGo, go }
}
