const IS_ID = /(^|_)r?id$|[a-z]Id$|^(user|item|partner|country|region)id$/
const IS_AMOUNT = /price|amount|value|balance|total|fee|cost|min|max/i
const WITH_CENTS = { minimumFractionDigits: 2, maximumFractionDigits: 2 }

function changed(name: string, value: unknown): unknown {
  if (value === '') return null
  if (typeof value !== 'number') return oddReply(value)
  if (IS_ID.test(name)) return String(value)
  return IS_AMOUNT.test(name) ? value.toLocaleString('en-US', WITH_CENTS) : value
}

/**
 * The same response from a server with other habits: ids and amounts are texts, empty texts are null, and each list
 * has an old entry with nothing but an id, which is always the same, so that it does not look like a new one.
 */
export function oddReply(reply: unknown): unknown {
  if (Array.isArray(reply)) {
    const entries = reply.map(oddReply)
    return entries.some((entry) => typeof entry === 'object' && entry !== null && 'id' in entry)
      ? [...entries, { id: '-1' }]
      : entries
  }
  if (typeof reply !== 'object' || reply === null) return reply
  return Object.fromEntries(Object.entries(reply).map(([name, value]) => [name, changed(name, value)]))
}
