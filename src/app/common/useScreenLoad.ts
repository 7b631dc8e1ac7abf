import { ref, watch } from 'vue'
import { useLatest } from '@/shell/guards/useAction'

/** A store module, or anything else that is loaded along with them. */
export interface Loadable {
  /** 0 while it was never loaded. */
  readonly _ts: number
  load: (force?: boolean) => Promise<unknown>
}

/**
 * Loading and its failure for one tile or screen:
 *
 *     const { is_loading, loading_error, loadData } = useScreenLoad([useItemsStore(), usePurchasedStore()])
 *     void loadData()
 *     <PageTile :loading="is_loading" :loading_error="loading_error" @reload="loadData(true)">
 *
 * `loadData` loads what was never loaded, with force all of `needed` anew; `whenMissing` is never loaded anew. It
 * settles after a failure too, and never once the screen was left or a newer load began, so what follows an
 * `await loadData()` needs no check of its own.
 */
export function useScreenLoad(needed: Loadable[], whenMissing: Loadable[] = []) {
  const is_loading = ref(true)
  const loading_error = ref(false)
  const { latest } = useLatest()
  const isMissing = ({ _ts }: Loadable) => _ts === 0

  async function loadData(force = false): Promise<void> {
    const wanted = [...(force ? needed : needed.filter(isMissing)), ...whenMissing.filter(isMissing)]
    loading_error.value = false
    is_loading.value = wanted.length > 0
    try {
      await latest(Promise.all(wanted.map((module) => module.load(force))))
    } catch {
      loading_error.value = true
    }
    is_loading.value = false
  }

  // What failed here may arrive through another tile that needs it too.
  watch(
    () => [...needed, ...whenMissing].some(isMissing),
    (isIncomplete) => {
      if (!isIncomplete) loading_error.value = false
    },
  )

  return { is_loading, loading_error, loadData }
}
