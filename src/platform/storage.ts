import { attempt } from './attempt'

type StorageName = 'localStorage' | 'sessionStorage'

/** Keeps values until the page is closed. */
function createMemoryStorage(): Storage {
  const values = new Map<string, string>()
  return {
    get length() {
      return values.size
    },
    key: (index) => [...values.keys()][index] ?? null,
    getItem: (key) => values.get(key) ?? null,
    setItem: (key, value) => void values.set(key, String(value)),
    removeItem: (key) => void values.delete(key),
    clear: () => values.clear(),
  }
}

/**
 * A browser that blocks cookies throws an error at every access to its storage. Pages then get a storage in memory, so
 * that they work without a check at each access. Returns whether the browser has one.
 */
function ensureStorage(name: StorageName): boolean {
  if (attempt(() => window[name])) return true
  attempt(() => Object.defineProperty(window, name, { value: createMemoryStorage(), configurable: true }))
  return false
}

ensureStorage('sessionStorage')
/** If not, the browser blocks cookies as well, and the next page would not know that the couple has logged in. */
export const canKeepLogIn = ensureStorage('localStorage')
