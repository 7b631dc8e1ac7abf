import { isRecord, WrongAnswerError } from '@/shell/guards/shape'
import { loadCurrent, type LoadOptions } from '@/shell/loads/loadCurrent'
import { WV } from '@/shell/session/wv'
import { apiClient } from './apiClient'
import { firstFrame } from './firstFrame'

const PREFIX = '/users/resources'

/** The server's JSON response. The loader adds `_ts`, the time of its arrival. */
export interface ReplyEnvelope {
  data?: unknown
  message?: string
  _ts: number
}

const resourceClient = {
  /** Not for changes: one could be made twice. */
  sendUntilTimeout: (path: string, options?: LoadOptions) =>
    loadCurrent(() => apiClient.get<unknown>(PREFIX + path), options),
}

/** The server can write responses into the page; each serves the first load of its path. */
function takeFirstReply(path: string): unknown {
  const reply = WV.first_replies?.[path]
  delete WV.first_replies?.[path]
  return reply
}

export const resourceLoader = {
  /** Loads a resource, with retries until the timeout. */
  async load(path: string, options?: LoadOptions): Promise<ReplyEnvelope> {
    let reply = takeFirstReply(path)
    if (!reply) {
      const frame = firstFrame()
      if (frame) await frame
      reply = (await resourceClient.sendUntilTimeout(path, options)).data
    }
    // Some catalogues return a bare array; `_ts` is then set on the array itself.
    if (!isRecord(reply) && !Array.isArray(reply)) throw new WrongAnswerError('a record')
    // Not enumerable, so that it is no entry of a list that PHP has turned into an object.
    return Object.defineProperty(reply, '_ts', { value: Date.now() }) as unknown as ReplyEnvelope
  },
}

/**
 * Copies the fields that the state already has, ignoring upper and lower case; others are skipped. A field that is a
 * boolean in the state stays one: the server also sends 1, "1" or null.
 */
export function hydrate(state: object, record: object): void {
  const kept = new Map(Object.keys(state).map((name) => [name.toUpperCase(), name]))
  for (const [field, value] of Object.entries(record)) {
    const name = kept.get(field.toUpperCase())
    if (name === undefined) continue
    const isFlag = typeof (state as Record<string, unknown>)[name] === 'boolean'
    Object.assign(state, { [name]: isFlag ? Number(value) === 1 : value })
  }
}
