/*
 * Handles the payment forms of the classic pages: it checks the submitted texts, writes them to
 * the couple's settings and answers with the settings as they are now. The custom and offline
 * forms share one handler, in which a save function returns either errors by field name or an
 * empty object. Both save functions check everything before they write, so a refused form leaves
 * the settings untouched. The PayPal and WePay routes leave the account changes to the functions
 * for older accounts, and some of them answer in plain text.
 */
import type { Context } from 'hono'
import type { MailingAddress } from '@/shell/records/classicPayments'
import type { ServiceApp, ServiceEnv } from '../../app'
import { storesEachField } from '../../middleware/storedFields'
import { requireOwnPage } from '../../session'
import { isEmailAddress } from '../../records/account'
import { countriesByCode } from '../../records/classic/classicContent'
import { classicCurrency, classicPayments } from '../../records/classic/classicPayments'
import {
  checkPayPal,
  confirmPayPalEmail,
  confirmWePay,
  savePayPalEmail,
  verifyPayPalNames,
} from '../../records/money/olderAccounts'
import type { Settings } from '../../records/settings'
import { fieldsOf, refuse } from '../answers'
import { originOf } from '../webForm'

type Request = Context<ServiceEnv>
type Fields = Record<string, unknown>

/**
 * Applies to the instructions of the custom option, where exactly 1000 characters are still
 * accepted. The error message repeats the number and has to change with it.
 */
const MOST_CHARACTERS = 1000
const MAIL_SENT = 'Success! Email sent.'

/** The current payment settings, which are the response to every change. */
const settingsNow = (context: Request) => ({
  payments: classicPayments(context.var.couple, originOf(context)),
  currency: classicCurrency(context.var.couple),
})

/**
 * Accepts the text '1' and the number 1. Everything else is off, including `true`, 'on' and a
 * missing field.
 */
const isOn = (flag: unknown) => String(flag) === '1'
const isWebAddress = (link: string) => /^https?:/i.test(link) && URL.canParse(link)
/**
 * A missing or null field becomes an empty text, so that callers can test for emptiness instead of
 * getting the word 'undefined'.
 */
const textIn = (fields: Fields, name: string) => String(fields[name] ?? '')

/** Changes the custom payment option. If it is switched off, its texts are kept. Returns the validation errors. */
function saveCustom({ payment_type, offline }: Settings, fields: Fields): Record<string, string[]> {
  const useother = isOn(fields.chk_payments_custom)
  if (useother) {
    const [othertitle, customLink, customDetails] = ['name', 'link', 'instructions'].map((name) =>
      textIn(fields, `payments_custom_${name}`),
    ) as [string, string, string]
    if (!othertitle) return { payments_custom_name: ['Please name your payment option.'] }
    // The link is optional: an empty one passes and is stored as empty.
    if (customLink && !isWebAddress(customLink)) return { payments_custom_link: ['This is no web address.'] }
    if (!customDetails || customDetails.length > MOST_CHARACTERS)
      return { payments_custom_instructions: ['Please explain your payment option in 1 to 1000 characters.'] }
    Object.assign(payment_type, { othertitle })
    Object.assign(offline, { customLink, customDetails })
  }
  // Outside the condition, so that switching the option off is saved as well, without checking or
  // changing its texts.
  payment_type.useother = useother
  return {}
}

function addressIn(fields: Fields): MailingAddress {
  // Trimming turns a field of mere spaces into an empty one, which `isComplete` then rejects if
  // the field is required.
  const part = (name: string) => textIn(fields, `personal_${name}`).trim()
  return {
    line1: part('addr1'),
    line2: part('addr2'),
    city: part('city'),
    regionid: part('region'),
    regionname: part('regionname'),
    zip: part('zip'),
    country: part('country'),
  }
}

/**
 * The second address line, the postcode and the region's name may be empty. The region is required
 * only in countries that have a list of regions.
 */
function isComplete({ line1, city, country, regionid }: MailingAddress): boolean {
  // A country code without an entry gets an empty list as well, and so needs no region.
  const regions = countriesByCode[country]?.regions ?? []
  // Entries with a negative id do not count as a region: if the list contains -1, a submitted '-1'
  // is still incomplete. Ids are compared as text because the form delivers text.
  const hasRegion =
    regions.length === 0 || regions.some(({ id }) => Number(id) >= 0 && String(id) === regionid)
  return Boolean(line1 && city && country) && hasRegion
}

function saveOffline({ payment_type, offline }: Settings, fields: Fields): Record<string, string[]> {
  const [usecash, usecheck] = [isOn(fields.payments_cash), isOn(fields.payments_check)]
  // Cash and cheques can both be off as long as the custom option or an online type is active.
  // Those two are read from the stored settings, since this form does not contain them.
  if (!usecash && !usecheck && !payment_type.useother && !payment_type.online_payment_type)
    return { payments_cash: ['Your guests need at least one way to give.'] }
  // The address belongs to cheques: without them the flag is off, whatever the form says about
  // showing it.
  const showsAddress = usecheck && isOn(fields.payments_showaddr)
  if (showsAddress) {
    const address = addressIn(fields)
    if (!isComplete(address)) return { personal_addr1: ['Please complete your address.'] }
    // Replaced only when it is shown. Hiding the address keeps the stored one for later.
    offline.address = address
  }
  offline.showsAddress = showsAddress
  Object.assign(payment_type, { usecash, usecheck })
  return {}
}

/** The payment settings of the classic pages. They change the same record as the registry app. */
export function classicPaymentRoutes(app: ServiceApp): void {
  for (const [path, save] of [
    ['payments_custom', saveCustom],
    ['payments_offline', saveOffline],
  ] as const) {
    app.post(
      `/SendInfo/${path}`,
      storesEachField('chk_payments_offline', 'payments_showaddr'),
      async (context) => {
        // The save function has written its changes by the time it returns an empty object, so the
        // response already contains them.
        const wrong = save(context.var.couple.settings, await fieldsOf(context))
        return Object.keys(wrong).length > 0 ? refuse(context, wrong) : context.json(settingsNow(context))
      },
    )
  }

  app.post('/SendInfo/payments_cc', async (context) => {
    const { settings } = context.var.couple
    const { payments_cc_choice, payments_paypal_email: email } = await fieldsOf(context)
    // Choices other than `pp` end online payments and need no e-mail address, so this comes before
    // the address is checked.
    if (payments_cc_choice !== 'pp') {
      settings.payment_type.online_payment_type = null
      return context.json(settingsNow(context))
    }
    if (!isEmailAddress(email))
      return refuse(context, { payments_paypal_email: ['This is no e-mail address.'] })
    savePayPalEmail(settings, String(email).trim())
    // Unlike the answer above, the settings are wrapped in `paymentData` here.
    return context.json({ paymentData: settingsNow(context) })
  })

  app.get('/SendInfo/paypalverify', requireOwnPage, (context) => {
    confirmPayPalEmail(context.var.couple.settings)
    return context.text(MAIL_SENT)
  })

  app.post('/SendInfo/payments_ppnames', async (context) => {
    const fields = await fieldsOf(context)
    const { settings } = context.var.couple
    // Names that do not match are answered with the bare text 'names' and status 200, so a caller
    // has to tell the results apart by the body.
    const isKnown = verifyPayPalNames(settings, textIn(fields, 'ppfname'), textIn(fields, 'pplname'))
    return isKnown ? context.json(settingsNow(context)) : context.text('names')
  })

  app.get('/SendInfo/payments_ppverify', requireOwnPage, (context) => {
    // A text means that something is still missing, and is passed on as it is. An empty result
    // means that the check is complete, and the settings follow.
    const missing = checkPayPal(context.var.couple.settings)
    return missing ? context.text(missing) : context.json(settingsNow(context))
  })

  app.get('/SendInfo/wepayverify', requireOwnPage, (context) => {
    confirmWePay(context.var.couple.settings)
    return context.text(MAIL_SENT)
  })

  app.get('/users/settings/payments/wepay/status', (context) => {
    const { wePay, payment_type } = context.var.couple.settings
    const { valid, email, user_name } = wePay
    // Separate from `wepayvalid`: an account can be valid while another online type is in use.
    const usewepay = payment_type.online_payment_type === 'WEPAY'
    return context.json({ data: { wepayvalid: valid, usewepay, user_email: email, user_name } })
  })
}
