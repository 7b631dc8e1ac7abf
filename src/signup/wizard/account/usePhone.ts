import { computed, ref } from 'vue'
import { productAnalytics } from '@/platform/tracking/analytics'
import type { PhoneNumber } from '@/shell/phone/phoneNumber'
import { SignupDataStore } from '../../signupData'

const noCountry = { country_code: '', country_characters: '' }

const EVENT = 'Signup - Save E-mail Password - '

/** The couple's phone number, or their statement that they cannot receive text messages. */
export function usePhone() {
  const phone = computed(() => SignupDataStore.get('phone'))
  const { country_code, phone_number } = phone.value
  const phoneText = ref(phone_number ? `+${country_code}${phone_number}` : '')
  const phoneIsValid = ref(false)
  const phoneWasFocused = ref(phone_number !== '')
  let firedPhoneWasAdded = false

  /** The couple has no phone for text messages and has typed no number. */
  const noSmsAndPhoneMixGood = computed(() => phone.value.cannot_receive_sms && !phoneText.value)
  const isComplete = computed(() => phoneIsValid.value || noSmsAndPhoneMixGood.value)

  function validatePhone({ valid, country }: PhoneNumber): void {
    phoneIsValid.value = valid
    if (!valid) phoneWasFocused.value = false
    if (!country) return
    phone.value.country_characters = country.code
    phone.value.country_code = country.dialCode
  }

  function forgetNumber(): void {
    if (phone.value.phone_number) SignupDataStore.set('phone', { ...phone.value, phone_number: '' })
    phoneWasFocused.value = false
  }

  /** Stores the number; called when its field is left and before the form is submitted. */
  function phoneInput(): void {
    if (noSmsAndPhoneMixGood.value || (!phoneText.value && phone.value.phone_number)) return forgetNumber()
    phoneWasFocused.value = true
    if (!phoneIsValid.value) return
    const { country_code, country_characters, cannot_receive_sms } = phone.value
    SignupDataStore.set('phone', {
      country_code,
      country_characters: country_characters.toLowerCase(),
      phone_number: phoneText.value.replace(/\D/g, '').slice(country_code.length),
      cannot_receive_sms,
    })
    if (!firedPhoneWasAdded) productAnalytics.track(`${EVENT}Phone Added`)
    firedPhoneWasAdded = true
  }

  function updateNoSms(cannotReceive = false): void {
    phone.value.cannot_receive_sms = cannotReceive
    if (cannotReceive) productAnalytics.track(`${EVENT}No Phone Checkbox`)
    SignupDataStore.set('phone', phone.value)
    phoneInput()
    phoneWasFocused.value = false
  }

  /** Without a number, no country is stored. */
  function leaveWithoutNumber(): void {
    if (!phone.value.phone_number) Object.assign(phone.value, noCountry)
  }

  return {
    phone,
    phoneText,
    phoneIsValid,
    phoneWasFocused,
    isComplete,
    validatePhone,
    phoneInput,
    updateNoSms,
    leaveWithoutNumber,
  }
}
