import type { Couples } from '../../couples'
import type { Couple } from '../../records/couple'
import { daysAgo } from '../../records/moments'
import type { ServiceApp } from '../../app'
import { storesEachField } from '../../middleware/storedFields'
import { isEmailAddress, isSameAddress } from '../../records/account'
import { changePhone } from '../../records/twoFactor'
import { changePassword } from '../../session'
import { fieldsOf, refuse } from '../answers'
import { requireConfirmation } from './confirmation'

const TIME_TO_VERIFY = 8_000

/** The mock server sends no e-mails. After some time, the link counts as opened. */
export function sendVerification({ user }: Couple): void {
  setTimeout(() => (user.email_verified_at ??= daysAgo(0)), TIME_TO_VERIFY).unref()
}

/** E-mail address, password and phone number of the account. */
export function contactInfoRoutes(app: ServiceApp, couples: Couples): void {
  app.post('/users/settings/contact-info', storesEachField(), requireConfirmation, async (context) => {
    const { account, user, settings } = context.var.couple
    const fields = await fieldsOf(context)
    const text = (name: string) => String(fields[`personal_${name}`] ?? '')
    const [email, password] = [text('email'), text('pw')]
    if (!isEmailAddress(email)) {
      return refuse(context, { personal_email: ['The e-mail address is not valid.'] })
    }
    if (couples.find((other) => other.id !== account.id && isSameAddress(other.email, email))) {
      return refuse(context, { personal_email: ['Another account already uses this e-mail address.'] })
    }
    if (!/^\d{4,14}$/.test(text('phone'))) {
      return refuse(context, { personal_phone: ['The phone number is not valid.'] })
    }
    const canReceiveSms = text('phone_can_receive_sms') === '1'
    if (user.mfa_method === 'SMS' && settings.phone.can_receive_sms && !canReceiveSms) {
      return refuse(context, { personal_phone: ['Two-factor codes are sent to this phone by SMS.'] })
    }
    if (password !== text('pw_confirmation')) {
      return refuse(context, { personal_pw: ['The password confirmation does not match.'] })
    }
    if (!isSameAddress(email, account.email)) user.email_verified_at = null
    account.email = email
    if (password) changePassword(context, password)
    changePhone(context.var.couple, {
      phone_number: text('phone'),
      country_code: text('phone_country_code'),
      can_receive_sms: canReceiveSms,
    })
    return context.json({ data: {} })
  })

  app.post('/users/settings/contact-info/resend-email-verification', (context) => {
    sendVerification(context.var.couple)
    return context.json({ data: {} })
  })
}
