import axios, { type AxiosInstance, type InternalAxiosRequestConfig } from 'axios'

/** Failures end up in logs, so they must carry neither the token nor what the couple typed. */
function withoutSecrets(error: unknown): never {
  if (axios.isAxiosError(error)) {
    const config = { method: error.config?.method, url: error.config?.url } as InternalAxiosRequestConfig
    error.config = config
    if (error.response) error.response.config = config
  }
  throw error
}

/** Every page's requests start here: JSON in and out, the session cookie goes along. */
export function createHttpClient(): AxiosInstance {
  const client = axios.create({
    withCredentials: true,
    headers: { common: { 'X-Requested-With': 'XMLHttpRequest', Accept: 'application/json' } },
  })
  client.interceptors.response.use(undefined, withoutSecrets)
  return client
}

export function statusOf(error: unknown): number | undefined {
  return axios.isAxiosError(error) ? error.response?.status : undefined
}

/** What the service said about a failure, if it said anything. */
export function replyOf(error: unknown): unknown {
  return axios.isAxiosError(error) ? (error.response?.data as unknown) : undefined
}

/** For the few requests that a page sends outside its area's own client: log-in, version check, sign-out. */
export const pageClient = createHttpClient()
// A service that never answers counts as a failure, so that no button stays busy for ever.
pageClient.defaults.timeout = 30_000
