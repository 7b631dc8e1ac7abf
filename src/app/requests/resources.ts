import { statusOf } from '@/shell/http'
import { isRecord, WrongAnswerError } from '@/shell/guards/shape'
import { apiClient } from './apiClient'

const PREFIX = '/users/resources'
const TRY_TIMEOUT = 30_000
const MOST_TRIES = 5
const LOAD_TIMEOUT = 15_000

/** The service's JSON reply. `_ts` is the moment it arrived, added by the loader. */
export interface ReplyEnvelope {
  data?: unknown
  message?: string
  _ts: number
}

interface LoadOptions {
  /** How long further tries may begin, in milliseconds. */
  timeout?: number
  /** For callers that read why the service refused ("Needs 2FA"): a failure carries the service's reply. */
  keepsRefusal?: boolean
}

export const resourceClient = {
  /** One request under the resource prefix; right for every write. */
  send: (path: string, method = 'get', body?: unknown) =>
    apiClient.request<unknown>({ url: PREFIX + path, method, data: body, timeout: TRY_TIMEOUT }),

  /** Asks again after a failure. Never for writes: a slow first try would be done twice. */
  async sendUntilTimeout(path: string, { timeout = LOAD_TIMEOUT, keepsRefusal }: LoadOptions = {}) {
    const deadline = Date.now() + timeout
    // Most callers tell the two ways a load can end by bare texts.
    let failure: unknown = 'timeout'
    for (let attempt = 0; attempt < MOST_TRIES && Date.now() < deadline; attempt++) {
      try {
        const response = await resourceClient.send(path)
        console.log(`success ${path}`)
        return response
      } catch (error) {
        const status = statusOf(error) ?? 500
        if (keepsRefusal && status < 500) throw error
        if (status === 404) throw '404'
        if (keepsRefusal) failure = error
        console.log(`retrying ${path}`)
      }
    }
    console.log(`timed out ${path}`)
    throw failure
  },
}

export const resourceLoader = {
  /** Loads a resource, trying again until the time is up. */
  async load(path: string, options: LoadOptions = {}): Promise<ReplyEnvelope> {
    const { data: reply } = await resourceClient.sendUntilTimeout(path, options)
    // A catalogue can answer a bare list; the moment of arrival goes onto the list itself.
    if (!isRecord(reply) && !Array.isArray(reply)) throw new WrongAnswerError('a record')
    return Object.assign(reply, { _ts: Date.now() }) as unknown as ReplyEnvelope
  },
}

/** Writes every field of a reply that the module keeps, whatever its letter case; others are skipped. */
export function hydrate(state: object, record: object): void {
  const kept = new Map(Object.keys(state).map((name) => [name.toUpperCase(), name]))
  for (const [field, value] of Object.entries(record)) {
    const name = kept.get(field.toUpperCase())
    if (name !== undefined) Object.assign(state, { [name]: value })
  }
}
