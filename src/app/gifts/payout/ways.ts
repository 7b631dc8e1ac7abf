import { openOutside } from '@/platform/browser'
import { goTo, openPage, replacePage } from '@/shell/pages'
import { keepReason, type TurnedAwayReason } from '@/shell/turnedAway'
import { WV } from '@/shell/session/wv'
import { classicScreen } from '../../addresses/screens'

export const BRAND_LIST = '/gifts/balance/brands'
export const YOUR_GIFT_CARDS = '/gifts/your-gift-cards'

export const redemptionHistory = () => classicScreen('gifts/balance')

export const backToGifts = () => openPage('classic-pages', { screen: 'gifts' })

/** For a screen that will not open: Back must not lead to it, only to be sent on again. */
export function turnAway(reason: TurnedAwayReason): void {
  keepReason(reason)
  replacePage('classic-pages', { screen: 'gifts' })
}

/** Opens a whole address outside the app; the web site leaves for it in the same tab. */
export function leaveFor(address: string): void {
  if (WV.isApp) openOutside(address)
  else goTo(address)
}
