import { attempt } from '@/platform/attempt'
import { pageSession } from './session'

const ENDED_AT = 'sessionEndedAt'
/** In milliseconds. Later, the start page was opened for another reason. */
const FRESH = 60_000

let isLeaving = false

/** Whether another page is being opened because the session is over. */
export const isLeavingSession = () => isLeaving

/** Call this when the session is over, before another page is opened. */
export function noteLeaving(): void {
  isLeaving = true
  // Somebody who uses the page has stopped the browser from leaving it.
  for (const press of ['pointerdown', 'keydown']) {
    window.addEventListener(press, () => (isLeaving = false), { capture: true, once: true })
  }
}

/** For the start page, which then says why the couple is there. */
export function noteSessionEnd(): void {
  // In the app, a page without a token was opened after a sign-out.
  if (pageSession.isApp && localStorage.getItem('token') === null) return
  attempt(() => sessionStorage.setItem(ENDED_AT, String(Date.now())))
}

/** Whether the session has just ended without a sign-out. True once. */
export function takeSessionEnd(): boolean {
  const endedAt = Number(attempt(() => sessionStorage.getItem(ENDED_AT)))
  attempt(() => sessionStorage.removeItem(ENDED_AT))
  return Date.now() - endedAt < FRESH
}
