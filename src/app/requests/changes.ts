import type { AxiosRequestConfig } from 'axios'
import { confirmed, withSendKey, type IfLost, type NO_TRACE } from '@/shell/changes/confirmed'
import { noteFinishedChange } from '@/shell/changes/finished'
import { hasError, RefusedError } from '@/shell/failures'
import { readAs, isRecord, type Check } from '@/shell/guards/shape'
import { isNoWebPage } from '@/shell/http'
import { withFreshToken } from '@/shell/session/expiredToken'
import { apiClient } from './apiClient'
import { keptAlive } from './keptAlive'

export { TIME_LIMIT } from '@/shell/http'

interface RequestOptions<Reply> extends Pick<
  AxiosRequestConfig,
  'params' | 'timeout' | 'responseType' | 'onUploadProgress' | 'validateStatus'
> {
  method?: 'get' | 'post' | 'put' | 'patch' | 'delete'
  /** Checks the response. Without it anything passes but an HTML page, as a captive portal sends one. */
  expect?: Check<Reply>
  /** The request completes even if the page is closed meanwhile (`keepalive`); for small bodies only. */
  outlivesPage?: boolean
}

interface SendOptions<Reply> extends RequestOptions<Reply> {
  /** Changes no data that a screen shows, so loads in flight need not be repeated. */
  outdatesNothing?: boolean
}

interface ChangeOptions<Reply, Lost extends IfLost> extends SendOptions<Reply> {
  /** How to find out whether the change was made when its response gets lost. */
  ifLost: Lost
}

/** `undefined` if the response got lost and the reloaded record shows the change. */
type Outcome<Reply, Lost extends IfLost> = Lost extends typeof NO_TRACE ? Reply : Reply | undefined

interface ReadOptions<Reply> extends RequestOptions<Reply> {
  body?: unknown
}

function dataOf<Data>(reply: unknown, check: Check<Data> | undefined, path: string): Data {
  const what = `what ${path} should return`
  const { data } = readAs(reply, isRecord, what)
  return check ? readAs(data, check, what) : ((isRecord(data) ? data : {}) as Data)
}

/** For requests that change nothing: sent once, with GET by default. `useResource` is for loads with retries. */
export async function ask<Reply = unknown>(
  path: string,
  { expect = isNoWebPage as Check<Reply>, body, outlivesPage, ...config }: ReadOptions<Reply> = {},
): Promise<Reply> {
  // Guests keep the couple's website open for longer than its CSRF token is valid.
  const { data: reply } = await withFreshToken(() =>
    apiClient.request<unknown>({
      ...config,
      ...(outlivesPage && { adapter: keptAlive }),
      url: path,
      data: body,
    }),
  )
  return readAs(reply, expect, `what ${path} should return`)
}

/** Like `ask`, but checks and returns the response's `data`. */
export async function askForData<Data = Record<string, unknown>>(
  path: string,
  { expect, ...options }: ReadOptions<Data> = {},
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
    if (!options.expect && hasError(reply)) throw new RefusedError(reply)
    return reply
  } catch (error) {
    console.error(error)
    throw error
  } finally {
    if (!outdatesNothing) noteFinishedChange()
  }
}

/**
 * All changes of the registry app go through here: sent once, with POST by default, with a timeout and a check of the
 * response. Loads that are in flight meanwhile are repeated. For the result and the errors see `confirmed`.
 */
export const sendChange = <Reply = unknown, Lost extends IfLost = IfLost>(
  path: string,
  body: unknown,
  { ifLost, ...options }: ChangeOptions<Reply, Lost>,
) =>
  confirmed(() => sendOnce(path, withSendKey(body, ifLost), options), ifLost) as Promise<Outcome<Reply, Lost>>

/** Like `sendChange`, but checks and returns the response's `data`. */
export const sendForData = <Data = Record<string, unknown>, Lost extends IfLost = IfLost>(
  path: string,
  body: unknown,
  { expect, ifLost, ...options }: ChangeOptions<Data, Lost>,
) =>
  confirmed(
    async () => dataOf(await sendOnce<unknown>(path, withSendKey(body, ifLost), options), expect, path),
    ifLost,
  ) as Promise<Outcome<Data, Lost>>
