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

/** For a page of many tiles: one message for all that fail to load, and one way to load them again. */
export function useSharedFailure() {
  const failures: Failures = shallowReactive(new Map())
  provide(failuresKey, failures)
  return {
    hasFailed: computed(() => failures.size > 0),
    reload: () => [...failures.values()].forEach((reload) => reload()),
  }
}

/** Leaves a tile's failure to the page, if the page shows one for all. Returns whether it does. */
export function useReportedFailure(hasFailed: () => boolean, reload: () => void): boolean {
  const failures = inject(failuresKey, undefined)
  if (!failures) return false
  const tile = Symbol('tile')
  watchEffect(() => (hasFailed() ? failures.set(tile, reload) : failures.delete(tile)))
  onScopeDispose(() => failures.delete(tile))
  return true
}
