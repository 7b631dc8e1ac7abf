import type { AxiosRequestConfig } from 'axios'
import { confirmed, withSendKey, type IfLost, type NO_TRACE } from '@/shell/changes/confirmed'
import { RefusedError } from '@/shell/failures'
import { expectShape, isRecord, type Check } from '@/shell/guards/shape'
import { isNoWebPage } from '@/shell/http'
import { apiClient } from './apiClient'

export { TIME_LIMIT } from '@/shell/http'

export interface RequestOptions<Reply> extends Pick<
  AxiosRequestConfig,
  'params' | 'timeout' | 'responseType' | 'onUploadProgress' | 'validateStatus'
> {
  method?: 'get' | 'post' | 'put' | 'patch' | 'delete'
  /** What the reply must look like. Without it anything passes but a web page, such as a hotel network's. */
  expect?: Check<Reply>
  /** Arrives also when the page is left meanwhile; for small bodies only. */
  outlivesPage?: boolean
}

interface SendOptions<Reply> extends RequestOptions<Reply> {
  /** A note in passing that changes nothing on any screen: loads under way need not ask again. */
  outdatesNothing?: boolean
}

interface ChangeOptions<Reply, Lost extends IfLost> extends SendOptions<Reply> {
  /** How the change is recognised when its response gets lost. */
  ifLost: Lost
}

/** Nothing where the response got lost and the reloaded record shows the change. */
type Outcome<Reply, Lost extends IfLost> = Lost extends typeof NO_TRACE ? Reply : Reply | undefined

interface QuestionOptions<Reply> extends RequestOptions<Reply> {
  body?: unknown
}

const KEPT_ALIVE: AxiosRequestConfig = { adapter: 'fetch', fetchOptions: { keepalive: true } }

let finishedChanges = 0

/** How many changes have ended; tells a load whether its reply may be older than one of them. */
export const changesFinished = () => finishedChanges

function dataOf<Data>(reply: unknown, check: Check<Data> | undefined, path: string): Data {
  const what = `what ${path} should say`
  const { data } = expectShape(reply, isRecord, what)
  return check ? expectShape(data, check, what) : ((isRecord(data) ? data : {}) as Data)
}

/** A question that changes nothing and is kept by no module (a poll, a look-up): asked once, with GET. */
export async function ask<Reply = unknown>(
  path: string,
  { expect = isNoWebPage as Check<Reply>, body, outlivesPage, ...config }: QuestionOptions<Reply> = {},
): Promise<Reply> {
  const { data: reply } = await apiClient.request<unknown>({
    ...config,
    ...(outlivesPage && KEPT_ALIVE),
    url: path,
    data: body,
  })
  return expectShape(reply, expect, `what ${path} should say`)
}

/** As `ask`, but checks and gives the reply's `data`. */
export async function askForData<Data = Record<string, unknown>>(
  path: string,
  { expect, ...options }: QuestionOptions<Data> = {},
): Promise<Data> {
  return dataOf(await ask(path, options), expect, path)
}

async function sendOnce<Reply>(
  path: string,
  body: unknown,
  { method = 'post', outdatesNothing, ...options }: SendOptions<Reply>,
): Promise<Reply> {
  try {
    const reply = await ask(path, { ...options, method, body: body ?? (method === 'post' ? {} : undefined) })
    // Some addresses say no with the status of a yes.
    if (!options.expect && isRecord(reply) && reply.error) throw new RefusedError(reply)
    return reply
  } catch (error) {
    console.error(error)
    throw error
  } finally {
    // Also after a failure: a change without an answer may have been made.
    if (!outdatesNothing) finishedChanges++
  }
}

/**
 * The one way to change something on the server: sent once, with POST unless told otherwise, within the time
 * limit, the reply checked. Loads that are under way meanwhile ask again. It ends as `confirmed` does.
 */
export const sendChange = <Reply = unknown, Lost extends IfLost = IfLost>(
  path: string,
  body: unknown,
  { ifLost, ...options }: ChangeOptions<Reply, Lost>,
) =>
  confirmed(() => sendOnce(path, withSendKey(body, ifLost), options), ifLost) as Promise<Outcome<Reply, Lost>>

/** As `sendChange`, but checks and gives the reply's `data`. */
export const sendForData = <Data = Record<string, unknown>, Lost extends IfLost = IfLost>(
  path: string,
  body: unknown,
  { expect, ifLost, ...options }: ChangeOptions<Data, Lost>,
) =>
  confirmed(
    async () => dataOf(await sendOnce<unknown>(path, withSendKey(body, ifLost), options), expect, path),
    ifLost,
  ) as Promise<Outcome<Data, Lost>>
