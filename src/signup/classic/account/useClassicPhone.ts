/*
 * Links the phone field to the stored sign-up record: each validated input is merged into that
 * record, and computed values read it back for the form.
 */
import { computed, ref } from 'vue'
import type { PhoneNumber } from '@/shell/phone/phoneNumber'
import { phoneCountry } from '../../account/phoneCountry'
import { SignupDataStore, type SignupPhone } from '../../signupData'

/** The couple's phone number. Unlike in the newer sign-up, it is stored after every digit. */
export function useClassicPhone() {
  const phone = computed(() => SignupDataStore.get('phone'))
  const { country_code, phone_number } = phone.value
  // The guessed country applies only while no number is stored, so it cannot contradict a saved
  // country code.
  if (!phone_number) phone.value.country_characters = phoneCountry()

  const phoneText = ref(phone_number ? `+${country_code}${phone_number}` : '')
  const phoneWasFocused = ref(false)
  // Validity is not stored, so a restored number counts as invalid until the field has validated
  // it.
  const numberIsValid = ref(false)
  const phoneIsValid = computed(() => phone.value.cannot_receive_sms || numberIsValid.value)
  const change = (changed: Partial<SignupPhone>) =>
    SignupDataStore.set('phone', { ...phone.value, ...changed })

  function validatePhone({ country, national, valid }: PhoneNumber): void {
    numberIsValid.value = valid
    phoneWasFocused.value = false
    // Without a recognised country the spread adds nothing, and the previous country and code
    // stay.
    change({
      phone_number: national,
      ...(country && { country_characters: country.code.toLowerCase(), country_code: country.dialCode }),
    })
  }

  const phoneInput = () => void (phoneWasFocused.value = true)

  function updateNoSms(cannotReceive = false): void {
    phoneWasFocused.value = false
    change({ cannot_receive_sms: cannotReceive })
  }

  return { phone, phoneText, phoneWasFocused, phoneIsValid, validatePhone, phoneInput, updateNoSms }
}
