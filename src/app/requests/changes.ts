import { expectShape, isRecord } from '@/shell/guards/shape'
import { apiClient } from './apiClient'

/** Sends one change, once; a failure is logged and passed on. Gives the reply's body, whatever it is. */
export async function sendChange(path: string, body: unknown = {}): Promise<unknown> {
  try {
    return (await apiClient.post<unknown>(path, body)).data
  } catch (error) {
    console.error(error)
    throw error
  }
}

/** Sends a change that is answered with what is there now; gives the reply's `data`. */
export async function sendForData(path: string, body?: unknown): Promise<Record<string, unknown>> {
  const { data } = expectShape(await sendChange(path, body), isRecord, 'a record')
  return isRecord(data) ? data : {}
}
