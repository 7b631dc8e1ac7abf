import type { Trace } from '../changes/confirmed'

/**
 * Sends a one-time code. It passes once: the service refuses it when an earlier press was accepted and only the
 * response got lost, so a refusal counts only if what the code opens is still closed.
 */
export async function passOnce(send: (ifLost: Trace) => Promise<unknown>, opened: Trace): Promise<void> {
  await send({ ...opened, isRefusedIfRepeated: true })
}
