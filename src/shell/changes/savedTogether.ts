import { takingTurns } from './takingTurns'

/**
 * For something that is saved as a whole after every change, such as the order of a list. Only one save runs at a time.
 * Changes made until its `load` has ended are sent with it, all later ones together in the next save, which also makes
 * up for a failure.
 *
 * Call the returned function after each change: it resolves once the change is saved.
 */
export function savedTogether(
  load: () => Promise<unknown>,
  send: () => Promise<unknown>,
  inTurn = takingTurns(),
) {
  let next: Promise<void> | undefined

  async function save(): Promise<void> {
    try {
      await load()
    } finally {
      next = undefined
    }
    await send()
  }

  return (): Promise<void> =>
    (next ??= inTurn(save).catch((error: unknown) => {
      if (next) return next
      throw error
    }))
}
