/** The signed-in user's token, as a header; the service prefers it to an old cookie. */
export function bearerHeader(): Record<string, string> {
  const token = localStorage.getItem('token')
  return token ? { Authorization: `Bearer ${token}` } : {}
}
