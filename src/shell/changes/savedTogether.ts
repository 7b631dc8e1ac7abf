import { takingTurns } from './takingTurns'

/**
 * For something that is saved as a whole after every change, such as the order of a list. Only one `save` runs at a
 * time; it calls `take` when it reads what it sends. All later changes are saved together in the next one, which also
 * makes up for a failure.
 *
 * Call the returned function after each change: it resolves once the change is saved.
 */
export function savedTogether(save: (take: () => void) => Promise<unknown>, inTurn = takingTurns()) {
  let isTaken = true
  let next: Promise<void> | undefined

  async function saveRest(): Promise<void> {
    next = undefined
    if (isTaken) return
    try {
      await save(() => (isTaken = true))
    } catch (error) {
      isTaken = false
      throw error
    }
  }

  return (): Promise<void> => {
    isTaken = false
    next ??= inTurn(saveRest).catch((error: unknown) => {
      if (next) return next
      throw error
    })
    return next
  }
}
