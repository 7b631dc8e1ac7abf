import { openSystemBrowser } from '@/platform/browser'
import { settings } from '@/platform/settings'
import { goTo } from '@/shell/pages'
import { WV } from '@/shell/session/wv'
import { windowOpen } from '../../common/links/open'

export const openGiftCardCode = (redemptionId: number) =>
  windowOpen(`/users/redemptions/lookup/${redemptionId}`)

/** An Amazon card has no code: the money is in the couple's account there. */
export function openAmazonShop(): void {
  if (WV.isApp) openSystemBrowser(settings.amazonGCURL)
  else goTo(settings.amazonGCURL)
}
