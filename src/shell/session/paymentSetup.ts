import { attempt } from '@/platform/attempt'
import { isRecord } from '../guards/shape'
import { replacePage } from '../pages'

/** Storage key for the session data that the registry app passes to the payment set-up. */
const SESSION = 'appData'
/** Storage key for the token of the couple that has left the payment set-up since the app was opened. */
const LEFT = 'leftPaymentSetup'

const token = () => localStorage.getItem('token') ?? ''

/** The payment set-up calls this before it returns to the registry app. */
export const notePaymentSetup = () => attempt(() => sessionStorage.setItem(LEFT, token()))

/**
 * Opens the payment set-up for couples that have to choose a payment option. It does so only once, even if the server
 * goes on asking for it: otherwise, the two pages could redirect to each other without end.
 */
export function openPaymentSetup(session: object): void {
  if (attempt(() => sessionStorage.getItem(LEFT)) === token()) return
  localStorage.setItem(SESSION, JSON.stringify(session))
  replacePage('payment-setup')
}

export function takeHandedOverSession(): Record<string, unknown> | undefined {
  const session = attempt<unknown>(() => JSON.parse(localStorage.getItem(SESSION) ?? 'null'))
  localStorage.removeItem(SESSION)
  return isRecord(session) ? session : undefined
}
