import axios, { type AxiosInstance } from 'axios'

/** Every page's requests start here: JSON in and out, the session cookie goes along. */
export function createHttpClient(): AxiosInstance {
  return axios.create({
    withCredentials: true,
    headers: { common: { 'X-Requested-With': 'XMLHttpRequest', Accept: 'application/json' } },
  })
}

/** The signed-in user's token, as a header; the service prefers it to an old cookie. */
export function bearerHeader(): Record<string, string> {
  const token = localStorage.getItem('token')
  return token ? { Authorization: `Bearer ${token}` } : {}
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
