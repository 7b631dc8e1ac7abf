import type { FormErrors } from '@/shell/forms/useForm'
import { editsIn } from '@/shell/forms/values'
import type { ClassicPayments, MailingAddress } from '@/shell/records/classicPayments'
import { App } from '../../shell/app'
import { inUserData } from '../../shell/requests/changes'
import { getString } from '../../shell/texts'
import { changePayments } from './paymentRequests'

/** Gifts as cash or checks. */
export interface OfflineGifts {
  cashUsed: boolean
  checkUsed: boolean
  /** "1" shows the address to guests who give a check. */
  showaddress: '1' | '0'
  address: MailingAddress
}

const parts = ['line1', 'line2', 'city', 'regionid', 'regionname', 'zip', 'country'] as const

export const regionsOf = (country: string) => App.supportedCountries[country]?.regions ?? []

/**
 * A region is selected from the country's list, or typed if there is no list. This removes the value of the other
 * field.
 */
export function withRegion(address: MailingAddress): MailingAddress {
  const regions = regionsOf(address.country)
  const isListed = regions.some(({ id }) => Number(id) >= 0 && String(id) === address.regionid)
  return {
    ...address,
    regionid: isListed ? address.regionid : '',
    regionname: regions.length > 0 ? '' : address.regionname,
  }
}

export const storedGifts = ({ cash, check }: ClassicPayments): OfflineGifts => ({
  cashUsed: Boolean(cash.used),
  checkUsed: Boolean(check.used),
  showaddress: check.showaddress ? '1' : '0',
  address: withRegion(check.address),
})

function isSameAddress(one: MailingAddress, other: MailingAddress): boolean {
  const [typed, stored] = [withRegion(one), withRegion(other)]
  return parts.every((part) => typed[part].trim() === stored[part].trim())
}

export function differs(typed: OfflineGifts, payments: ClassicPayments): boolean {
  const stored = storedGifts(payments)
  if (typed.cashUsed !== stored.cashUsed || typed.checkUsed !== stored.checkUsed) return true
  if (!typed.checkUsed) return false
  if (typed.showaddress !== stored.showaddress) return true
  return typed.showaddress === '1' && !isSameAddress(typed.address, stored.address)
}

export const needsAddress = ({ checkUsed, showaddress }: OfflineGifts) => checkUsed && showaddress === '1'

export function missingIn(typed: OfflineGifts): FormErrors<OfflineGifts> {
  if (!needsAddress(typed)) return {}
  const { country, line1, city, regionid } = withRegion(typed.address)
  const text = getString('lbl_field_missing')
  return {
    'address.country': !country && text,
    'address.line1': !line1.trim() && text,
    'address.city': !city.trim() && text,
    'address.regionid': regionsOf(country).length > 0 && regionid === '' && text,
  }
}

/** Without any payment option, guests could not give gifts. */
export function keepsPaymentOption(
  { cashUsed, checkUsed }: OfflineGifts,
  payments: ClassicPayments,
): boolean {
  const { online_payment_type, custom, paypal, wepay } = payments
  return [cashUsed, checkUsed, online_payment_type, custom.used, paypal.used, wepay.used].some(Boolean)
}

/** What was not edited stays as it is stored, except the region of another country. */
function editedAddress(typed: MailingAddress, stored: MailingAddress): MailingAddress {
  if (typed.country !== stored.country) return withRegion(typed)
  return { ...stored, ...editsIn(withRegion(typed), withRegion(stored)) }
}

export function saveGifts(typed: OfflineGifts): Promise<void> {
  const { cashUsed, checkUsed, showaddress } = typed
  const { cash, check } = App.userData.payments
  const address = editedAddress(typed.address, check.address)
  const { line1, line2, city, regionid, regionname, zip, country } = address
  const isCashKnown = cashUsed || cash.used !== null
  const isCheckKnown = checkUsed || check.used !== null
  return changePayments(
    '/SendInfo/payments_offline?j=1',
    {
      expectResponse: true,
      ...(isCashKnown && { payments_cash: Number(cashUsed) }),
      ...(isCheckKnown && { payments_check: Number(checkUsed), payments_showaddr: Number(showaddress) }),
      chk_payments_offline: Number(cashUsed || checkUsed || !isCashKnown || !isCheckKnown),
      ...(needsAddress(typed) && {
        personal_addr1: line1,
        personal_addr2: line2,
        personal_city: city,
        personal_region: regionid,
        personal_regionname: regionname,
        personal_zip: zip,
        personal_country: country,
      }),
    },
    { ifLost: inUserData(({ payments }) => !differs(typed, payments)) },
  )
}
