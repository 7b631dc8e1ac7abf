/*
 * Compares a cart with the current registry and returns the lines that can still be given, with a
 * message for each change. The cart itself is not modified.
 */
import type { Couple } from '../couple'
import { currencyOf } from '../facts'
import { isCounted, itemOf, objectionTo, unitsLeft, type Cart, type CartLine } from './carts'

/** "$1,250.00" */
export const moneyOf = (couple: Couple, amount: number) =>
  currencyOf(couple).symbol +
  amount.toLocaleString('en-US', { minimumFractionDigits: 2, maximumFractionDigits: 2 })

interface Review {
  lines: CartLine[]
  /** Messages for the guest about changes since the gifts were chosen. */
  changes: string[]
}

function reviewLine(couple: Couple, line: CartLine): { line?: CartLine; change?: string } {
  const item = itemOf(couple, line.itemid)
  if (!item) return { change: 'A gift that you chose is no longer on the registry.' }
  const change = objectionTo(couple, line)
  if (!change) return { line }
  if (!isCounted(item) || unitsLeft(item) < 1) return { change }
  // Reduces the quantity to what is left and checks again, since the price may have changed too: 3
  // with 1 left becomes 1. The message about the quantity replaces any from the second check.
  if (line.quantity > unitsLeft(item))
    return { ...reviewLine(couple, { ...line, quantity: unitsLeft(item) }), change }
  const price = Number(item.price)
  return price && price !== line.amount
    ? { line: { ...line, amount: price }, change: `"${item.name}" is now ${moneyOf(couple, price)}.` }
    : { change }
}

/** Checks which gifts of a cart are still available, because other guests and the couple can change that. */
export function reviewCart(couple: Couple, cart: Cart): Review {
  const reviewed = cart.lines.map((line) => reviewLine(couple, line))
  return {
    lines: reviewed.flatMap(({ line }) => line ?? []),
    changes: reviewed.flatMap(({ change }) => change ?? []),
  }
}

/**
 * Rounds each amount to cents before multiplying, so that fractions do not add up: 3 times 19.99
 * is 5997 cents, or 59.97.
 */
export const totalOf = (lines: CartLine[]) =>
  lines.reduce((cents, { amount, quantity }) => cents + Math.round(amount * 100) * quantity, 0) / 100
