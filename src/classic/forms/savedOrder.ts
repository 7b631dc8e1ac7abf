import { mergeOrder } from '@/shell/changes/mergeOrder'
import { newestInTurn } from '@/shell/changes/newestInTurn'

/** The keys of a list's entries, from the top down. */
type Keys = (number | string)[]

export interface SortedList<Key extends Keys[number]> {
  /** The list that the couple started from. It is updated once an order is saved. */
  known: { keys: Key[] }
  keys: Key[]
}

/**
 * Saves the order of a list that the partner can sort on another phone, too. The list is reloaded first, and only what
 * was moved here is moved there.
 */
export const orderSaver = <Key extends Keys[number]>(
  reload: () => Promise<unknown>,
  keysNow: () => Key[],
  send: (keys: Key[]) => Promise<unknown>,
) =>
  newestInTurn(async ({ known, keys }: SortedList<Key>) => {
    await reload()
    await send(mergeOrder(known.keys, keys, keysNow()))
    known.keys = keys
  })
