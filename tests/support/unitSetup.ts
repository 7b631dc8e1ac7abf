import { cleanup, configure } from '@testing-library/vue'
import axios from 'axios'
import { createPinia, setActivePinia } from 'pinia'
import { afterAll, afterEach, beforeEach, vi } from 'vitest'

// No unit test may use the network. Tests that need responses call `useLocalService`.
const refuse = (request: string) => Promise.reject(new Error(`No response defined for ${request}`))
axios.defaults.adapter = ({ method, url }) => refuse(`${method?.toUpperCase()} ${url}`)
globalThis.fetch = (request) => refuse(String(request))

// A load that fails is repeated at once.
vi.mock('@/shell/loads/retryPauses', () => ({ RETRY_PAUSES: [0, 0, 0, 0] }))

// Clears all timers after a test file. They would otherwise run after its document was removed.
const timers = new Set<NodeJS.Timeout>()
const remembered = <Start extends typeof setTimeout | typeof setInterval>(start: Start) =>
  Object.assign((...timer: Parameters<typeof setTimeout>) => {
    const started = start(...timer)
    timers.add(started)
    return started
  }, start)
globalThis.setTimeout = remembered(setTimeout)
globalThis.setInterval = remembered(setInterval)
afterAll(() => timers.forEach(clearTimeout))

// Modules may have to be compiled first, which takes long on a busy machine.
const PATIENCE = 30_000
const { waitFor } = vi
vi.waitFor = (check, options = PATIENCE) => waitFor(check, options)
configure({ asyncUtilTimeout: PATIENCE })

beforeEach(() => {
  localStorage.clear()
  sessionStorage.clear()
  setActivePinia(createPinia())
})
afterEach(cleanup)
