import { attempt } from '@/platform/attempt'

/** The header with the user's token, which takes precedence over an old cookie. */
export function bearerHeader(): Record<string, string> {
  const token = attempt(() => localStorage.getItem('token'))
  return token ? { Authorization: `Bearer ${token}` } : {}
}

export const csrfElement = (page = document) => page.querySelector<HTMLMetaElement>('meta[name="csrf-token"]')

/** The CSRF token from the page. Only the web site has one. */
export const csrfToken = () => csrfElement()?.content ?? ''

export function csrfHeader(): Record<string, string> {
  const token = csrfToken()
  return token ? { 'X-CSRF-TOKEN': token } : {}
}
