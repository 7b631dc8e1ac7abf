import { openAttempts } from '@/shell/changes/openAttempts'
import { newSendKey } from '@/shell/changes/sendKey'

interface Outgoing {
  send_key: string
  sentAt: number
  /** Whether it may have been sent already. */
  wasTried?: boolean
  /** While an attempt is running. */
  delivery?: Promise<void>
}

const attempts = openAttempts<Outgoing>(() => ({ send_key: newSendKey(), sentAt: Date.now() }))

/**
 * Sends a message to other people only once: every attempt at an unchanged message has the same key and timestamp,
 * and no second attempt starts while one is running.
 */
export const sendOnce = (message: object, send: (outgoing: Outgoing) => Promise<void>): Promise<void> =>
  attempts.noteOf(message).delivery ??
  attempts.run(message, (outgoing) => {
    outgoing.delivery = send(outgoing).finally(() => (outgoing.delivery = undefined))
    return outgoing.delivery
  })

/** Whether the message is being sent, even if its screen was closed. */
export const isOnItsWay = (message: object) => attempts.noteOf(message).delivery !== undefined

/** Whether the message may have gone out, also after its error message was closed. */
export const wasTried = attempts.has
