import { useAction, useHasLeft } from '../guards/useAction'
import { isFinal, loadAgain } from './loadAgain'

/**
 * For newer data than what a screen shows already. After an error, the screen stays as it is, and the load is repeated
 * until it succeeds or the screen is closed: a phone that is taken up again is often still offline.
 */
export function useBackgroundLoad(load: () => Promise<unknown>): () => void {
  const hasLeft = useHasLeft()
  const { run } = useAction(async () => {
    try {
      await load()
    } catch (error) {
      if (isFinal(error)) throw error
      await loadAgain(load, () => !hasLeft())
    }
  })
  return () => void run().catch((error: unknown) => console.debug('This stays as it was:', error))
}
