import { mayStillBeMade, UnconfirmedError } from '@/shell/failures'
import { loadAgain } from '@/shell/loads/loadAgain'

/** In milliseconds. Later, `useReturn` reloads what is shown. */
const LATEST = 5 * 60_000

/**
 * For a list in which the couple checks whether a change was made. After a timeout, the server may still make it, so
 * the list is loaded again for some minutes: after increasing pauses, and when the couple comes back to the page.
 */
export async function withLateLoads<Reply>(
  change: Promise<Reply>,
  load: () => Promise<unknown>,
): Promise<Reply> {
  try {
    return await change
  } catch (error) {
    if (error instanceof UnconfirmedError && mayStillBeMade(error.cause)) {
      const end = Date.now() + LATEST
      const loadOnce = async () => {
        await load()
        throw new Error('The server may still be making the change.')
      }
      loadAgain(loadOnce, () => Date.now() < end).catch(console.debug)
    }
    throw error
  }
}
