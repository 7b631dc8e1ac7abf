import { ref, type Ref } from 'vue'
import { isRecord, WrongAnswerError } from '@/shell/guards/shape'
import { WV } from '@/shell/session/wv'
import { writesFinished } from './apiClient'
import { hydrate, resourceLoader, type ReplyEnvelope } from './resources'

export interface ResourceOptions {
  /** Path under "/users/resources"; the couple's own record of the module's name when not given. */
  path?: () => string
  /** The caller reads why the service refused. */
  keepsRefusal?: boolean
  /**
   * Stores the reply in place of the standard way. False says that the reply lacked the module's record,
   * which is no failure; throwing `WrongAnswerError` refuses the reply.
   */
  store?: (reply: ReplyEnvelope) => boolean | void
}

export interface Resource {
  /** Time of the last successful load in milliseconds; 0 means never loaded. */
  _ts: Ref<number>
  /**
   * Fetches the module's record. Callers share a request that is under way. It never looks at `_ts`: whoever
   * needs the data decides whether to load. The argument is for callers that pass a force flag and is ignored.
   */
  load: (force?: unknown) => Promise<true>
  /** Says that a reply under way is older than what the module holds now, so that it is asked for once more. */
  outdated: () => void
}

export const ownRecord = (name: string) => () => `/users/${WV.user_id}/${name}`
export const catalogue = (name: string) => () => `/${name}`

const isFullList = (value: unknown) => Array.isArray(value) && !value.includes(null)

/** The reply's record stands in `data` under the module's name; it is a field of the state, or the state itself. */
function storeStandard(name: string, state: object, reply: ReplyEnvelope): boolean {
  const data = reply.data
  if (!isRecord(data)) throw new WrongAnswerError(`a reply with ${name}`)
  const record = data[name]
  if (record === undefined || record === null) return false
  const keeper = name in state ? (state as Record<string, unknown>)[name] : state
  if (Array.isArray(keeper) ? !isFullList(record) : isRecord(keeper) && !isRecord(record)) {
    throw new WrongAnswerError(`a reply with ${name}`)
  }
  hydrate(state, data)
  if (keeper === state) hydrate(state, record)
  return true
}

/** What every module of the store loads with: one request at a time, one way to store the reply. */
export function useResource(name: string, state: object, options: ResourceOptions = {}): Resource {
  const {
    path = ownRecord(name),
    keepsRefusal,
    store = (reply) => storeStandard(name, state, reply),
  } = options
  const _ts = ref(0)
  let pending: Promise<true> | undefined
  let writesWhenSent = 0
  let isOutdated = false

  async function fetchNewest(): Promise<true> {
    let reply: ReplyEnvelope
    do {
      isOutdated = false
      writesWhenSent = writesFinished()
      reply = await resourceLoader.load(path(), { keepsRefusal })
    } while (isOutdated)
    if (store(reply) !== false) _ts.value = reply._ts
    return true
  }

  function load(): Promise<true> {
    if (pending) {
      // Whoever asks after a change must not be answered with what was there before it.
      if (writesFinished() > writesWhenSent) isOutdated = true
      return pending
    }
    pending = fetchNewest()
      .catch((error: unknown) => {
        console.error(`${name}:`, error)
        throw error
      })
      .finally(() => (pending = undefined))
    return pending
  }

  return { _ts, load, outdated: () => void (isOutdated = true) }
}
