import { CANNOT_TELL, confirmed } from '@/shell/changes/confirmed'
import { RefusedError } from '@/shell/failures'
import { readAs, isFlag, isNumber, isRecord, isText, optional, shape } from '@/shell/guards/shape'
import type { ClassicWePay } from '@/shell/records/classicPayments'
import { isLowFeeEligible } from '../../../forms/paymentRules'
import { App } from '../../../shell/app'
import { inUserData, sendForm } from '../../../shell/requests/changes'
import { classicApiClient } from '../../../shell/requests/clients'
import { reloadUserData } from '../../../shell/start/appData'
import { getString } from '../../../shell/texts'
import { changePayments } from '../paymentRequests'

interface WePayStatus {
  wepayvalid?: number
  usewepay?: boolean | number | string
  user_email?: string
  user_name?: string
}

/** The bits of `valid`. */
const CONFIRMED = 2
const COMPLETE = 7
const MAIL_SENT = 'Success! Email sent.'

const isStatus = shape<WePayStatus>({
  wepayvalid: optional(isNumber),
  usewepay: optional(isFlag),
  user_email: optional(isText),
  user_name: optional(isText),
})

const wePay = () => App.userData.payments.wepay

/** Loads the state of the WePay account. Fields that are missing in the response stay unchanged. */
async function fetchData(): Promise<void> {
  const { data: reply } = await classicApiClient.get<unknown>('users/settings/payments/wepay/status')
  const envelope = readAs(reply, isRecord, 'a reply about WePay')
  if (envelope.error) throw new RefusedError(reply)
  const { wepayvalid, usewepay, user_email, user_name } = readAs(envelope.data, isStatus, 'a status')
  const known: Partial<ClassicWePay> = {
    valid: wepayvalid,
    used: usewepay === undefined ? undefined : Number(usewepay),
    email: user_email,
    user_name,
  }
  Object.assign(wePay(), Object.fromEntries(Object.entries(known).filter(([, value]) => value !== undefined)))
}

/** If the response gets lost, the state is loaded again until it is known. */
export const refreshStatus = () => confirmed(fetchData, { reload: fetchData, isMade: () => true })

export const wepayComplete = () => wePay().valid === COMPLETE
export const wepayConfirmed = () => (wePay().valid & CONFIRMED) !== 0

export function wepayStatusText(): string {
  if (!wePay().used) return getString('off_status')
  if (wepayComplete()) return getString('accepting_payments_status')
  return getString(wepayConfirmed() ? 'action_required_at_wepay_status' : 'needs_confirmation_status')
}

export const wepayEligible = (currency: string, country: string) =>
  App.lang === 'en_US' && isLowFeeEligible(currency, country)

export const resendConfirmation = () =>
  sendForm('/SendInfo/wepayverify?j=1', undefined, {
    method: 'get',
    ifLost: CANNOT_TELL,
    read(reply) {
      if (reply !== MAIL_SENT) throw new RefusedError(reply)
    },
  })

/**
 * Guests can no longer pay online. The request switches off any kind of online payment, also one that the partner has
 * just chosen in place of WePay.
 */
export async function turnOff(): Promise<void> {
  await reloadUserData()
  if (!wePay().used) return
  await changePayments(
    '/SendInfo/payments_cc?j=1',
    { expectResponse: true },
    { ifLost: inUserData(({ payments }) => !payments.wepay.used) },
  )
}
