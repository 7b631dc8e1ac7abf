import { watch } from 'vue'
import { useLoadCover } from './useLoadCover'

/** A store module, or anything else that is loaded along with them. */
export interface Loadable {
  /** 0 while it was never loaded. */
  readonly _ts: number
  load: () => Promise<unknown>
  ensure: () => Promise<unknown>
}

const isMissing = ({ _ts }: Loadable) => _ts === 0

/**
 * Loading and its failure for one tile or screen:
 *
 *     const { isLoading, loadingError, ensureData, loadData } = useScreenLoad([useItemsStore()])
 *     void ensureData()
 *     <PageTile :loading="isLoading" :loading-error="loadingError" @reload="loadData">
 *
 * `ensureData` asks for what is missing, `loadData` for all of `needed` anew; `whenMissing` is only ever ensured.
 * `showThenRefresh` is for what others change too, such as guests who answer: it shows what is there and asks for it
 * anew in the background.
 * None of them fails. Each says whether to go on: the data is there, the screen too, and no newer load has begun.
 */
export function useScreenLoad(needed: Loadable[], whenMissing: Loadable[] = []) {
  const { isLoading, loadingError, isCovered, waitFor } = useLoadCover()
  const isIncomplete = () => [...needed, ...whenMissing].some(isMissing)

  function gather(how: 'load' | 'ensure'): Promise<boolean> {
    const showsLoading = how === 'load' || isIncomplete()
    const loads = [...needed.map((module) => module[how]()), ...whenMissing.map((module) => module.ensure())]
    return waitFor(Promise.all(loads), { showsLoading })
  }

  /** A failure behind what is shown is no failure of the screen. */
  function showThenRefresh(): Promise<boolean> {
    const shown = needed.filter((module) => !isMissing(module))
    const gathered = gather('ensure')
    void Promise.allSettled(shown.map((module) => module.load()))
    return gathered
  }

  // What failed here may arrive through another tile that needs it too.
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
