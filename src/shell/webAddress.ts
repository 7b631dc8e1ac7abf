/** Parses an absolute URL. Throws unless it is an http(s) URL, because no others may be opened. */
export function readWebAddress(link: string): URL {
  const url = new URL(link)
  if (!/^https?:$/.test(url.protocol)) throw new TypeError(`Not a web address: ${link}`)
  return url
}

/** The URL for a typed link, with "http://" if it has no scheme; `undefined` if it is not a web page. */
export function webAddressOf(link: string | null | undefined): string | undefined {
  const typed = link?.trim() ?? ''
  // A colon before digits belongs to a port, not to a scheme.
  const address = /^[a-z][a-z\d+.-]*:(?!\d+([/?#]|$))/i.test(typed) ? typed : `http://${typed}`
  try {
    readWebAddress(address)
    return address
  } catch {
    return undefined
  }
}

/** For checking forms: a complete URL, with a scheme and a public host name. */
export const isWebAddress = (text: string) =>
  /^https?:\/\/[^\s/?#.][^\s/?#]*\.[^\s/?#.]{2,}([/?#]\S*)?$/i.test(text.trim()) &&
  Boolean(webAddressOf(text))

/**
 * The parts of a link: scheme (http unless https), host, path and query, without port, user and fragment. Throws for
 * an invalid link.
 */
export function normalizeOutboundUrl(link: string | null | undefined): string {
  if (!link) return ''
  const { protocol, hostname, pathname, search } = new URL(link)
  const scheme = protocol === 'https:' ? protocol : 'http:'
  return `${scheme}//${hostname}${hostname ? pathname : pathname.slice(1)}${search}`
}

/** The link with these query parameters, which replace existing ones of the same name. */
export function setUrlQueryParams(link: string, params: Record<string, string>): string {
  const url = new URL(link)
  for (const [name, value] of Object.entries(params)) url.searchParams.set(name, value)
  return url.href
}

/**
 * Returns a URL from the server if it is safe to open. Others, such as "javascript:" URLs, would run in the couple's
 * session.
 */
export const webAddress = (address: unknown): string | undefined =>
  typeof address === 'string' && /^(https?:\/\/|\/)/i.test(address) ? address : undefined
