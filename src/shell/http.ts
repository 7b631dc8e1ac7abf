import axios, { type AxiosInstance, type InternalAxiosRequestConfig } from 'axios'
import { NoAnswerError, RefusedError } from './failures'

/** A service that never answers counts as a failure, so that no button stays busy for ever. */
export const TIME_LIMIT = 30_000
const UPLOAD_TIME_LIMIT = 180_000
const GATEWAY_GAVE_UP = [502, 504]

const carriesFile = (body: unknown) =>
  body instanceof Blob ||
  (body instanceof FormData && [...body.values()].some((value) => typeof value !== 'string'))

/** The least that any reply has to be: a hotel's network answers every request with a page of its own. */
export const isNoWebPage = (reply: unknown): reply is unknown =>
  typeof reply !== 'string' || !/^\s*<(!doctype|html)/i.test(reply)

/** Failures end up in logs, so they carry nothing of the request: neither the token nor what the couple typed. */
function throwFailure(error: unknown): never {
  if (!axios.isAxiosError(error)) throw error
  const { response, message } = error
  if (!response || GATEWAY_GAVE_UP.includes(response.status)) {
    throw new NoAnswerError(message, response?.status)
  }
  throw new RefusedError(response.data, response.status, message)
}

/** Completes each request of a client at once: one that waited its turn would leave only after the drawing. */
export function beforeSending(
  client: AxiosInstance,
  complete: (config: InternalAxiosRequestConfig) => void,
): void {
  const completed = (config: InternalAxiosRequestConfig) => {
    complete(config)
    return config
  }
  client.interceptors.request.use(completed, null, { synchronous: true })
}

/** Every page's requests start here: JSON in and out, the session cookie goes along, time is limited. */
export function createHttpClient(): AxiosInstance {
  const client = axios.create({
    timeout: TIME_LIMIT,
    withCredentials: true,
    headers: { common: { 'X-Requested-With': 'XMLHttpRequest', Accept: 'application/json' } },
  })
  beforeSending(client, (config) => {
    // A read needs no proof of its origin, and looking for that cookie would hold it back.
    if (config.method === 'get') config.withXSRFToken = false
    if (carriesFile(config.data)) config.timeout = Math.max(config.timeout ?? 0, UPLOAD_TIME_LIMIT)
  })
  client.interceptors.response.use(undefined, throwFailure)
  return client
}

/** For the few requests that a page sends outside its area's own client: log-in, version check, sign-out. */
export const pageClient = createHttpClient()
