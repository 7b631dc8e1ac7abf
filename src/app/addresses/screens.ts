import { pageAddress } from '@/shell/pages'
import { WV } from '@/shell/session/wv'
import { endpoint } from './urlFilters'

/** The address of a classic screen ("edit/regitems"). */
export const classicScreen = (screen: string) => pageAddress('classic-pages', { screen })

/** The address of a screen of the registry app ("/site"), for where the router does not lead there. */
export const registryScreen = (screen: string) => pageAddress('registry-app', { screen })

/** The address of a web page of the service ("/wedding-websites"); a whole address stays as it is. */
export const servicePage = (path: string) => endpoint(path)

/** The whole address of a page or file of the web site, to be opened in a browser, copied or printed. */
export const onMainSite = (path: string) => (WV.main_url || location.origin) + path
