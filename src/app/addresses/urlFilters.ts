import { pageAddress } from '@/shell/pages'
import { WV } from '@/shell/session/wv'
import { applyRules, type ParsedAddress, type UrlRule } from './urlRules'

/*
 * The service writes every address in its web form ("/OurRegistry?screenhash=edit/regitems"). On the web site it
 * works as it is; in the app these rules turn it into the address that works there.
 */

const withinSite = { protocol: '' }

const onService = ({ pathname, search, hash }: ParsedAddress) => WV.wvHost + pathname.slice(1) + search + hash

/** These pictures travel with the app, as drawings; all others load from the asset host. */
const packagedPicture: UrlRule = {
  match: {
    ...withinSite,
    pathname:
      /^\/assets\/img\/(icons\/(page-layout|store-complete-icon)|items\/default|logo\/[\w-]+|scenes\/\w+)\.\w+$/,
  },
  transform: ({ pathname }) => pathname.replace('/assets/img/', 'images/').replace(/\.\w+$/, '.svg'),
}

const hostedPicture: UrlRule = {
  match: { ...withinSite, pathname: /^\/assets\/img\// },
  transform: ({ pathname, search }) => (WV.cdn ?? WV.wvHost).replace(/\/$/, '') + pathname + search,
}

const mobileLinkRules: UrlRule[] = [
  {
    match: { ...withinSite, pathname: /^\/OurRegistry\/?$/ },
    transform: ({ query, hash }) =>
      pageAddress('classic-pages', { screen: query.screenhash || hash.slice(1) }),
  },
  {
    match: { ...withinSite, pathname: /^\/our-registry(\/|$)/ },
    transform: ({ pathname, search }) =>
      pageAddress('registry-app', { screen: pathname.slice('/our-registry'.length) + search }),
  },
  packagedPicture,
  hostedPicture,
  { match: { ...withinSite, pathname: /^\// }, transform: onService },
]

const mobileEndpointRules: UrlRule[] = [{ match: { ...withinSite, pathname: /^\// }, transform: onService }]

const cdnRules: UrlRule[] = [hostedPicture]

const cdnuRules: UrlRule[] = [
  {
    match: withinSite,
    transform: ({ pathname, search }) => (WV.cdnu ?? '').replace(/\/$/, '') + pathname + search,
  },
]

/** Where an address from the service leads. Our own links say where they go: see screens.ts. */
export const link = (address: string) => applyRules(WV.isApp ? mobileLinkRules : [], address)

/** Where a request goes. */
export const endpoint = (address: string) => applyRules(WV.isApp ? mobileEndpointRules : [], address)

/** Where a static picture loads from. */
export const cdn = (address: string) =>
  applyRules(WV.isApp ? [packagedPicture, ...cdnRules] : cdnRules, address)

/** Where an uploaded picture loads from. */
export const cdnu = (address: string) => applyRules(cdnuRules, address)
