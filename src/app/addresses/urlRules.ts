export interface ParsedAddress {
  /** Empty for a URL within the site, such as "/help". */
  protocol: string
  host: string
  hostname: string
  port: string
  pathname: string
  search: string
  hash: string
  query: Record<string, string>
}

export interface UrlRule {
  /** All given parts of the URL have to match: a regular expression by test, any other value by equality. */
  match: { [Part in Exclude<keyof ParsedAddress, 'query'>]?: RegExp | string }
  transform: (address: ParsedAddress) => string
}

const NOWHERE = 'https://nowhere.invalid'

/** `URL.canParse` is missing on the oldest supported phones. */
function urlOf(address: string): URL | undefined {
  try {
    return new URL(address, NOWHERE)
  } catch {
    return undefined
  }
}

function parseAddress(address: string): ParsedAddress | undefined {
  const url = urlOf(address)
  if (!url) return undefined
  const isWithinSite = url.origin === NOWHERE
  return {
    protocol: isWithinSite ? '' : url.protocol,
    host: isWithinSite ? '' : url.host,
    hostname: isWithinSite ? '' : url.hostname,
    port: url.port,
    pathname: url.pathname,
    search: url.search,
    hash: url.hash,
    query: Object.fromEntries(url.searchParams),
  }
}

function fits(rule: UrlRule, address: ParsedAddress): boolean {
  return Object.entries(rule.match).every(([part, wanted]) => {
    const found = address[part as keyof UrlRule['match']]
    return wanted instanceof RegExp ? wanted.test(found) : found === wanted
  })
}

/** Applies the first rule that matches. Without a match the URL stays unchanged. */
export function applyRules(rules: UrlRule[], address: string): string {
  if (rules.length === 0) return address
  const parsed = parseAddress(address)
  const rule = parsed && rules.find((candidate) => fits(candidate, parsed))
  return parsed && rule ? rule.transform(parsed) : address
}
