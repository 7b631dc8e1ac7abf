import { openAttempts } from '@/shell/changes/openAttempts'
import { newSendKey } from '@/shell/changes/sendKey'

interface Outgoing {
  send_key: string
  sentAt: number
  /** While a try is running. */
  delivery?: Promise<void>
}

const attempts = openAttempts<Outgoing>(() => ({ send_key: newSendKey(), sentAt: Date.now() }))

/**
 * Sends what reaches other people, so that it reaches them once: every try at an unchanged message has the same key
 * and the same moment, and one that is still on its way is not sent again beside itself.
 */
export const sendOnce = (message: object, send: (outgoing: Outgoing) => Promise<void>): Promise<void> =>
  attempts.noteOf(message).delivery ??
  attempts.run(message, (outgoing) => {
    outgoing.delivery = send(outgoing).finally(() => (outgoing.delivery = undefined))
    return outgoing.delivery
  })

/** Whether the message is being sent, by a screen that the couple has left meanwhile. */
export const isOnItsWay = (message: object) => attempts.noteOf(message).delivery !== undefined
