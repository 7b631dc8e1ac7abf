/*
 * Checks the parsing of typed, pasted and stored numbers in tables, then drives a rendered field
 * with key presses and clicks. Without a default country the field starts at +1, and the field
 * tests wait for that text before they edit.
 */
import userEvent from '@testing-library/user-event'
import { fireEvent, render, screen } from '@testing-library/vue'
import { expect, it } from 'vitest'
import { h, ref } from 'vue'
import { countryByCode } from './phoneCountries'
import PhoneField from './PhoneField.vue'
import { readPhoneNumber, storedPhoneNumber } from './phoneNumber'

// An exit code is read as a plus, so +1 011 44 7400 123456 is parsed again as +447400123456. With
// Italy selected only 00 counts, which keeps the 011 of Turin. A leading calling code is dropped
// only if the number is invalid with it: 91234 56789 keeps its 91, 91 91234 56789 loses the first.
it.each([
  ['US', '8315550142', '+1 831 555 0142', '8315550142', true],
  ['US', '1 (831) 555-0142', '+1 831 555 0142', '8315550142', true],
  ['US', '+18315550142', '+1 831 555 0142', '8315550142', true],
  ['US', '999 555 0142', '+1 999 555 0142', '9995550142', false],
  ['US', '+44 07400 123456', '+44 7400 123456', '7400123456', true],
  ['US', '+1+44 7400 123456', '+44 7400 123456', '7400123456', true],
  ['US', '+1 831 555 0142+', '+1 831 555 0142', '8315550142', true],
  ['US', '0044 7400 123456', '+44 7400 123456', '7400123456', true],
  ['US', '+1 011 44 7400 123456', '+44 7400 123456', '7400123456', true],
  ['GB', '001 831 555 0142', '+1 831 555 0142', '8315550142', true],
  ['GB', '0114 496 0123', '+44 114 496 0123', '1144960123', true],
  ['IT', '011 1234567', '+39 011 123 4567', '0111234567', true],
  ['GB', '44 7400 123456', '+44 7400 123456', '7400123456', true],
  ['GB', '7400 123', '+44 7400 123', '7400123', false],
  ['IN', '91234 56789', '+91 91234 56789', '9123456789', true],
  ['IN', '91 91234 56789', '+91 91234 56789', '9123456789', true],
  ['IT', '06 1234 5678', '+39 06 1234 5678', '0612345678', true],
  ['CA', '+1', '', '', false],
  ['US', '+999', '+999', '', false],
  ['US', 'abc', '', '', false],
])('from %s, %j becomes %j', (code, typed, text, national, valid) => {
  expect(readPhoneNumber(typed, countryByCode(code))).toMatchObject({ text, national, valid })
  // The resulting text carries its own calling code, so a second pass without a country must not
  // alter it.
  expect(readPhoneNumber(text).text).toBe(text)
})

it('keeps the chosen country among those that share a calling code, until the number tells', () => {
  expect(readPhoneNumber('+1416', countryByCode('CA')).country?.code).toBe('CA')
  expect(readPhoneNumber('+1416', countryByCode('GB')).country?.code).toBe('US')
  // A complete, valid number names its own country, which overrides the selected one; the shorter
  // +1416 above cannot.
  expect(readPhoneNumber('+14165550142', countryByCode('US')).country?.code).toBe('CA')
})

// A plus alone does not prove a calling code: +4155550142 beside 1 is valid as +1 415 555 0142 and
// stays national, while +44 7400 123456 is invalid under 1 and is read as international.
it.each([
  ['8315550142', '1', '1', '8315550142'],
  ['8315550142', null, '1', '8315550142'],
  ['+15555550142', '', '1', '5555550142'],
  ['+44 7400 123456', '1', '44', '7400123456'],
  ['+4155550142', '1', '1', '4155550142'],
  ['0114 496 0123', '44', '44', '1144960123'],
  ['9123456789', '+91', '91', '9123456789'],
  ['6331234', 1684, '1', '6846331234'],
  [null, '44', '44', ''],
])('reads the stored %j beside the code %j', (phone, code, dialCode, national) => {
  expect(storedPhoneNumber(phone, code)).toMatchObject({ dialCode, national })
})

it('replaces the calling code when 00 and another one are typed after it', async () => {
  render(PhoneField, { props: { label: 'Phone' } })
  const field = await screen.findByDisplayValue('+1')
  await userEvent.type(field, '00447400123456')
  expect(field).toHaveProperty('value', '+44 7400 123456')
})

it('keeps the typed digits when another country is chosen', async () => {
  const text = ref('')
  const onUpdate = (typed: string) => (text.value = typed)
  render(() => h(PhoneField, { label: 'Phone', modelValue: text.value, 'onUpdate:modelValue': onUpdate }))
  const field = await screen.findByDisplayValue('+1')
  // A calling code without further digits is no number, so the text stays empty although the field
  // shows +1.
  expect(text.value).toBe('')

  await userEvent.type(field, '9123456789')
  await userEvent.click(screen.getByRole('button', { name: /^Country/ }))
  // In Safari, a tapped button does not get the focus.
  await fireEvent.focusOut(screen.getByRole('searchbox'), { relatedTarget: null })
  await userEvent.click(screen.getByRole('button', { name: 'India +91' }))
  expect(text.value).toBe('+91 91234 56789')
  expect(field).toHaveProperty('value', '+91 91234 56789')
})

it('follows a default country that loads late only while nothing was typed, chosen or cleared', async () => {
  // Only the untouched field moves to +44. A cleared field stays empty, and a single 8 is enough
  // to keep +1.
  const edits: [edit: (field: Element) => unknown, shown: string][] = [
    [() => undefined, '+44'],
    [(field) => userEvent.type(field, '{Backspace}49'), '+49'],
    [(field) => userEvent.clear(field), ''],
    [(field) => userEvent.type(field, '8'), '+1 8'],
  ]
  for (const [edit, shown] of edits) {
    const { rerender, unmount } = render(PhoneField, { props: { label: 'Phone' } })
    const field = await screen.findByDisplayValue('+1')
    await edit(field)
    await rerender({ defaultCountry: 'GB' })
    expect(field).toHaveProperty('value', shown)
    // The rounds share one test, so each removes its field before the next renders.
    unmount()
  }
})
