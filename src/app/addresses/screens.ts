import { pageAddress } from '@/shell/pages'
import { WV } from '@/shell/session/wv'
import { endpoint } from './urlFilters'

/** The URL of a classic screen, such as "edit/regitems". */
export const classicScreen = (screen: string) => pageAddress('classic-pages', { screen })

/** The URL of a screen of the registry app, such as "/site", for links outside the router. */
export const registryScreen = (screen: string) => pageAddress('registry-app', { screen })

/** The URL of a page of the web site, such as "/wedding-websites". Absolute URLs are returned unchanged. */
export const servicePage = (path: string) => endpoint(path)

/** The absolute URL of a page or file of the web site, for opening in a browser, copying or printing. */
export const onMainSite = (path: string) => WV.main_url + path
