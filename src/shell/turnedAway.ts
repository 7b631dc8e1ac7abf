import { attempt } from '@/platform/attempt'

const KEY = 'turned-away'

/** Why a way to take money out did not open for the couple. */
const reasons = ['two-factor', 'account', 'code-first', 'unavailable'] as const
export type TurnedAwayReason = (typeof reasons)[number]

/** For a screen that leads to another HTML page instead of opening: that page says why. */
export const keepReason = (reason: TurnedAwayReason) => attempt(() => sessionStorage.setItem(KEY, reason))

/** It is told once. */
export function takeReason(): TurnedAwayReason | undefined {
  const kept = attempt(() => sessionStorage.getItem(KEY))
  attempt(() => sessionStorage.removeItem(KEY))
  return reasons.find((reason) => reason === kept)
}
