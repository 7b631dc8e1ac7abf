import { App } from '../../../shell/app'

/** The URL of the couple's own cover photo, if there is one. */
export function ownCoverPhoto(): string | undefined {
  const { customcover } = App.userData.designselection
  return customcover?.id && customcover.url ? new URL(customcover.url, App.wvHost).href : undefined
}
