import { watch } from 'vue'
import { useAction, useHasLeft } from '@/shell/guards/useAction'
import { loadAgain } from '@/shell/loads/loadAgain'
import { useLoadCover } from '@/shell/loads/useLoadCover'
import { useReturn } from '@/shell/now'

/** A store, or anything else that is loaded in the same way. */
export interface Loadable {
  /** 0 if it was never loaded. */
  readonly _ts: number
  /** A newer load was needed and has failed, or is still running. */
  readonly isOutdated?: boolean
  /** This changes at any time: guests give and respond, the partner does a step of the set-up, deals expire. */
  readonly isLive?: boolean
  load: () => Promise<unknown>
  ensure: () => Promise<unknown>
}

const isMissing = ({ _ts }: Loadable) => _ts === 0
/** Outdated gifts or answers are still worth showing. */
const isBehind = (module: Loadable) => isMissing(module) || (module.isOutdated && !module.isLive)
const ensureAll = (modules: Loadable[]) => Promise.all(modules.map((module) => module.ensure()))

let openedAt = 0

/**
 * Called for each new screen, so that it reloads what guests may have changed since the last one. The first screen
 * loads everything anyway.
 */
export const noteNewScreen = (isFirst = false) => void (openedAt = isFirst ? 0 : Date.now())

/**
 * Keeps what a screen shows up to date without covering it: what could not be loaded after a change, or in the
 * background, is loaded again until it succeeds. `useScreenLoad` includes this.
 */
export function useCatchingUp(shown: Loadable[]): void {
  const hasLeft = useHasLeft()
  // Each store has its own loop: one that the server refuses must not end the others'.
  for (const module of shown) {
    const isOutdated = () => module.isOutdated === true
    const { run: catchUp } = useAction(() =>
      loadAgain(
        () => module.ensure(),
        () => isOutdated() && !hasLeft(),
      ),
    )
    watch(
      isOutdated,
      (nowOutdated) => {
        if (nowOutdated) catchUp().catch((error: unknown) => console.debug('This stays as it was:', error))
      },
      { immediate: true },
    )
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
 * After a failure, the tile shows the error, and what is missing is loaded again until it succeeds. Neither of them
 * throws. Each resolves with true once the data is loaded, however late, and with false if the server refuses it, the
 * screen was closed, or a newer load has started.
 *
 * What changes at any time (`isLive`) is also reloaded in the background, when the screen opens and when the couple
 * takes up the app again. What is shown stays meanwhile, and after a failure.
 */
export function useScreenLoad(needed: Loadable[], whenMissing: Loadable[] = []) {
  const { isLoading, loadingError, isCovered, waitFor } = useLoadCover()
  const shown = [...needed, ...whenMissing]

  const isKnownAndLive = (module: Loadable) => module.isLive === true && !isMissing(module)

  /** `useCatchingUp` repeats what fails. */
  function refreshLive(since: number): void {
    for (const module of shown.filter(isKnownAndLive)) {
      // A load from the future was made before the clock was set back.
      const isOld = module._ts < since || module._ts > Date.now()
      if (isOld || module.isOutdated) module.load().catch(() => undefined)
    }
  }

  function ensureData(): Promise<boolean> {
    const awaited = shown.filter((module) => !isKnownAndLive(module))
    refreshLive(openedAt)
    return waitFor(() => ensureAll(awaited), { showsLoading: shown.some(isMissing) })
  }

  function loadData(): Promise<boolean> {
    const load = () => Promise.all([...needed.map((module) => module.load()), ensureAll(whenMissing)])
    return waitFor(load, { again: () => ensureAll(shown) })
  }

  useCatchingUp(shown)
  useReturn(() => refreshLive(Date.now()))
  // Another tile may have loaded what failed here.
  watch(
    () => shown.some(isBehind),
    (nowBehind) => nowBehind || (loadingError.value = false),
  )

  return {
    isLoading,
    loadingError,
    isCovered,
    ensureData,
    loadData,
  }
}
