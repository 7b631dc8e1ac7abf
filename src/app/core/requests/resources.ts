import type { AxiosResponse } from 'axios'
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

async function sendUntilTimeout(
  path: string,
  method: string,
  body: unknown,
  deadline: number,
  attempt = 0,
): Promise<AxiosResponse<unknown>> {
  if (Date.now() >= deadline || attempt >= MOST_TRIES) {
    console.log(`timed out ${path}`)
    // Callers tell the two ways a load can end by these bare texts.
    throw 'timeout'
  }
  try {
    const response = await resourceClient.send(path, method, body)
    console.log(`success ${path}`)
    return response
  } catch (error) {
    if (statusOf(error) === 404) throw '404'
    console.log(`retrying ${path}`)
    return sendUntilTimeout(path, method, body, deadline, attempt + 1)
  }
}

export const resourceClient = {
  /** One request under the resource prefix; right for every write. */
  send: (path: string, method = 'get', body?: unknown) =>
    apiClient.request<unknown>({ url: PREFIX + path, method, data: body, timeout: TRY_TIMEOUT }),
  sendUntilTimeout,
}

function stamped({ data: reply }: AxiosResponse<unknown>): ReplyEnvelope {
  // A catalogue can answer a bare list; the moment of arrival goes onto the list itself.
  if (!isRecord(reply) && !Array.isArray(reply)) throw new WrongAnswerError('a record')
  return Object.assign(reply, { _ts: Date.now() }) as unknown as ReplyEnvelope
}

/** A refusal ends it at once, and whatever fails reaches the caller with the service's reply. */
async function sendUntilAnswered(path: string): Promise<AxiosResponse<unknown>> {
  const deadline = Date.now() + LOAD_TIMEOUT
  for (let attempt = 1; ; attempt++) {
    try {
      return await resourceClient.send(path)
    } catch (error) {
      const isRefused = (statusOf(error) ?? 500) < 500
      if (isRefused || attempt >= MOST_TRIES || Date.now() >= deadline) throw error
    }
  }
}

export const resourceLoader = {
  /** Loads a resource, trying again until the time is up. Never for writes: a slow first try is repeated. */
  async load(path: string, method = 'get', body?: unknown, timeout = LOAD_TIMEOUT): Promise<ReplyEnvelope> {
    return stamped(await sendUntilTimeout(path, method, body, Date.now() + timeout))
  },
  /** For callers that read why the service refused ("Needs 2FA"). */
  async loadOrRefusal(path: string): Promise<ReplyEnvelope> {
    return stamped(await sendUntilAnswered(path))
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
