import {
  computed,
  inject,
  onScopeDispose,
  provide,
  shallowReactive,
  watchEffect,
  type InjectionKey,
} from 'vue'

/** The reloads of the tiles that failed to load. */
type Failures = Map<symbol, () => void>

const failuresKey: InjectionKey<Failures> = Symbol('failures')

/** For a page with many tiles: a shared error message for all that could not be loaded, with one Reload button. */
export function useSharedFailure() {
  const failures: Failures = shallowReactive(new Map())
  provide(failuresKey, failures)
  return {
    hasFailed: computed(() => failures.size > 0),
    reload: () => [...failures.values()].forEach((reload) => reload()),
  }
}

/** Reports the load error of a tile to the page, if the page has a shared error message. Returns whether it has. */
export function useReportedFailure(hasFailed: () => boolean, reload: () => void): boolean {
  const failures = inject(failuresKey, undefined)
  if (!failures) return false
  const tile = Symbol('tile')
  watchEffect(() => (hasFailed() ? failures.set(tile, reload) : failures.delete(tile)))
  onScopeDispose(() => failures.delete(tile))
  return true
}
