import { attempt } from '@/platform/attempt'

/** The signed-in user's token, as a header; the service prefers it to an old cookie. */
export function bearerHeader(): Record<string, string> {
  const token = attempt(() => localStorage.getItem('token'))
  return token ? { Authorization: `Bearer ${token}` } : {}
}

/** The web site's pages carry a token which proves that a change comes from them; the app has none. */
export const csrfToken = () =>
  document.querySelector<HTMLMetaElement>('meta[name="csrf-token"]')?.content ?? ''

export function csrfHeader(): Record<string, string> {
  const token = csrfToken()
  return token ? { 'X-CSRF-TOKEN': token } : {}
}
