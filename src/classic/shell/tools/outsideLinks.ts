import { openNewTab, openSystemBrowser } from '@/platform/browser'
import type { BalanceType } from '@/shell/records/classicGifts'
import { webAddressOf } from '@/shell/webAddress'
import { App } from '../app'
import { router } from '../navigation/router'
import { formClient } from '../requests/clients'
import { classicPageOnWeb } from './keyedPages'

/** Shows the brands that a balance can be redeemed for; the app leaves that to the service's web page. */
export function gotoRedeemAnotherBrand(balance: BalanceType): void {
  const hash = balance === 'wishvale' ? 'gifts/balance/brands' : `gifts/partners/${balance}/balance/brands`
  if (App.isApp) openSystemBrowser(classicPageOnWeb(hash))
  else router.gotoHash(hash)
}

/** The service's counting page reads this older form of percent signs; above 255 it has four digits. */
const escaped = (address: string) =>
  address.replace(/[^\w@*+\-./]/g, (unit) => {
    const code = unit.charCodeAt(0)
    const digits = code.toString(16).toUpperCase()
    return code > 255 ? `%u${digits.padStart(4, '0')}` : `%${digits.padStart(2, '0')}`
  })

const countedAddress = (address: string) => `/Redirect?u=${escaped(address)}`

/** Where a link leads that the couple has typed; nothing unless that is a web page. */
export function typedLinkAddress(typed: string): string | undefined {
  const address = webAddressOf(typed)
  return address && !App.isApp ? countedAddress(address) : address
}

/** Opens an outside address through the service, which counts it. */
export function openOutboundLink(address: string, click?: Event): void {
  click?.preventDefault()
  const redirect = countedAddress(address)
  if (!App.isApp) return openNewTab(redirect)
  formClient.get(redirect).catch((error: unknown) => console.debug('The link was not counted:', error))
  openSystemBrowser(address)
}
