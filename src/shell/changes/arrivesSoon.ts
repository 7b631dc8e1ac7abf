import { withTimeout } from '../guards/withTimeout'

/** In milliseconds. The button of the change stays disabled meanwhile. */
const TIMEOUT = 4000

/** Whether the load that follows a change succeeds within a few seconds. Nobody should wait longer for a message. */
export async function arrivesSoon(load: Promise<unknown>): Promise<boolean> {
  const outcomes = await withTimeout(Promise.allSettled([load]), TIMEOUT)
  return outcomes?.[0].status === 'fulfilled'
}
