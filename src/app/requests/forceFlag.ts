import { isRecord } from '@/shell/guards/shape'

/**
 * What a caller says about loading afresh: true, false, or nothing. Callers pass a flag, a record with one
 * (`{ force: true }`), or something empty, which says nothing.
 */
export function forceFlag(argument: unknown): boolean | undefined {
  const flag = isRecord(argument) ? argument.force : argument
  return flag === undefined || flag === null ? undefined : Boolean(flag)
}
