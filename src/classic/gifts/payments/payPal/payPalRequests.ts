import { CANNOT_TELL } from '@/shell/changes/confirmed'
import { RefusedError } from '@/shell/failures'
import { isRecord, isText } from '@/shell/guards/shape'
import type { ClassicPayPal } from '@/shell/records/classicPayments'
import { inUserData, sendForm } from '../../../shell/requests/changes'
import { getString, type TextKey } from '../../../shell/texts'
import { changePayments } from '../paymentRequests'
import { payPalNow } from './steps'

const payPalIs = (isMade: (payPal: ClassicPayPal) => boolean) =>
  inUserData(({ payments }) => isMade(payments.paypal))

const plain = (email: string) => email.trim().toLowerCase()

/** The server reports an error as a single word. A response with the settings means success. */
const unless =
  (refusals: Record<string, TextKey>, otherwise: TextKey) =>
  (reply: unknown): unknown => {
    if (isText(reply)) throw new RefusedError({ message: getString(refusals[reply.trim()] ?? otherwise) })
    return reply
  }

export function saveEmail(email: string): Promise<void> {
  const isNew = plain(payPalNow().email) !== plain(email)
  return changePayments(
    '/SendInfo/payments_cc?j=1',
    { payments_paypal_email: email, payments_cc_choice: 'pp' },
    {
      // The server may still name this step after it has saved the address.
      ifLost: payPalIs(
        ({ step, email: saved }) => (isNew || step !== 'email') && plain(saved) === plain(email),
      ),
      read: (reply) => (isRecord(reply) ? reply.paymentData : reply),
    },
  )
}

export const resendEmail = () =>
  sendForm('/SendInfo/paypalverify?j=1', undefined, { method: 'get', ifLost: CANNOT_TELL })

export const verifyNames = (ppfname: string, pplname: string): Promise<void> =>
  changePayments(
    '/SendInfo/payments_ppnames?expectResponse=1',
    { ppfname, pplname },
    {
      ifLost: payPalIs(({ step }) => step !== 'verify-names'),
      read: unless({}, 'msg_paypal_invalid_names'),
    },
  )

/** Makes the server check the account, and enables card payments if it is complete. */
export const checkAccount = (): Promise<void> =>
  changePayments('/SendInfo/payments_ppverify?expectResponse=1', undefined, {
    method: 'get',
    ifLost: payPalIs(({ step }) => step !== 'verify-bank'),
    read: unless(
      { upgrade: 'spa_paypal_business_error', unconfirmed: 'spa_paypal_email_error' },
      'spa_paypal_link_bank_error',
    ),
  })
