const isHolder = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null

/** Sections are named after their key, so that a path tells what it belongs to. */
const partsOf = (holder: Record<string, unknown>): Record<string, unknown> =>
  Object.fromEntries(
    Object.entries(holder).map(([name, part]) => [
      isHolder(part) && 'module_key' in part ? part.module_key : name,
      part,
    ]),
  )

function differences(before: unknown, after: unknown, path: string[] = []): string[] {
  if (!isHolder(before) || !isHolder(after)) return Object.is(before, after) ? [] : [path.join('.')]
  const [earlier, later] = [partsOf(before), partsOf(after)]
  return Object.keys({ ...earlier, ...later })
    .filter((name) => name !== 'updated_at')
    .flatMap((name) => differences(earlier[name], later[name], [...path, name]))
}

/**
 * Returns a function that lists the fields of the couple's whole record on the server that have changed since, such as
 * "website.modules.UPDATES.draft_module_data.title". A save may change only what was edited.
 */
export function recordChanges(record: object): () => string[] {
  const before = structuredClone(record)
  return () => differences(before, record)
}
