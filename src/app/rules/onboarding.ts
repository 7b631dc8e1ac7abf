import { passOnce } from '@/shell/code/passOnce'
import { isText, shape } from '@/shell/guards/shape'
import { askForData, sendChange } from '../requests/changes'

/** What a payment service hands back in the link that returns to the app. */
export type ReturnParams = Record<string, string>

const isWebAddress = (value: unknown): value is string => isText(value) && /^https?:\/\//i.test(value)
const isReferral = shape<{ forward_url: string }>({ forward_url: isWebAddress })

/** Where the couple sets up its account with a payment service. */
export async function askOnboardingAddress(path: string): Promise<string> {
  return (await askForData(path, { expect: isReferral })).forward_url
}

/** Hands a return to the service and refreshes the account. Without a verdict, an account that is now set up decides. */
export async function sendReturn(
  path: string,
  params: ReturnParams,
  account: { load: () => Promise<unknown>; refresh: () => Promise<unknown>; isSetUp: () => boolean },
): Promise<void> {
  const wasSetUp = account.isSetUp()
  const isMade = () => (wasSetUp ? undefined : account.isSetUp())
  try {
    // The service takes each return once, like a code.
    await passOnce((ifLost) => sendChange(path, undefined, { method: 'get', params, ifLost }), {
      reload: account.load,
      isMade,
    })
  } finally {
    await account.refresh()
  }
}
