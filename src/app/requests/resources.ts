import { isSurelyRefused } from '@/shell/failures'
import { isRecord, WrongAnswerError } from '@/shell/guards/shape'
import { WV } from '@/shell/session/wv'
import { apiClient } from './apiClient'

const PREFIX = '/users/resources'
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
}

export const resourceClient = {
  /** Asks again after a failure, and ends with the last one. Never for changes: a slow one would be made twice. */
  async sendUntilTimeout(path: string, { timeout = LOAD_TIMEOUT }: LoadOptions = {}) {
    const deadline = Date.now() + timeout
    for (let attempt = 1; ; attempt++) {
      try {
        return await apiClient.get<unknown>(PREFIX + path)
      } catch (error) {
        if (isSurelyRefused(error) || attempt === MOST_TRIES || Date.now() >= deadline) throw error
        console.debug(`retrying ${path}`)
      }
    }
  },
}

/** A reply that the server has written into the page serves the first load of its path. */
function takeFirstReply(path: string): unknown {
  const reply = WV.first_replies?.[path]
  delete WV.first_replies?.[path]
  return reply
}

export const resourceLoader = {
  /** Loads a resource, trying again until the time is up. */
  async load(path: string, options: LoadOptions = {}): Promise<ReplyEnvelope> {
    const reply = takeFirstReply(path) ?? (await resourceClient.sendUntilTimeout(path, options)).data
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
