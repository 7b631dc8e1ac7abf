import { RefusedError } from '@/shell/failures'
import { expectShape, isRecord, isText, shape } from '@/shell/guards/shape'
import { formClient } from '../../shell/requests/clients'

const hasGreeting = shape<{ greeting: string }>({ greeting: isText })

/** Gives the greeting as the service has stored it. */
export async function saveGreeting(greeting: string): Promise<string> {
  const reply = await formClient.post<unknown>('/users/registry/greeting', { greeting })
  const { message, error, data } = expectShape(reply.data, isRecord, 'a reply with the greeting')
  if (message !== 'Success') throw new RefusedError(reply.data)
  if (error) throw new RefusedError({ error })
  return expectShape(data, hasGreeting, 'the greeting').greeting
}
