import { getCurrentScope, onScopeDispose, ref, type Ref } from 'vue'

export interface Action<Args extends unknown[], Result> {
  /** Runs the action; further taps while it runs are ignored and give nothing. */
  run: (...args: Args) => Promise<Result | undefined>
  busy: Readonly<Ref<boolean>>
}

/**
 * Guard against a control tapped twice: while the action runs it is busy, and it is always released,
 * also after a failure (which goes on to the caller).
 */
export function useAction<Args extends unknown[], Result>(
  action: (...args: Args) => Promise<Result>,
): Action<Args, Result> {
  const busy = ref(false)
  async function run(...args: Args) {
    if (busy.value) return undefined
    busy.value = true
    try {
      return await action(...args)
    } finally {
      busy.value = false
    }
  }
  return { run, busy }
}

/** What `latest` gives in place of an answer that nobody waits for any more. */
export const OUTDATED = Symbol('outdated')

/**
 * Guard against a late answer. `latest(promise)` ends as the promise does while it is the newest one asked for
 * and the screen is still there. Otherwise it ends at once with `OUTDATED`, and never fails:
 *
 *     const found = await latest(search(text))
 *     if (found === OUTDATED) return
 */
export function useLatest() {
  const hasLeft = useHasLeft()
  let endNewest: ((outcome: typeof OUTDATED) => void) | undefined
  const forget = () => endNewest?.(OUTDATED)
  if (getCurrentScope()) onScopeDispose(forget)

  function latest<T>(promise: Promise<T>): Promise<T | typeof OUTDATED> {
    forget()
    return new Promise((resolve, reject) => {
      endNewest = resolve
      if (hasLeft()) forget()
      promise.then(resolve, reject)
    })
  }
  return { latest, forget }
}

/** For what follows an `await` and must not happen on another screen: `if (hasLeft()) return`. */
export function useHasLeft(): () => boolean {
  let hasLeft = false
  if (getCurrentScope()) onScopeDispose(() => (hasLeft = true))
  return () => hasLeft
}
