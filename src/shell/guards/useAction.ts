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

/**
 * Guard against a late answer. `latest(promise)` gives the result only while it is the newest one asked for
 * and the screen is still there; an outdated promise never settles for its caller.
 */
export function useLatest() {
  let newest = 0
  const forget = () => void newest++
  if (getCurrentScope()) onScopeDispose(forget)

  function latest<T>(promise: Promise<T>): Promise<T> {
    const mine = ++newest
    return new Promise((resolve, reject) => {
      promise.then(
        (value) => mine === newest && resolve(value),
        (error: unknown) => mine === newest && reject(error as Error),
      )
    })
  }
  return { latest, forget }
}
