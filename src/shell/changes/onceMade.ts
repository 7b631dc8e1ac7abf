import { UnconfirmedError } from '../failures'

/**
 * For what has to follow a change, such as its second request or the reload of other data:
 *
 *     await onceMade(sendChange(…), () => user.refresh())
 *
 * If the response gets lost, `next` also runs when `whenKnown` finds out later that the change was made. The whole
 * counts as made only after that; if `next` fails, it is tried again.
 */
export async function onceMade<Reply>(change: Promise<Reply>, next: () => unknown): Promise<Reply> {
  const reply = await change.catch((error: unknown) => {
    throw error instanceof UnconfirmedError ? followedBy(error, next) : error
  })
  await next()
  return reply
}

function followedBy(error: UnconfirmedError, next: () => unknown): UnconfirmedError {
  const { cause, lookUp } = error
  if (!lookUp) return error
  return new UnconfirmedError(cause, async () => {
    const isMade = await lookUp()
    if (isMade) await next()
    return isMade
  })
}
