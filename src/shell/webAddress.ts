/** Reads an absolute address, and throws unless it leads to a web page: no other kind may open for a guest. */
export function readWebAddress(link: string): URL {
  const url = new URL(link)
  if (!/^https?:$/.test(url.protocol)) throw new TypeError(`Not a web address: ${link}`)
  return url
}

/** Where a typed link leads, with "http://" in front when it has no scheme; nothing unless that is a web page. */
export function webAddressOf(link: string | null | undefined): string | undefined {
  const typed = link?.trim() ?? ''
  // A colon before digits is a port.
  const address = /^[a-z][a-z\d+.-]*:(?!\d+([/?#]|$))/i.test(typed) ? typed : `http://${typed}`
  try {
    readWebAddress(address)
    return address
  } catch {
    return undefined
  }
}

/** The rule of the forms: a whole address, with its scheme and a host that could be on the internet. */
export const isWebAddress = (text: string) =>
  /^https?:\/\/[^\s/?#.][^\s/?#]*\.[^\s/?#.]{2,}([/?#]\S*)?$/i.test(text.trim()) &&
  Boolean(webAddressOf(text))

/** Scheme (http unless https), host, path and query; without port, user and fragment. Throws for an unreadable link. */
export function normalizeOutboundUrl(link: string | null | undefined): string {
  if (!link) return ''
  const { protocol, hostname, pathname, search } = new URL(link)
  const scheme = protocol === 'https:' ? protocol : 'http:'
  return `${scheme}//${hostname}${hostname ? pathname : pathname.slice(1)}${search}`
}

/** The whole link with these query parameters in place of any of the same name. */
export function setUrlQueryParams(link: string, params: Record<string, string>): string {
  const url = new URL(link)
  for (const [name, value] of Object.entries(params)) url.searchParams.set(name, value)
  return url.href
}

/**
 * An address that the service has sent, if a window of ours may go there. Anything but a web address ("javascript:")
 * would run in the couple's session.
 */
export const webAddress = (address: unknown): string | undefined =>
  typeof address === 'string' && /^(https?:\/\/|\/)/i.test(address) ? address : undefined
