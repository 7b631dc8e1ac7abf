import { App } from '../app'
import { getString } from '../texts'

/** The public address of the couple's page. Some networks know only the classic one. */
export function pageLink({ isClassic = !App.userData.useSite } = {}): string {
  const site = App.isApp ? App.wvHost.replace(/\/$/, '') : location.origin
  return site + (isClassic ? getString('slash_wedding_slash') : '/site/') + App.userData.publishPath
}
