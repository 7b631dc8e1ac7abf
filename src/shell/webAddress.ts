// A web address is an absolute http(s) URL. No others may be opened: a "javascript:" URL would run in the couple's
// session.

export const isWebAddress = (value: unknown): value is string =>
  typeof value === 'string' && /^https?:\/\//i.test(value)

/** Parses a web address, and throws for any other text. */
export function readWebAddress(link: string): URL {
  const url = new URL(link)
  if (!/^https?:$/.test(url.protocol)) throw new TypeError(`Not a web address: ${link}`)
  return url
}

/** The web address for a typed link, with "http://" if it has no scheme; `undefined` if it is not a web page. */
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

/** For forms: adds "https://" if only that is missing. */
export const withHttps = (link: string) =>
  /^[\p{L}\d_-]+(\.[\p{L}\d_-]+)+(:\d+)?([/?#]|$)/u.test(link.trim()) ? `https://${link.trim()}` : link

/** For checking forms: a web address with a host name such as "shop.example". */
export const isPublicWebAddress = (text: string) =>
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

/** Returns a URL from the server if it is safe to open: a web address or a path of the web site. */
export const safeAddress = (address: unknown): string | undefined =>
  isWebAddress(address) || (typeof address === 'string' && address.startsWith('/')) ? address : undefined
