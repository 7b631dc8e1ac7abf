import { getCurrentScope, onScopeDispose, ref, type Ref } from 'vue'

export interface Action<Args extends unknown[], Result> {
  /** Runs the action. Calls while it runs are ignored and resolve with `undefined`. */
  run: (...args: Args) => Promise<Result | undefined>
  busy: Readonly<Ref<boolean>>
}

/**
 * Guard against double taps: `busy` is true while the action runs, and false again afterwards, also after an error
 * (which the caller gets).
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

/** What `latest` resolves with if the result is no longer needed. */
export const OUTDATED = Symbol('outdated')

/**
 * Guard against late responses. `latest(promise)` settles like the promise as long as no newer call follows and the
 * screen is still open. Otherwise it resolves at once with `OUTDATED`, even if the promise fails:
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

/** Whether the screen was closed; for code after an `await`: `if (hasLeft()) return`. */
export function useHasLeft(): () => boolean {
  let hasLeft = false
  if (getCurrentScope()) onScopeDispose(() => (hasLeft = true))
  return () => hasLeft
}
