export function isBetween(amount: number | undefined, lowest: number, highest: number): amount is number {
  return amount !== undefined && amount >= lowest && amount <= highest
}

/** "$1500.00": some lines write no thousands separator. */
export const plainDollars = (amount: number) => `$${amount.toFixed(2)}`

/** In whole cents, a half cent going up; the plain product falls just short of some halves. */
export function feeOf(amount: number, percent: number): { fee: number; received: number } {
  const cents = Math.round((amount * Math.round(percent * 10_000)) / 10_000)
  return { fee: cents / 100, received: (amount * 100 - cents) / 100 }
}
