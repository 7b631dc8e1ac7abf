import type { Trace } from '../changes/confirmed'

/**
 * Sends a one-time code. The server accepts each code only once. If an earlier attempt was accepted and its response
 * got lost, another one is rejected, so a rejection only counts if the record shows that nothing was confirmed.
 */
export async function passOnce(send: (ifLost: Trace) => Promise<unknown>, opened: Trace): Promise<void> {
  await send({ ...opened, isRefusedIfRepeated: true })
}
