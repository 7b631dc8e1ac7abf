import { pageAddress } from '@/shell/pages'
import { endpoint } from './urlFilters'

/** The address of a classic screen ("edit/regitems"). */
export const classicScreen = (screen: string) => pageAddress('classic-pages', { screen })

/** The address of a screen of the registry app ("/site"), for where the router does not lead there. */
export const registryScreen = (screen: string) => pageAddress('registry-app', { screen })

/** The address of a web page of the service ("/wedding-websites"); a whole address stays as it is. */
export const servicePage = (path: string) => endpoint(path)
