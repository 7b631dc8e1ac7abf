import { ifUsable, isAnything, readAs, type Check, type Checked } from './shape'

type Checks = Record<string, Check<unknown>>

export type Fields<Of extends Checks> = { [Name in keyof Of]: Checked<Of[Name]> }

/**
 * Reads the start data of a page, whose fields are all optional: one that is null or makes no sense counts as missing,
 * because it must not close the page. Fields without a check stay as they are.
 */
export function readFields<Of extends Checks>(
  data: Record<string, unknown>,
  checks: Of,
): Partial<Fields<Of>> {
  const fields = Object.entries(data).map(([name, value]) => {
    const check: Check<unknown> = checks[name] ?? isAnything
    return [name, readAs(value, ifUsable(check), name) ?? undefined]
  })
  return Object.fromEntries(fields) as Partial<Fields<Of>>
}
