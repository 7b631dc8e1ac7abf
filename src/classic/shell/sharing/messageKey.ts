import { newSendKey } from '@/shell/changes/sendKey'

let known = { content: '', send_key: '', sentAt: 0 }

/**
 * What makes the service deliver a message once, however often it arrives: the key and the moment stay the same for
 * every try at an unchanged message. Call `forgetMessageKey` once it has gone out.
 */
export function keyOfMessage(message: object): { send_key: string; sentAt: number } {
  const content = JSON.stringify(message)
  if (known.content !== content) known = { content, send_key: newSendKey(), sentAt: Date.now() }
  return known
}

export const forgetMessageKey = () => void (known.content = '')
