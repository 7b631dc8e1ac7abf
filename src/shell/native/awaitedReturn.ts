import { attempt } from '@/platform/attempt'

/**
 * Storage key for the event that the app awaits from a payment provider, because the phone can end the app while the
 * couple is on the provider's pages. The value is empty until the event has come without being heard.
 */
const keyOf = (name: string) => `awaitedReturn.${name}`

export const isAwaited = (name: string) => localStorage.getItem(keyOf(name)) !== null
export const noteAwaited = (name: string, missed = '') =>
  attempt(() => localStorage.setItem(keyOf(name), missed))
export const forgetAwaited = (name: string) => localStorage.removeItem(keyOf(name))

/** Others can send such links, too, so this returns `false` unless the couple has gone to the provider. */
export function keepMissed({ type, detail }: CustomEvent): boolean {
  if (!isAwaited(type)) return false
  noteAwaited(type, JSON.stringify(detail))
  return true
}

/** Repeats the event that nobody has heard. The app goes on awaiting another one. */
export function repeatMissed(name: string): void {
  const detail = localStorage.getItem(keyOf(name))
  if (!detail) return
  noteAwaited(name)
  document.body.dispatchEvent(new CustomEvent(name, { detail: JSON.parse(detail) as unknown }))
}
