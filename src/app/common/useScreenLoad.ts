import { watch } from 'vue'
import { useAction, useHasLeft } from '@/shell/guards/useAction'
import { loadAgain } from '@/shell/loads/loadAgain'
import { useLoadCover } from '@/shell/loads/useLoadCover'

/** A store, or anything else that is loaded in the same way. */
export interface Loadable {
  /** 0 if it was never loaded. */
  readonly _ts: number
  /** A newer load was needed and has failed, or is still running. */
  readonly isOutdated?: boolean
  load: () => Promise<unknown>
  ensure: () => Promise<unknown>
}

const isMissing = ({ _ts }: Loadable) => _ts === 0
const ensureAll = (modules: Loadable[]) => Promise.all(modules.map((module) => module.ensure()))

/**
 * Keeps what a screen shows up to date without covering it: what could not be loaded after a change, or in the
 * background, is loaded again until it succeeds. `useScreenLoad` includes this.
 */
export function useCatchingUp(shown: Loadable[]): void {
  const hasLeft = useHasLeft()
  // Each store has its own loop: one that the server refuses must not end the others'.
  for (const module of shown) {
    const isBehind = () => module.isOutdated === true
    const { run: catchUp } = useAction(() =>
      loadAgain(
        () => module.ensure(),
        () => isBehind() && !hasLeft(),
      ),
    )
    watch(isBehind, (nowBehind) => {
      if (nowBehind) catchUp().catch((error: unknown) => console.debug('This stays as it was:', error))
    })
  }
}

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
 * After a failure, the tile shows the error, and what is missing is loaded again until it succeeds. None of the three
 * throws. Each resolves with true once the data is loaded, however late, and with false if the server refuses it, the
 * screen was closed, or a newer load has started.
 */
export function useScreenLoad(needed: Loadable[], whenMissing: Loadable[] = []) {
  const { isLoading, loadingError, isCovered, waitFor } = useLoadCover()
  const shown = [...needed, ...whenMissing]
  const isIncomplete = () => shown.some(isMissing)

  function gather(how: 'load' | 'ensure'): Promise<boolean> {
    const load = () => Promise.all([...needed.map((module) => module[how]()), ensureAll(whenMissing)])
    const showsLoading = how === 'load' || isIncomplete()
    return waitFor(load, { showsLoading, again: () => ensureAll(shown) })
  }

  /** An error of the reload in the background is not shown. */
  function showThenRefresh(): Promise<boolean> {
    const known = needed.filter((module) => !isMissing(module))
    const gathered = gather('ensure')
    void Promise.allSettled(known.map((module) => module.load()))
    return gathered
  }

  useCatchingUp(shown)
  // Another tile may have loaded what failed here.
  watch(
    () => shown.some((module) => isMissing(module) || module.isOutdated),
    (isBehind) => isBehind || (loadingError.value = false),
  )

  return {
    isLoading,
    loadingError,
    isCovered,
    ensureData: () => gather('ensure'),
    loadData: () => gather('load'),
    showThenRefresh,
  }
}
