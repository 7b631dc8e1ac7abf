import { isText, shape } from '@/shell/guards/shape'
import { askForData } from '../requests/changes'

/** What a payment service hands back in the link that returns to the app. */
export type ReturnParams = Record<string, string>

const isWebAddress = (value: unknown): value is string => isText(value) && /^https?:\/\//i.test(value)
const isReferral = shape<{ forward_url: string }>({ forward_url: isWebAddress })

/** Where the couple sets up its account with a payment service. */
export async function askOnboardingAddress(path: string): Promise<string> {
  return (await askForData(path, { expect: isReferral })).forward_url
}
