/*
 * Tests the fields and form logic of the classic screens through what they show and report:
 * displayed text, emitted events, the unsaved mark on the router and App.userData. The rules for
 * dates and payments are called directly, and the form tests run useFormScreen without a
 * component. A classic page is opened before each test, and the form tests rely on its sample
 * record.
 */
import userEvent from '@testing-library/user-event'
import { fireEvent, render, screen } from '@testing-library/vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { openClassicPage } from '@tests/support/classicPage'
import * as places from '@/platform/services/places'
import { RefusedError } from '@/shell/failures'
import { App } from '../shell/app'
import { router } from '../shell/navigation/router'
import FormSelectField from './FormSelectField.vue'
import GoogleAutocompleteField from './GoogleAutocompleteField.vue'
import ItemPriceInput from './ItemPriceInput.vue'
import { normalizeDate } from './normalizeDate'
import { isLowFeeEligible, needsPaymentStep } from './paymentRules'
import { useFormScreen } from './useFormScreen'
import { toastOf } from './useClassicSaving'

beforeEach(() => {
  // A test with fake timers that fails before its last line would leave them on, and the waiting
  // in the next test would then hang.
  vi.useRealTimers()
  openClassicPage()
})

// The last column is true when no “invalid” event was emitted. A letter is dropped from the text
// (“1a25” shows 125), but a wrong amount such as “12.50” without cents stays as typed and is only
// reported. Zero is valid only where the field may be empty.
it.each([
  ['1a25', {}, '125', true],
  ['12.50', {}, '12.50', false],
  ['0', {}, '0', false],
  ['1.500', { allowCents: true }, '1.500', false],
  ['1.2.3', { allowCents: true }, '1.2.3', false],
  ['.5', { allowCents: true }, '.5', false],
  ['.', { allowCents: true }, '.', false],
  ['12.', { allowCents: true }, '12.', true],
  ['0.50', { allowCents: true }, '0.50', false],
  ['x', {}, '', false],
  ['x', { allowEmpty: true }, '', true],
  ['0', { allowEmpty: true }, '0', true],
  ['.', { allowCents: true, allowEmpty: true }, '.', false],
])('an amount typed as %j (%j) shows as %j; valid: %s', async (typed, options, shown, valid) => {
  const { emitted, rerender } = render(ItemPriceInput, {
    props: { label: 'Price', modelValue: 5, ...options },
  })
  const input = screen.getByLabelText<HTMLInputElement>('Price')
  await fireEvent.update(input, typed)
  // The modelValue prop is still 5 in this second render, so the typed text must not be
  // overwritten by it, and no second update may be emitted.
  await rerender({ error: 'Enter an amount.' })
  expect(input.value).toBe(shown)
  expect(emitted('update:modelValue')).toEqual([[shown]])
  expect(emitted('invalid') === undefined).toBe(valid)
})

// The decimals alone don't decide: “12.00” is a whole amount and clears the message that “12.50”
// caused.
it('says that a price without cents has to be a whole amount', async () => {
  render(ItemPriceInput, { props: { label: 'Price', error: true } })
  const input = screen.getByLabelText('Price')
  const messages = () => screen.queryAllByText('Please enter a whole amount, without cents.').length
  await fireEvent.update(input, '12.50')
  expect(messages()).toBe(1)
  await fireEvent.update(input, '12.00')
  expect(messages()).toBe(0)
})

// The field keeps the text as typed while the emitted amount is plain. A comma before three digits
// separates thousands, so “1,000” gives 1000, but with cents allowed “12,50” gives 12.5.
it.each([
  ['1,000', {}, '1000'],
  ['100,000', {}, '100000'],
  ['10.00', {}, '10'],
  ['12,50', { allowCents: true }, '12.5'],
  ['12,345.67', { allowCents: true }, '12345.67'],
])('emits an amount typed as %j (%j) as %j', async (typed, options, amount) => {
  const { emitted } = render(ItemPriceInput, { props: { label: 'Price', ...options } })
  const input = screen.getByLabelText<HTMLInputElement>('Price')
  await fireEvent.update(input, typed)
  expect([input.value, emitted('update:modelValue')]).toEqual([typed, [[amount]]])
})

// Month and day are cut to their last two characters and not checked against the calendar: “123”
// becomes “23”. A separator at the very start doesn't count, so “-6-7” has no year and gives
// undefined, while a fourth part, as in “12/31/2027/x”, is ignored.
it.each([
  ['2027-6-7', '2027-06-07'],
  ['6/7/2027', '2027-06-07'],
  ['2027-123-07', '2027-23-07'],
  ['12/31/2027/x', '2027-12-31'],
  ['June 7 2027', undefined],
  ['-6-7', undefined],
  ['6/7', undefined],
  ['', undefined],
])('reads the day %j as %j', (text, day) => {
  expect(normalizeDate(text)).toBe(day)
})

// Currency and country count together: USD gets neither the step nor the low fee once the country
// is CA.
it.each([
  ['USD', 'US', true, true],
  ['CAD', 'CA', false, true],
  ['USD', 'CA', false, false],
  ['GBP', 'GB', false, false],
])('%s in %s: payment step %s, low fee %s', (currency, country, hasStep, isLowFee) => {
  expect([needsPaymentStep(currency, country), isLowFeeEligible(currency, country)]).toEqual([
    hasStep,
    isLowFee,
  ])
})

it('a select emits its default, asks before it changes and keeps the old value if the change is declined', async () => {
  const options = [
    { id: 'h', name: 'Honeymoon' },
    { id: 'a', name: 'Anything' },
  ]
  // The first change is declined and the second accepted, so the same choice is made twice below.
  const beforeChange = vi
    .fn<() => Promise<boolean>>()
    .mockResolvedValueOnce(false)
    .mockResolvedValueOnce(true)
  const { emitted } = render(FormSelectField, {
    props: { label: 'Kind', options, default: 'h', beforeChange },
  })
  const list = screen.getByLabelText<HTMLSelectElement>('Kind')
  expect(emitted('update:modelValue')).toEqual([['h']])
  await userEvent.selectOptions(list, 'Anything')
  expect([list.value, emitted('changed')]).toEqual(['h', undefined])
  await userEvent.selectOptions(list, 'Anything')
  expect([list.value, emitted('changed')]).toEqual(['a', [['a']]])
})

/**
 * The effect scope takes the place of a component, and stopping it is what closing the screen
 * would do to the form's watchers and clean-up.
 */
function openNameForm(save: () => Promise<void>) {
  const scope = effectScope()
  const form = scope.run(() => useFormScreen({ formProperties: ['personal_r1_fname'], save }))!
  return { form, close: () => scope.stop() }
}

it('a form marks unsaved changes, keeps them after an error and updates the record after a save', async () => {
  const setDirty = vi.spyOn(router, 'setDirty').mockReturnValue()
  // Only the first call fails. After it the bare mock returns undefined, which counts as a
  // successful save.
  const send = vi.fn<() => Promise<void>>().mockRejectedValueOnce(new RefusedError('That name is taken.'))
  const { form, close } = openNameForm(send)

  form.formData.personal_r1_fname = ' Anna '
  expect(setDirty).toHaveBeenLastCalledWith(true, expect.stringContaining('not saved'))
  expect(await form.submit()).toBe(false)
  expect(toastOf(form)).toMatchObject({ errorShow: true, errorText: 'That name is taken.' })
  expect(App.userData.personal_r1_fname).toBe('Ana')

  expect(await form.submit()).toBe(true)
  expect([App.userData.personal_r1_fname, form.formData.personal_r1_fname]).toEqual(['Anna', 'Anna'])
  expect(setDirty).toHaveBeenLastCalledWith(false, expect.anything())
  expect(toastOf(form)).toMatchObject({ savedShow: true, errorShow: false })
  close()
})

it('the late save of a closed form updates the record, but not the unsaved mark of the next form', async () => {
  const setDirty = vi.spyOn(router, 'setDirty').mockReturnValue()
  let finishSave!: () => void
  const { form, close } = openNameForm(() => new Promise((resolve) => (finishSave = resolve)))
  form.formData.personal_r1_fname = 'Anna'
  const saved = form.submit()
  // `finishSave` is set only when the form really calls `save`, which may be later than the call
  // of submit().
  await vi.waitFor(() => expect(finishSave).toBeDefined())
  close()
  // Forgets the calls made by typing and closing, so that the empty list below covers only what
  // happens after the late reply.
  setDirty.mockClear()
  finishSave()
  expect([await saved, App.userData.personal_r1_fname, setDirty.mock.calls]).toEqual([false, 'Anna', []])
})

const paris = { placeId: 'p1', name: 'Paris', description: 'Paris, France' }
const details = { placeId: 'p1', city: 'Paris', stateName: '', stateCode: '', country: 'FR', latitude: 48.9 }

// “paris, france” equals the suggestion's description apart from case, so the place's details are
// added, without the empty state fields. “Paris” is only its name and stays a plain destination.
it.each([
  [
    'paris, france',
    { destination: 'paris, france', place_id: 'p1', city: 'Paris', country: 'FR', latitude: 48.9 },
  ],
  ['Paris', { destination: 'Paris' }],
])('the destination %j becomes %j on blur', async (typed, settled) => {
  vi.spyOn(places, 'suggestPlaces').mockResolvedValue([paris])
  vi.spyOn(places, 'findPlace').mockResolvedValue(details)
  const { emitted } = render(GoogleAutocompleteField)
  await userEvent.type(screen.getByRole('combobox'), typed)
  expect(emitted('placeChange')).toBeUndefined()
  await userEvent.tab()
  await vi.waitFor(() => expect(emitted('placeSettled')).toEqual([[settled]]))
  expect(emitted('placeChange')).toHaveLength(1)
})

it('emits the destination even if the maps service never responds', async () => {
  vi.useFakeTimers()
  vi.spyOn(places, 'suggestPlaces').mockReturnValue(new Promise(() => undefined))
  const { emitted } = render(GoogleAutocompleteField, { props: { startValue: 'Atlantis' } })
  // Nothing may be emitted after 4.9 seconds, but the destination must be there after 5.1, so the
  // time limit has to lie between the two.
  await vi.advanceTimersByTimeAsync(4_900)
  expect(emitted('placeSettled')).toBeUndefined()
  await vi.advanceTimersByTimeAsync(200)
  expect(emitted('placeSettled')).toEqual([[{ destination: 'Atlantis' }]])
  vi.useRealTimers()
})
