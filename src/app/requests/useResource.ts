import { ref, type Ref } from 'vue'
import { arrivesSoon } from '@/shell/changes/arrivesSoon'
import { isRecord, WrongAnswerError, type Check } from '@/shell/guards/shape'
import { WV } from '@/shell/session/wv'
import { changesFinished } from './changes'
import { hydrate, resourceLoader, type ReplyEnvelope } from './resources'

export interface ResourceOptions {
  /** Path under "/users/resources"; the couple's own record of the module's name when not given. */
  path?: () => string
  /** For a record that lives outside the resources: asks for it, and gives what stands for the reply's `data`. */
  request?: () => Promise<unknown>
  /** What the module's record must look like to be stored in the standard way. */
  expect?: Check<unknown>
  /**
   * Stores the reply in place of the standard way. False says that the reply lacked the module's record,
   * which is no failure; throwing `WrongAnswerError` refuses the reply.
   */
  store?: (reply: ReplyEnvelope) => boolean | void
}

export interface Resource {
  /** Time of the last successful load in milliseconds; 0 means never loaded. */
  _ts: Ref<number>
  /** Always asks. Callers share a request that is under way. */
  load: () => Promise<true>
  /** Asks only when nothing is there. */
  ensure: () => Promise<true>
  /**
   * For the action whose change has outdated what is here: loads it anew, if it was ever loaded. It never fails,
   * since the change is saved either way; the next `ensure()` then asks again. It ends after a few seconds at the
   * latest, and the load goes on by itself.
   */
  refresh: () => Promise<void>
}

export const ownRecord = (name: string) => () => `/users/${WV.user_id}/${name}`
export const catalogue = (name: string) => () => `/${name}`

const isFullList = (value: unknown) => Array.isArray(value) && !value.includes(null)

/** The reply's record stands in `data` under the module's name; it is a field of the state, or the state itself. */
function storeStandard(name: string, state: object, reply: ReplyEnvelope, expect?: Check<unknown>): boolean {
  const data = reply.data
  if (!isRecord(data)) throw new WrongAnswerError(`a reply with ${name}`)
  const record = data[name]
  if (record === undefined || record === null) return false
  const keeper = name in state ? (state as Record<string, unknown>)[name] : state
  const fitsKeeper = Array.isArray(keeper) ? isFullList(record) : !isRecord(keeper) || isRecord(record)
  if (!fitsKeeper || expect?.(record) === false) throw new WrongAnswerError(`a reply with ${name}`)
  hydrate(state, data)
  if (keeper === state) hydrate(state, record)
  return true
}

/** What every module of the store loads with: one request at a time, one way to store the reply. */
export function useResource(name: string, state: object, options: ResourceOptions = {}): Resource {
  const {
    path = ownRecord(name),
    request,
    expect,
    store = (reply) => storeStandard(name, state, reply, expect),
  } = options
  const _ts = ref(0)
  let pending: Promise<true> | undefined
  let isOutdated = false

  async function fetchNewest(): Promise<true> {
    let reply: ReplyEnvelope
    let changesWhenSent: number
    // A reply that set out before a change ended may not know of it.
    do {
      changesWhenSent = changesFinished()
      reply = request ? { data: await request(), _ts: Date.now() } : await resourceLoader.load(path())
    } while (changesFinished() > changesWhenSent)
    if (store(reply) !== false) _ts.value = reply._ts
    isOutdated = false
    return true
  }

  function load(): Promise<true> {
    pending ??= fetchNewest()
      .catch((error: unknown) => {
        console.error(`${name}:`, error)
        throw error
      })
      .finally(() => (pending = undefined))
    return pending
  }

  const ensure = async (): Promise<true> => (_ts.value > 0 && !isOutdated) || load()

  async function refresh(): Promise<void> {
    if (_ts.value === 0) return
    isOutdated = true
    await arrivesSoon(load())
  }

  return { _ts, load, ensure, refresh }
}
