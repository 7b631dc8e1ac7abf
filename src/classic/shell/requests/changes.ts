import type { AxiosRequestConfig } from 'axios'
import { confirmed, withSendKey, type IfLost, type Trace } from '@/shell/changes/confirmed'
import { holdsFields } from '@/shell/changes/traces'
import { expectShape } from '@/shell/guards/shape'
import { isNoWebPage } from '@/shell/http'
import type { ClassicUserData } from '@/shell/records/classic'
import { App } from '../app'
import { reloadUserData } from '../start/appData'
import { classicApiClient, formClient } from './clients'
import { numberRequest, type WholeRecord } from './wholeRecords'

interface ChangeOptions<Result> extends Pick<
  AxiosRequestConfig,
  'method' | 'params' | 'timeout' | 'signal' | 'onUploadProgress' | 'validateStatus'
> {
  /** How the change is recognised when its response gets lost. */
  ifLost: IfLost
  /**
   * Takes what is needed out of the reply. Throws a `RefusedError` for a no that comes as a good reply, and a
   * `WrongAnswerError` (`expectShape`) for anything else than expected. Without it only a web page fails.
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
      const { data: reply } = await client.request<unknown>({
        method: 'post',
        ...config,
        url: path,
        data: withSendKey(data, ifLost),
      })
      expectShape(reply, isNoWebPage, `what ${path} should say`)
      return read ? read(reply) : (reply as Result)
    }, ifLost)

/**
 * The two ways in which a classic page changes something on the server: as a form or as JSON. They give nothing when
 * the response got lost and the reloaded record shows that the change was made.
 */
export const sendForm = changesThrough(formClient)
export const sendJson = changesThrough(classicApiClient)

/**
 * For a change that is answered with a whole new record, `read` out of the reply: it replaces the one in
 * `App.userData`, and never a newer one.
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
  // The replies have crossed, and the newer request may have been answered before this change was made.
  await reloadUserData().catch(console.error)
}

/** For a change that the couple's record shows: `App.userData` is loaded anew and asked. */
export const inUserData = (isMade: (userData: ClassicUserData) => boolean | undefined): Trace => ({
  reload: reloadUserData,
  isMade: () => isMade(App.userData),
})

/** For a plain save of fields that the couple's record holds under the same names. */
export const userDataHolds = (sent: Partial<ClassicUserData>): Trace =>
  holdsFields(reloadUserData, () => App.userData, sent)
