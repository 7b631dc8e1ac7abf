import { App } from '../app'
import { getString } from '../texts'

/** The public URL of the couple's page. Some networks need the classic URL. */
export function pageLink({ isClassic = !App.userData.useSite } = {}): string {
  const site = App.isApp ? App.wvHost.replace(/\/$/, '') : location.origin
  return site + (isClassic ? getString('slash_wedding_slash') : '/site/') + App.userData.publishPath
}
