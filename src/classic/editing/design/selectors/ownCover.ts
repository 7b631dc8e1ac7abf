import { App } from '../../../shell/app'

/** The address of the couple's own cover photo, if it has one. */
export function ownCoverPhoto(): string | undefined {
  const { customcover } = App.userData.designselection
  return customcover?.id && customcover.url ? new URL(customcover.url, App.wvHost).href : undefined
}
