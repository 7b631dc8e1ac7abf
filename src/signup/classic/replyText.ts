import { isRecord } from '@/shell/guards/shape'

const messageOf = (value: unknown) =>
  isRecord(value) && typeof value.message === 'string' ? value.message : ''

/** What the service said in a reply, or "". */
export const replyText = (reply: unknown) =>
  messageOf(isRecord(reply) ? reply.error : undefined) || messageOf(reply)
