import type { FormErrors } from '@/shell/forms/useForm'
import { digitsOf, readPhoneNumber, storedPhoneNumber } from '@/shell/phone/phoneNumber'
import type { ContactChange, ContactInfo } from '@/shell/records/contact'
import { isValidEmailAddress } from '@/shell/session/emailAddress'

const SHORTEST_PASSWORD = 8
const kindsOfCharacter = [/[A-Z]/, /[a-z]/, /\d/, /[^A-Za-z\d]/]

/** If the password fields are empty, the password stays unchanged. */
export const contactForm = (
  { phone, country_code, can_receive_sms }: ContactInfo,
  email: string,
  homeCountry?: string,
) => ({
  email: email.trim(),
  password: '',
  confirmation: '',
  fullPhone: storedPhoneNumber(phone, country_code, homeCountry).text,
  canReceiveSms: can_receive_sms,
})

export type ContactForm = ReturnType<typeof contactForm>

function validatePassword(typed: string): boolean {
  const password = typed.trim()
  return password.length >= SHORTEST_PASSWORD && kindsOfCharacter.every((kind) => kind.test(password))
}

export function checkContact({
  email,
  password,
  confirmation,
  fullPhone,
}: ContactForm): FormErrors<ContactForm> {
  return {
    email: !email.trim() && 'Enter your e-mail address.',
    password: password !== '' && !validatePassword(password),
    confirmation: confirmation !== '' && password !== confirmation && 'Passwords do not match.',
    fullPhone: !fullPhone && 'Enter your phone number.',
  }
}

/** Stored values are not checked, only changed ones. */
export function checkNewContact(typed: ContactForm, saved: ContactForm): FormErrors<ContactForm> {
  const email = typed.email.trim()
  return {
    confirmation: typed.password !== '' && !typed.confirmation && 'Repeat the new password.',
    email: email !== saved.email && !isValidEmailAddress(email) && 'Enter a valid e-mail address.',
    fullPhone:
      typed.fullPhone !== saved.fullPhone &&
      !readPhoneNumber(typed.fullPhone).valid &&
      'Enter a full phone number.',
  }
}

export const replacesEmail = (typed: ContactForm, saved: ContactForm) =>
  saved.email !== '' && ![saved.email, ''].includes(typed.email.trim())

/** Whether codes by SMS could no longer be received. */
export const losesCodes = (typed: ContactForm, saved: ContactForm) =>
  saved.canReceiveSms && !typed.canReceiveSms

/** All changes except a first e-mail address could be used to take over the account, so they need a code. */
export const needsStepUp = (typed: ContactForm, saved: ContactForm) =>
  replacesEmail(typed, saved) ||
  typed.password !== '' ||
  typed.fullPhone !== saved.fullPhone ||
  typed.canReceiveSms !== saved.canReceiveSms

/** The server takes digits only. A number that was not edited keeps those that it has stored. */
export function contactChange(
  { email, password, confirmation, fullPhone, canReceiveSms }: ContactForm,
  edited: Partial<ContactForm>,
  stored: ContactInfo,
): ContactChange {
  const { national, dialCode } = readPhoneNumber(fullPhone)
  const isAsStored = edited.fullPhone === undefined && !stored.phone?.trim().startsWith('+')
  return {
    personal_email: email.trim(),
    personal_phone: isAsStored ? digitsOf(stored.phone) : national,
    personal_phone_country_code: (isAsStored && digitsOf(stored.country_code)) || dialCode || '1',
    personal_phone_can_receive_sms: canReceiveSms ? '1' : '0',
    ...(password !== '' && { personal_pw: password, personal_pw_confirmation: confirmation }),
  }
}
