import { ref, type Ref } from 'vue'
import { arrivesSoon } from '@/shell/changes/arrivesSoon'
import { readAs, isAnything, isRecord, shape, type Check } from '@/shell/guards/shape'
import { loadCurrent, type LoadOptions } from '@/shell/loads/loadCurrent'
import { WV } from '@/shell/session/wv'
import { hydrate, resourceLoader, type ReplyEnvelope } from './resources'

/** The record that a store loads: the field of the state that has the store's name, or the whole state. */
type RecordIn<State, Name> = Name extends keyof State ? State[Name] : Partial<State>

export interface ResourceOptions<Stored = unknown> {
  /** Path under "/users/resources". Default: the couple's own record with the store's name. */
  path?: () => string
  /** For a record that has another path: loads it and returns what takes the place of the response's `data`. */
  request?: () => Promise<unknown>
  /** The record is read as this before it is stored in the standard way. */
  expect?: Check<Stored>
  /**
   * Stores the response, in place of the standard way. Returns false if the response lacks the record, which is no
   * error, and throws a `WrongAnswerError` if it is malformed.
   */
  store?: (reply: ReplyEnvelope) => boolean | void
}

export interface Resource {
  /** Time of the last successful load, in milliseconds; 0 means never loaded. */
  _ts: Ref<number>
  /** A newer load was needed and has failed, or is still running. Screens that show the data load it again. */
  isOutdated: Ref<boolean>
  /** Always sends a request, unless one is in flight: callers share it. */
  load: () => Promise<true>
  /**
   * For the load before a change, which has to include what the partner has changed until now: sends a request of its
   * own, even if one is in flight. That one's callers get the same result.
   */
  loadAnew: () => Promise<true>
  /** Loads only if nothing is loaded yet, or if the last load failed. */
  ensure: () => Promise<true>
  /**
   * Reloads after a change that has outdated this data, if it was ever loaded. It never throws, since the change is
   * saved either way: after a failure the next `ensure()` loads again. It resolves after a few seconds at the latest,
   * while the load continues in the background.
   */
  refresh: () => Promise<void>
}

export const ownRecord = (name: string) => () => `/users/${WV.user_id}/${name}`
export const catalogue = (name: string) => () => `/${name}`

/** The response has the record in `data`, under the store's name. It is a field of the state, or the state itself. */
function storeStandard(
  name: string,
  state: object,
  reply: ReplyEnvelope,
  empty: object,
  expect: Check<unknown> = isAnything,
): boolean {
  const what = `a record with ${name}`
  const data = readAs(reply.data, isRecord, what)
  const keeper = name in state ? (state as Record<string, unknown>)[name] : state
  // PHP sends an empty record as an empty array.
  const isEmptyRecord = keeper === state && Array.isArray(data[name]) && data[name].length === 0
  if (data[name] === undefined || data[name] === null || isEmptyRecord) return false
  const { [name]: record } = readAs(data, shape({ [name]: expect }), what)
  // The server may omit a field that has lost its value.
  const [before, own] = keeper === state ? [empty, record as object] : []
  hydrate(state, { ...before, ...data, [name]: record, ...own })
  return true
}

/** How every store loads its data: requests are shared, and there is one way to check and store the response. */
export function useResource<Name extends string, State extends object>(
  name: Name,
  state: State,
  options: ResourceOptions<RecordIn<State, Name>> = {},
): Resource {
  const empty = { ...state }
  const {
    path = ownRecord(name),
    request,
    expect,
    store = (reply) => storeStandard(name, state, reply, empty, expect),
  } = options
  const _ts = ref(0)
  const isOutdated = ref(false)
  let hasFailed = false
  let newest: Promise<true> | undefined
  let isPending = false

  const send = async (options: LoadOptions): Promise<ReplyEnvelope> =>
    request
      ? { data: await loadCurrent(request, options), _ts: Date.now() }
      : resourceLoader.load(path(), options)

  function fetchRecord(options: LoadOptions = {}): Promise<true> {
    const isReplaced = () => newest !== own
    const own: Promise<true> = send({ ...options, isNeeded: () => !isReplaced() })
      .then((reply) => {
        // The response to an earlier request could undo what a later one has brought.
        if (isReplaced()) return
        if (store(reply) !== false) _ts.value = reply._ts
        isOutdated.value = hasFailed = false
      })
      .catch((error: unknown) => {
        if (isReplaced()) return
        console.error(`${name}:`, error)
        isOutdated.value = hasFailed = true
        throw error
      })
      .finally(() => {
        if (!isReplaced()) isPending = false
      })
      .then(() => (isReplaced() ? newest! : true))
    newest = own
    isPending = true
    return own
  }

  const loadAnew = () => fetchRecord()

  // A load that repeats a failed one is a single request: `loadAgain` sends the next after a pause.
  const load = () => (isPending && newest) || fetchRecord(hasFailed ? { timeout: 0 } : {})

  const ensure = async (): Promise<true> => (_ts.value > 0 && !isOutdated.value) || load()

  async function refresh(): Promise<void> {
    if (_ts.value === 0) return
    isOutdated.value = true
    await arrivesSoon(load())
  }

  return { _ts, isOutdated, load, loadAnew, ensure, refresh }
}
