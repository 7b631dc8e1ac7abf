import { UnconfirmedError } from '../failures'
import { loadAgain } from '../loads/loadAgain'
import { whileRunning } from './running'

/**
 * Follows up a change with an unknown outcome: loads the record until it tells whether the change was made. Resolves
 * with `undefined` if the record cannot tell, if `isNeeded` returns false meanwhile, and for any other error.
 */
export async function whenKnown(error: unknown, isNeeded: () => boolean): Promise<boolean | undefined> {
  if (!(error instanceof UnconfirmedError) || !error.lookUp) return undefined
  const { lookUp } = error
  let isMade: boolean | undefined
  try {
    await whileRunning(() => loadAgain(async () => (isMade = await lookUp()), isNeeded))
  } catch (refusal) {
    console.debug('This stays unknown:', refusal)
  }
  return isNeeded() ? isMade : undefined
}
