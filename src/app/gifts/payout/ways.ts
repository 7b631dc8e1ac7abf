import { openOutside } from '@/platform/browser'
import { goTo, openPage, replacePage } from '@/shell/pages'
import { keepReason, type TurnedAwayReason } from '@/shell/turnedAway'
import { WV } from '@/shell/session/wv'
import { classicScreen } from '../../addresses/screens'

export const BRAND_LIST = '/gifts/balance/brands'
export const YOUR_GIFT_CARDS = '/gifts/your-gift-cards'

export const redemptionHistory = () => classicScreen('gifts/balance')

export const backToGifts = () => openPage('classic-pages', { screen: 'gifts' })

/**
 * For a screen that redirects to a classic one instead of opening. Replaces the history entry, because Back would lead
 * to another redirect.
 */
export function turnAway(reason: TurnedAwayReason, screen = 'gifts'): void {
  keepReason(reason)
  replacePage('classic-pages', { screen })
}

/** Opens an absolute URL: outside the app, or in the same tab on the web site. */
export function leaveFor(address: string): void {
  if (WV.isApp) openOutside(address)
  else goTo(address)
}
