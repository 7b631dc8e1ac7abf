import type { MfaMethod, Phone } from '@/shell/records/contact'
import { setAttribute } from './attributes'
import type { Couple } from './couple'

const CONFIRMATION_SECONDS = 600
const CODE_LIFE = 10 * 60_000
const WRONG_CODE = '000000'

/** The attribute with the two-factor method of a new couple, until its first code was accepted. */
export const PENDING_METHOD = 'PENDING_2FA_VERIFICATION'

export type StoredPhone = Omit<Phone, 'unconfirmed_number'>

export interface SentCode {
  /** The expiry time of the last code, in milliseconds. */
  codeGoodUntil: number
}

/** The state of one-time codes and confirmations. The current method is `mfa_method` of the user. */
export interface TwoFactor extends SentCode {
  /** The expiry time of each session's step-up confirmation, by its token, in milliseconds. */
  confirmedUntil: Map<string, number>
  /** A new method: first requested, then confirmed by a code, both in the session with this token. */
  requested: { method: MfaMethod; phone: StoredPhone; token?: string; isProved: boolean } | null
  /** With codes by SMS: the phone that gets them, if the couple has entered another number since. */
  confirmedPhone: StoredPhone | null
}

export const createTwoFactor = (): TwoFactor => ({
  confirmedUntil: new Map(),
  codeGoodUntil: 0,
  requested: null,
  confirmedPhone: null,
})

/** For tests: in place of a token, it stands for every session of the couple. */
const EVERY_SESSION = ''

export const isMethod = (value: unknown): value is MfaMethod => value === 'EMAIL' || value === 'SMS'

/** How long a session may send sensitive requests without a code; always if two-factor sign-in is off. */
export function secondsConfirmed({ user, twoFactor: { confirmedUntil } }: Couple, token = ''): number {
  if (!user.mfa_method) return CONFIRMATION_SECONDS
  const until = confirmedUntil.get(token) ?? confirmedUntil.get(EVERY_SESSION) ?? 0
  return Math.max(0, Math.floor((until - Date.now()) / 1000))
}

export function confirm({ twoFactor }: Couple, token = EVERY_SESSION): void {
  twoFactor.confirmedUntil.set(token, Date.now() + CONFIRMATION_SECONDS * 1000)
}

/** A mistyped number must not lock the couple out, so codes go to the earlier one until the new one is confirmed. */
export function changePhone({ user, settings, twoFactor }: Couple, phone: StoredPhone): void {
  if (user.mfa_method === 'SMS') twoFactor.confirmedPhone ??= settings.phone
  settings.phone = phone
}

export function phoneForCodes({ settings, twoFactor }: Couple): Phone {
  const phone = twoFactor.confirmedPhone ?? settings.phone
  const isSame = (['phone_number', 'country_code'] as const).every(
    (part) => phone[part] === settings.phone[part],
  )
  return { ...phone, unconfirmed_number: isSame ? null : settings.phone.phone_number }
}

/** Sets a confirmed method, or none. `phone` is the one that has received the code. */
export function setMethod({ user, twoFactor }: Couple, method: MfaMethod | null, phone?: StoredPhone): void {
  user.mfa_method = method
  twoFactor.confirmedPhone = (method === 'SMS' && phone) || null
}

/** False if the code cannot be sent because the phone receives no text messages. */
export function sendCode(
  { twoFactor, settings }: Couple,
  method: unknown,
  sent: SentCode = twoFactor,
): boolean {
  if (method === 'SMS' && !settings.phone.can_receive_sms) return false
  sent.codeGoodUntil = Date.now() + CODE_LIFE
  return true
}

/** The mock server sends no codes, so all six digits are accepted except 000000. */
const looksRight = (code: unknown) => typeof code === 'string' && /^\d{6}$/.test(code) && code !== WRONG_CODE

/** Each code is accepted once, within ten minutes. */
export function takeCode(sent: SentCode, code: unknown): boolean {
  if (!looksRight(code) || Date.now() > sent.codeGoodUntil) return false
  sent.codeGoodUntil = 0
  return true
}

/** The settings for tests. Missing ones stay unchanged. */
export interface TwoFactorSetup {
  method?: MfaMethod | null
  /** Sets the method of a new couple, which still has to be confirmed. */
  pending?: MfaMethod
  canReceiveSms?: boolean
  /** Starts or ends the step-up confirmation of all sessions. */
  confirmed?: boolean
  /** Makes the last code expire. */
  codeExpired?: boolean
}

export function setUpTwoFactor(couple: Couple, setup: TwoFactorSetup): void {
  const { settings, twoFactor, attributes } = couple
  if (setup.method !== undefined) setMethod(couple, isMethod(setup.method) ? setup.method : null)
  if (setup.canReceiveSms !== undefined) settings.phone.can_receive_sms = setup.canReceiveSms
  if (isMethod(setup.pending)) {
    setAttribute(attributes, PENDING_METHOD, setup.pending)
    sendCode(couple, setup.pending)
  }
  if (setup.confirmed) confirm(couple)
  if (setup.confirmed === false) twoFactor.confirmedUntil.clear()
  if (setup.codeExpired) twoFactor.codeGoodUntil = 0
}
