import { getCurrentScope, onScopeDispose } from 'vue'

/** Events between parts of a page that do not know each other. A listener leaves with its component. */
export function createEventHub<Events extends object>() {
  const listeners = new Map<keyof Events, Set<(payload: never) => void>>()

  function on<Name extends keyof Events>(name: Name, listener: (payload: Events[Name]) => void): () => void {
    const set = listeners.get(name) ?? new Set()
    listeners.set(name, set.add(listener))
    const off = () => void set.delete(listener)
    if (getCurrentScope()) onScopeDispose(off)
    return off
  }

  function emit<Name extends keyof Events>(
    name: Name,
    ...[payload]: Events[Name] extends undefined ? [] : [Events[Name]]
  ): void {
    for (const listener of [...(listeners.get(name) ?? [])]) listener(payload as never)
  }

  return { on, emit }
}
