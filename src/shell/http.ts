import axios, { AxiosError, type AxiosInstance, type InternalAxiosRequestConfig } from 'axios'
import { NoAnswerError, RefusedError } from './failures'

/** In milliseconds. Without a timeout, a button could stay busy for ever. */
export const TIME_LIMIT = 30_000
const UPLOAD_TIME_LIMIT = 180_000
const GATEWAY_TIMEOUT = 504
const GATEWAY_ERRORS = [502, GATEWAY_TIMEOUT]

const carriesFile = (body: unknown) =>
  body instanceof Blob ||
  (body instanceof FormData && [...body.values()].some((value) => typeof value !== 'string'))

/** The least check of any response: a captive portal answers every request with an HTML page. */
export const isNoWebPage = (reply: unknown): reply is unknown =>
  typeof reply !== 'string' || !/^\s*<(!doctype|html)/i.test(reply)

/** Errors end up in logs, so they contain nothing of the request: neither the token nor what the couple typed. */
function throwFailure(error: unknown): never {
  if (!axios.isAxiosError(error)) throw error
  const { response, message, code } = error
  if (!response || GATEWAY_ERRORS.includes(response.status)) {
    const hasTimedOut = code === AxiosError.ECONNABORTED || response?.status === GATEWAY_TIMEOUT
    throw new NoAnswerError(message, response?.status, hasTimedOut)
  }
  throw new RefusedError(response.data, response.status, message)
}

/** A synchronous interceptor. An asynchronous one would delay the request until after the next rendering. */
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

/** The base of every HTTP client: JSON requests and responses, session cookie, timeout. */
export function createHttpClient(): AxiosInstance {
  const client = axios.create({
    timeout: TIME_LIMIT,
    withCredentials: true,
    headers: { common: { 'X-Requested-With': 'XMLHttpRequest', Accept: 'application/json' } },
  })
  beforeSending(client, (config) => {
    // A GET needs no XSRF token, and reading the cookie would delay the request.
    if (config.method === 'get') config.withXSRFToken = false
    if (carriesFile(config.data)) config.timeout = Math.max(config.timeout ?? 0, UPLOAD_TIME_LIMIT)
  })
  client.interceptors.response.use(undefined, throwFailure)
  return client
}

/** For requests that belong to no area with a client of its own: log-in, version check, sign-out. */
export const pageClient = createHttpClient()
