import { currency } from '@/shell/money'

export function isBetween(amount: number | undefined, lowest: number, highest: number): amount is number {
  return amount !== undefined && amount >= lowest && amount <= highest
}

export const outOfBounds = (lowest: number, highest: number) =>
  `Please enter a whole dollar amount between ${currency(lowest)} and ${currency(highest)}`

/** Without a thousands separator, as in "$1500.00". */
export const plainDollars = (amount: number) => `$${amount.toFixed(2)}`

/**
 * Rounds to whole cents. The small correction is needed because some products of floating-point numbers are just
 * below half a cent.
 */
export function feeOf(amount: number, percent: number): { fee: number; received: number } {
  const cents = Math.round((amount * Math.round(percent * 10_000)) / 10_000)
  return { fee: cents / 100, received: (amount * 100 - cents) / 100 }
}
