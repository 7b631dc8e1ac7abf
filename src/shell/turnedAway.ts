import { attempt } from '@/platform/attempt'

const KEY = 'turned-away'

/** The reason why a page for redeeming money, or the screen of an entry, did not open. */
const reasons = ['two-factor', 'account', 'code-first', 'unavailable', 'redeemed', 'missing'] as const
export type TurnedAwayReason = (typeof reasons)[number]

/** For a screen that redirects to a classic screen, which then shows the reason. */
export const keepReason = (reason: TurnedAwayReason) => attempt(() => sessionStorage.setItem(KEY, reason))

/** The reason is shown once. */
export function takeReason(): TurnedAwayReason | undefined {
  const kept = attempt(() => sessionStorage.getItem(KEY))
  attempt(() => sessionStorage.removeItem(KEY))
  return reasons.find((reason) => reason === kept)
}
