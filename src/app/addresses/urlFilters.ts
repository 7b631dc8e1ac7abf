import { pageAddress } from '@/shell/pages'
import { WV } from '@/shell/session/wv'
import { applyRules, type ParsedAddress, type UrlRule } from './urlRules'

// The server sends all URLs as on the web site ("/OurRegistry?screenhash=edit/regitems"). These rules convert them
// for the app.

const withinSite = { protocol: '' }

const onService = ({ pathname, search, hash }: ParsedAddress) => WV.wvHost + pathname.slice(1) + search + hash

/** These pictures are part of the app. All others are loaded from the asset host. */
const packagedPicture: UrlRule = {
  match: {
    ...withinSite,
    pathname:
      /^\/assets\/img\/(icons\/(page-layout|store-complete-icon)|items\/default|logo\/[\w-]+|scenes\/\w+)\.\w+$/,
  },
  transform: ({ pathname }) => pathname.replace('/assets/img/', 'images/').replace(/\.\w+$/, '.svg'),
}

const hostedMedia: UrlRule = {
  match: { ...withinSite, pathname: /^\/assets\/(img|videos)\// },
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
  hostedMedia,
  { match: { ...withinSite, pathname: /^\// }, transform: onService },
]

const mobileEndpointRules: UrlRule[] = [{ match: { ...withinSite, pathname: /^\// }, transform: onService }]

const cdnRules: UrlRule[] = [hostedMedia]

const cdnuRules: UrlRule[] = [
  {
    match: withinSite,
    transform: ({ pathname, search }) => (WV.cdnu ?? '').replace(/\/$/, '') + pathname + search,
  },
]

/** Converts a link from the server. For links of our own, see screens.ts. */
export const link = (address: string) => applyRules(WV.isApp ? mobileLinkRules : [], address)

/** The URL of a request. */
export const endpoint = (address: string) => applyRules(WV.isApp ? mobileEndpointRules : [], address)

/** The URL of a static picture or video. */
export const cdn = (address: string) =>
  applyRules(WV.isApp ? [packagedPicture, ...cdnRules] : cdnRules, address)

/** The URL of an uploaded picture. */
export const cdnu = (address: string) => applyRules(cdnuRules, address)
