import { pageAddress } from '@/shell/pages'
import { WV } from '@/shell/session/wv'

/*
 * Screens write every address in its web form ("/OurRegistry?screenhash=edit/regitems"). On the web site it
 * works as it is; in the app these functions turn it into the address that works there.
 */

const SITE = 'https://nowhere.invalid'

/**
 * The parts of an address within the site ("/help?a=1"); nothing for a full address, which stays as it is.
 * `URL.canParse` is missing on phones that are still in use.
 */
function withinSite(address: string): URL | undefined {
  try {
    const url = new URL(address, SITE)
    return url.origin === SITE ? url : undefined
  } catch {
    return undefined
  }
}

const onService = ({ pathname, search, hash }: URL) => WV.wvHost + pathname.slice(1) + search + hash

const onHost = (host: string, { pathname, search }: URL) => host.replace(/\/$/, '') + pathname + search

/** These pictures travel with the app, as drawings; all others load from the asset host. */
const packagedPicture =
  /^\/assets\/img\/((?:icons\/(?:page-layout|store-complete-icon)|items\/default|logo\/[\w-]+|scenes\/\w+)\.)\w+$/

function staticPicture(url: URL): string | undefined {
  if (!url.pathname.startsWith('/assets/img/')) return undefined
  const packaged = WV.isApp && packagedPicture.exec(url.pathname)
  return packaged ? `images/${packaged[1]}svg` : onHost(WV.cdn ?? WV.wvHost, url)
}

/** Where a link leads: another screen, a web page of the service, a picture. */
export function link(address: string): string {
  const url = WV.isApp && withinSite(address)
  if (!url) return address
  const { pathname, search, searchParams, hash } = url
  if (/^\/OurRegistry\/?$/.test(pathname)) {
    return pageAddress('classic-pages', { screen: searchParams.get('screenhash') || hash.slice(1) })
  }
  if (/^\/our-registry(\/|$)/.test(pathname)) {
    return pageAddress('registry-app', { screen: pathname.slice('/our-registry'.length) + search })
  }
  return staticPicture(url) ?? onService(url)
}

/** Where a request goes. */
export function endpoint(address: string): string {
  const url = WV.isApp && withinSite(address)
  return url ? onService(url) : address
}

/** Where a static picture loads from. */
export function cdn(address: string): string {
  const url = withinSite(address)
  return (url && staticPicture(url)) ?? address
}

/** Where an uploaded picture loads from. */
export function cdnu(address: string): string {
  const url = withinSite(address)
  return url ? onHost(WV.cdnu ?? '', url) : address
}
