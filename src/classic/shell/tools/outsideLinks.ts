import { openNewTab, openSystemBrowser } from '@/platform/browser'
import { App } from '../app'
import { router } from '../navigation/router'
import { formClient } from '../requests/clients'

/** Shows the brands that a balance can be redeemed for; the app leaves that to the service's web page. */
export function gotoRedeemAnotherBrand(brand: string): void {
  const hash = brand === 'wishvale' ? 'gifts/balance/brands' : `gifts/partners/${brand}/balance/brands`
  const { userid, rid } = App.userData
  if (App.isApp) openSystemBrowser(`${App.wvHost}OurRegistry?screenhash=${hash}&id=${userid}&r=${rid}`)
  else router.gotoHash(hash)
}

/** Opens an outside address through the service, which counts it. */
export function openOutboundLink(address: string, click?: Event): void {
  click?.preventDefault()
  const redirect = `/Redirect?u=${encodeURIComponent(address)}`
  if (!App.isApp) return openNewTab(redirect)
  formClient.get(redirect).catch((error: unknown) => console.debug('The link was not counted:', error))
  openSystemBrowser(address)
}
