import { CANNOT_TELL, confirmed } from '@/shell/changes/confirmed'
import { hasError, RefusedError } from '@/shell/failures'
import {
  isNumberOrNull,
  isRecord,
  isSwitch,
  isTextOrNull,
  nullable,
  readAs,
  shape,
} from '@/shell/guards/shape'
import { isLowFeeEligible } from '../../../forms/paymentRules'
import { App } from '../../../shell/app'
import { inUserData, sendForm } from '../../../shell/requests/changes'
import { classicApiClient } from '../../../shell/requests/clients'
import { reloadUserData } from '../../../shell/start/appData'
import { getString } from '../../../shell/texts'
import { changePayments } from '../paymentRequests'

/** The bits of `valid`. */
const CONFIRMED = 2
const COMPLETE = 7
const MAIL_SENT = 'Success! Email sent.'

const isStatus = shape({
  wepayvalid: isNumberOrNull,
  usewepay: nullable(isSwitch),
  user_email: isTextOrNull,
  user_name: isTextOrNull,
})

const wePay = () => App.userData.payments.wepay

/** Loads the state of the WePay account. Fields that are missing in the response stay unchanged. */
async function fetchData(): Promise<void> {
  const { data: reply } = await classicApiClient.get<unknown>('users/settings/payments/wepay/status')
  const envelope = readAs(reply, isRecord, 'a reply about WePay')
  if (hasError(envelope)) throw new RefusedError(reply)
  const { wepayvalid, usewepay, user_email, user_name } = readAs(envelope.data, isStatus, 'a status')
  const known = { valid: wepayvalid, used: usewepay, email: user_email, user_name }
  Object.assign(wePay(), Object.fromEntries(Object.entries(known).filter(([, value]) => value != null)))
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
