import type { AxiosRequestConfig } from 'axios'
import { confirmed, NO_TRACE, withSendKey, type IfLost, type Trace } from '@/shell/changes/confirmed'
import { noteFinishedChange } from '@/shell/changes/finished'
import { holdsFields } from '@/shell/changes/traces'
import { readAs } from '@/shell/guards/shape'
import { isNoWebPage } from '@/shell/http'
import type { ClassicUserData } from '@/shell/records/classic'
import { csrfHeader } from '@/shell/session/requestHeaders'
import { App } from '../app'
import { reloadUserData } from '../start/appData'
import { classicApiClient, formClient } from './clients'
import { numberRequest, type WholeRecord } from './wholeRecords'

interface ChangeOptions<Result> extends Pick<
  AxiosRequestConfig,
  'method' | 'params' | 'timeout' | 'signal' | 'onUploadProgress' | 'validateStatus'
> {
  /** How to find out whether the change was made when its response gets lost. */
  ifLost: IfLost
  /**
   * Reads the result from the response. Throws a `RefusedError` for an error with status 200, and a
   * `WrongAnswerError` (`readAs`) for a malformed response. Without it, anything passes but an HTML page.
   */
  read?: (reply: unknown) => Result
}

const changesThrough =
  (client: typeof formClient) =>
  <Result = unknown>(
    path: string,
    data: object | undefined,
    { read, ifLost, ...config }: ChangeOptions<Result>,
  ): Promise<Result | undefined> =>
    confirmed(async () => {
      const request = client.request<unknown>({
        method: 'post',
        // Also with GET and DELETE: the cookie can belong to another couple that has signed in on a second tab.
        headers: csrfHeader(),
        ...config,
        url: path,
        data: withSendKey(data, ifLost),
      })
      const { data: reply } = await request.finally(ifLost === NO_TRACE ? undefined : noteFinishedChange)
      readAs(reply, isNoWebPage, `what ${path} should return`)
      return read ? read(reply) : (reply as Result)
    }, ifLost)

/**
 * Classic pages send their changes as a form or as JSON. The result is `undefined` if the response got lost and the
 * reloaded record shows that the change was made.
 */
export const sendForm = changesThrough(formClient)
export const sendJson = changesThrough(classicApiClient)

/**
 * For a change whose response contains the whole new record, returned by `read`. It replaces the record in
 * `App.userData`, unless that is newer.
 */
export async function sendForRecord<Name extends WholeRecord>(
  name: Name,
  path: string,
  data: object,
  options: ChangeOptions<ClassicUserData[Name]> &
    Required<Pick<ChangeOptions<ClassicUserData[Name]>, 'read'>>,
): Promise<void> {
  const store = numberRequest(name)
  const record = await sendForm(path, data, options)
  if (!record || store(record)) return
  // The responses arrived in another order, and the newer one may not contain this change.
  await reloadUserData().catch(console.error)
}

/** For a change that `App.userData` shows: `isMade` looks for it after a reload. */
export const inUserData = (isMade: (userData: ClassicUserData) => boolean | undefined): Trace => ({
  reload: reloadUserData,
  isMade: () => isMade(App.userData),
})

/** For a deletion, or anything else that the server refuses when it is repeated. */
export const onceInUserData = (isMade: (userData: ClassicUserData) => boolean): Trace => ({
  ...inUserData(isMade),
  isRefusedIfRepeated: true,
})

/** For a plain save of fields that `App.userData` has under the same names. */
export const userDataHolds = (sent: Partial<ClassicUserData>): Trace =>
  holdsFields(reloadUserData, () => App.userData, sent)
