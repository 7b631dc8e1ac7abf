import type { MfaMethod } from '@/shell/records/contact'
import { setAttribute } from './attributes'
import type { Couple } from './couple'

const CONFIRMATION_SECONDS = 600
const CODE_LIFE = 10 * 60_000
const WRONG_CODE = '000000'

/** The attribute that names the method of a new couple, until its first code has proved it. */
export const PENDING_METHOD = 'PENDING_2FA_VERIFICATION'

export interface SentCode {
  /** Until this moment, in milliseconds, the code that was sent last is good. */
  codeGoodUntil: number
}

/** One-time codes and what they have proved. The method in force is the user's `mfa_method`. */
export interface TwoFactor extends SentCode {
  /** Until this moment, in milliseconds, sensitive requests pass without a code. */
  confirmedUntil: number
  /** A method on its way into force: asked for, then proved by a code. */
  requested: { method: MfaMethod; isProved: boolean } | null
}

export const createTwoFactor = (): TwoFactor => ({ confirmedUntil: 0, codeGoodUntil: 0, requested: null })

export const isMethod = (value: unknown): value is MfaMethod => value === 'EMAIL' || value === 'SMS'

/** How long sensitive requests still pass; without two-factor sign-in they always do. */
export function secondsConfirmed({ user, twoFactor }: Couple): number {
  if (!user.mfa_method) return CONFIRMATION_SECONDS
  return Math.max(0, Math.floor((twoFactor.confirmedUntil - Date.now()) / 1000))
}

export function confirm({ twoFactor }: Couple): void {
  twoFactor.confirmedUntil = Date.now() + CONFIRMATION_SECONDS * 1000
}

/** False when the code would have to go to a phone that takes no text messages. */
export function sendCode(
  { twoFactor, settings }: Couple,
  method: unknown,
  sent: SentCode = twoFactor,
): boolean {
  if (method === 'SMS' && !settings.phone.can_receive_sms) return false
  sent.codeGoodUntil = Date.now() + CODE_LIFE
  return true
}

/** No code really leaves the local service, so every six digits count as it, but 000000. */
const looksRight = (code: unknown) => typeof code === 'string' && /^\d{6}$/.test(code) && code !== WRONG_CODE

/** A code is good once, and only for ten minutes. */
export function takeCode(sent: SentCode, code: unknown): boolean {
  if (!looksRight(code) || Date.now() > sent.codeGoodUntil) return false
  sent.codeGoodUntil = 0
  return true
}

/** The settings for tests. Missing ones stay unchanged. */
export interface TwoFactorSetup {
  method?: MfaMethod | null
  /** The couple has just signed up, and still has to prove this method. */
  pending?: MfaMethod
  canReceiveSms?: boolean
  /** Opens the short-term confirmation, or lets it run out. */
  confirmed?: boolean
  /** Lets the code that was sent last run out. */
  codeExpired?: boolean
}

export function setUpTwoFactor(couple: Couple, setup: TwoFactorSetup): void {
  const { user, settings, twoFactor, attributes } = couple
  if (setup.method !== undefined) user.mfa_method = isMethod(setup.method) ? setup.method : null
  if (setup.canReceiveSms !== undefined) settings.phone.can_receive_sms = setup.canReceiveSms
  if (isMethod(setup.pending)) {
    setAttribute(attributes, PENDING_METHOD, setup.pending)
    sendCode(couple, setup.pending)
  }
  if (setup.confirmed) confirm(couple)
  if (setup.confirmed === false) twoFactor.confirmedUntil = 0
  if (setup.codeExpired) twoFactor.codeGoodUntil = 0
}
