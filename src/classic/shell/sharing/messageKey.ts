import { newSendKey } from '@/shell/changes/sendKey'

interface Outgoing {
  content: string
  send_key: string
  sentAt: number
  /** While a try is running. */
  delivery?: Promise<void>
}

let latest: Outgoing | undefined

/**
 * Sends what reaches other people, so that it reaches them once: every try at an unchanged message has the same key
 * and the same moment, and one that is still on its way is not sent again beside itself.
 */
export function sendOnce(message: object, send: (outgoing: Outgoing) => Promise<void>): Promise<void> {
  const content = JSON.stringify(message)
  if (latest?.content !== content) latest = { content, send_key: newSendKey(), sentAt: Date.now() }
  const outgoing = latest

  async function deliver(): Promise<void> {
    try {
      await send(outgoing)
      if (latest === outgoing) latest = undefined
    } finally {
      outgoing.delivery = undefined
    }
  }

  return (outgoing.delivery ??= deliver())
}

/** Whether the message is being sent, by a screen that the couple has left meanwhile. */
export const isOnItsWay = (message: object) =>
  latest?.delivery !== undefined && latest.content === JSON.stringify(message)
