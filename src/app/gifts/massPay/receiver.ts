import { isValidEmailAddress } from '@/shell/session/emailAddress'

/** The error message for the receiver of a payout. */
export function receiverError(isPayPal: boolean, receiver: string): string | undefined {
  if (!isPayPal) return /^[\w-]{5,30}$/.test(receiver) ? undefined : 'Please enter a valid Venmo @username'
  if (receiver.trim() === '') return 'Your e-mail address is required'
  return isValidEmailAddress(receiver) ? undefined : 'Please enter a valid e-mail'
}

export const receiverName = (isPayPal: boolean, receiver: string) => (isPayPal ? receiver : `@${receiver}`)
