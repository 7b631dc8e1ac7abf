import { openOutside } from '@/platform/browser'
import type { BalanceType } from '@/shell/records/classicGifts'
import { webAddressOf } from '@/shell/webAddress'
import { App } from '../app'
import { router } from '../navigation/router'
import { formClient } from '../requests/clients'
import { classicPageOnWeb } from './keyedPages'

/** Opens the brands that a balance can be redeemed for. The app opens a page of the web site for this. */
export function gotoRedeemAnotherBrand(balance: BalanceType): void {
  const hash = balance === 'wishvale' ? 'gifts/balance/brands' : `gifts/partners/${balance}/balance/brands`
  if (App.isApp) openOutside(classicPageOnWeb(hash))
  else router.gotoHash(hash)
}

/**
 * The server's redirect page needs this older form of percent-encoding, with four digits for characters above 255.
 */
const escaped = (address: string) =>
  address.replace(/[^\w@*+\-./]/g, (unit) => {
    const code = unit.charCodeAt(0)
    const digits = code.toString(16).toUpperCase()
    return code > 255 ? `%u${digits.padStart(4, '0')}` : `%${digits.padStart(2, '0')}`
  })

const countedAddress = (address: string) => `/Redirect?u=${escaped(address)}`

/** The URL for a link that the couple has typed; `undefined` if it is not a web page. */
export function typedLinkAddress(typed: string): string | undefined {
  const address = webAddressOf(typed)
  return address && !App.isApp ? countedAddress(address) : address
}

/** Opens a URL through the server's redirect page, which counts it. */
export function openOutboundLink(address: string, click?: Event): void {
  click?.preventDefault()
  const redirect = countedAddress(address)
  if (!App.isApp) return openOutside(redirect)
  formClient.get(redirect).catch((error: unknown) => console.debug('The link was not counted:', error))
  openOutside(address)
}
