import { attempt } from '@/platform/attempt'
import { keyOfCouple } from '../session/pageCouple'
import { AWAITED_RETURN } from '../session/signOut'

/**
 * Storage key for the event that the app awaits from a payment provider, because the phone can end the app while the
 * couple is on the provider's pages. The value has the details of an event that has come but was not reported yet.
 */
const keyOf = (name: string) => keyOfCouple(AWAITED_RETURN + name)

export const isAwaited = (name: string) => localStorage.getItem(keyOf(name)) !== null
export const forgetAwaited = (name: string) => localStorage.removeItem(keyOf(name))

export function noteAwaited(name: string, unreported?: CustomEvent): void {
  attempt(() => localStorage.setItem(keyOf(name), unreported ? JSON.stringify(unreported.detail) : ''))
}

export function repeatUnreported(name: string): void {
  const detail = localStorage.getItem(keyOf(name))
  if (detail) document.body.dispatchEvent(new CustomEvent(name, { detail: JSON.parse(detail) as unknown }))
}
