import { passOnce } from '@/shell/code/passOnce'
import { shape, WrongAnswerError } from '@/shell/guards/shape'
import { isWebAddress } from '@/shell/webAddress'
import { askForData, sendChange } from '../../requests/changes'

/** The parameters that a payment provider adds to the URL that returns to the app. */
export type ReturnParams = Record<string, string>

const isReferral = shape<{ forward_url: string }>({ forward_url: isWebAddress })

/** The URL at which the couple sets up an account with a payment provider. */
export async function askOnboardingAddress(path: string): Promise<string> {
  return (await askForData(path, { expect: isReferral })).forward_url
}

/**
 * Sends the parameters of a return to the server and reloads the account. If the response says nothing, the reloaded
 * account shows the result.
 */
export async function sendReturn(
  path: string,
  params: ReturnParams,
  account: { load: () => Promise<unknown>; refresh: () => Promise<unknown>; isSetUp: () => boolean },
): Promise<void> {
  const wasSetUp = account.isSetUp()
  // Browsers return to the same URL, so the server may respond with the page that is meant for them. If it is the page of
  // a captive portal, the account cannot be reloaded either. An account that is not set up yet is no failure.
  const isMade = (failure?: unknown) =>
    failure instanceof WrongAnswerError || (wasSetUp ? undefined : account.isSetUp())
  try {
    // The server accepts the parameters of each return only once, like a one-time code.
    await passOnce((ifLost) => sendChange(path, undefined, { method: 'get', params, ifLost }), {
      reload: account.load,
      isMade,
    })
  } finally {
    await account.refresh()
  }
}
