import { watch } from 'vue'
import { useLoadCover } from './useLoadCover'

/** A store, or anything else that is loaded in the same way. */
export interface Loadable {
  /** 0 if it was never loaded. */
  readonly _ts: number
  load: () => Promise<unknown>
  ensure: () => Promise<unknown>
}

const isMissing = ({ _ts }: Loadable) => _ts === 0

/**
 * The loading state of a tile or screen:
 *
 *     const { isLoading, loadingError, ensureData, loadData } = useScreenLoad([useItemsStore()])
 *     void ensureData()
 *     <PageTile :loading="isLoading" :loading-error="loadingError" @reload="loadData">
 *
 * `ensureData` loads only what is missing. `loadData` reloads `needed`, and loads what is missing of `whenMissing`.
 * `showThenRefresh` is for data that others change too, such as RSVP responses: it shows what is loaded, and reloads
 * it in the background.
 * None of them throws. Each returns true if the data is loaded, the screen still open, and no newer load has started.
 */
export function useScreenLoad(needed: Loadable[], whenMissing: Loadable[] = []) {
  const { isLoading, loadingError, isCovered, waitFor } = useLoadCover()
  const isIncomplete = () => [...needed, ...whenMissing].some(isMissing)

  function gather(how: 'load' | 'ensure'): Promise<boolean> {
    const showsLoading = how === 'load' || isIncomplete()
    const loads = [...needed.map((module) => module[how]()), ...whenMissing.map((module) => module.ensure())]
    return waitFor(Promise.all(loads), { showsLoading })
  }

  /** An error of the reload in the background is not shown. */
  function showThenRefresh(): Promise<boolean> {
    const shown = needed.filter((module) => !isMissing(module))
    const gathered = gather('ensure')
    void Promise.allSettled(shown.map((module) => module.load()))
    return gathered
  }

  // Another tile may have loaded what failed here.
  watch(isIncomplete, (stillIncomplete) => {
    if (!stillIncomplete) loadingError.value = false
  })

  return {
    isLoading,
    loadingError,
    isCovered,
    ensureData: () => gather('ensure'),
    loadData: () => gather('load'),
    showThenRefresh,
  }
}
