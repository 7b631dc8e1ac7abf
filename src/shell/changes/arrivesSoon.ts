import { withTimeout } from '../guards/withTimeout'

/** How long a change waits for the look at what holds now; its button is grey meanwhile. */
const PATIENCE = 4000

/** Whether the load that follows a change has succeeded before the couple has to be told something. */
export async function arrivesSoon(load: Promise<unknown>): Promise<boolean> {
  const outcomes = await withTimeout(Promise.allSettled([load]), PATIENCE)
  return outcomes?.[0].status === 'fulfilled'
}
