/*
 * Walks through the classic sign-up with its real router and store, from the rules for single
 * answers to the creation of the account. Before each test the store is filled with answers that
 * satisfy the steps up to the e-mail address, and a test then overwrites just what it is about.
 * `open` starts the router at a step, while `type` and `tap` act on the rendered form. Requests
 * for the account go to a local service, and redirects and alerts are mocked so that they can be
 * counted.
 */
import { cleanup, configure, fireEvent, render, screen, waitFor } from '@testing-library/vue'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { createMemoryHistory, RouterView } from 'vue-router'
import { useLocalPlaces } from '@tests/support/localPlaces'
import { useLocalService } from '@tests/support/localService'
import { pageClient } from '@/shell/http'
import { WV } from '@/shell/session/wv'
import { signupClient } from '../requests'
import { noPhone, SignupDataStore, type SignupData } from '../signupData'
import { createClassicSignupRouter, missingStep } from './router'
import { cleanUpForeignItems, dateValidationError, errorForName } from './stepRules'
import ClassicPasswordPhoneStep from './steps/ClassicPasswordPhoneStep.vue'

/**
 * A couple in the UK without a honeymoon, so neither a destination nor the US shortcut to the
 * dashboard applies. The undefined `user` clears an account that an earlier test has created,
 * because the store is shared by the tests.
 */
const answers: Partial<SignupData> = {
  fname: 'Amy',
  lname: 'Shaw',
  partner_fname: 'Tom',
  partner_lname: 'Ellis',
  event_date: '2027-06-12',
  location: 'Bath, UK',
  location_place_id: 'bath',
  location_country: 'GB',
  event_types: ['home'],
  destination: '',
  destination_unknown: false,
  country: 'GB',
  currency: 'GBP',
  legal_first_name: 'Amy',
  legal_last_name: 'Shaw',
  email: '',
  selected_occasion: 'marriage',
  user: undefined,
}

// Each step is loaded when it is first opened.
configure({ asyncUtilTimeout: 4000 })

const replace = vi.fn()
const alert = vi.fn()

beforeEach(() => {
  vi.spyOn(window.location, 'replace').mockImplementation(replace.mockReset())
  vi.stubGlobal('alert', alert.mockReset())
  WV.isApp = true
  // The ids of the sample items differ between the two registries, which lets a test tell what
  // type an item belongs to.
  WV.data = {
    config: { main_url: 'http://localhost:3000', assets_url: '' },
    registries: { home: [{ id: 1 }, { id: 2 }], honeymoon: [{ id: 3 }] },
    currencies: [{ code: 'GBP', name: 'Pound', symbol: '£', ppcp_percent_fee: 2.9, ppcp_flat_fee: 0.3 }],
    countriessupported: [{ countryid: 'GB', countryname: 'United Kingdom' }],
  }
  answer(answers)
})

/**
 * Object.entries loses the link between a field and the type of its value, hence the casts. The
 * parameter's type still checks what a test passes.
 */
function answer(given: Partial<SignupData>): void {
  for (const [field, value] of Object.entries(given))
    SignupDataStore.set(field as keyof SignupData, value as never)
}

async function open(step: string) {
  // A history in memory gives each test its own route and leaves the address of the test page
  // alone.
  const router = createClassicSignupRouter(createMemoryHistory())
  // Waiting for the navigation also loads the step, so it is there when the view is rendered.
  await router.push({ name: step })
  render(RouterView, { global: { plugins: [router] } })
  return router
}

const type = (label: string, text: string) => fireEvent.update(screen.getByLabelText(label), text)
const tap = (name: string) => fireEvent.click(screen.getByRole('button', { name }))

// A blank name is reported with the label of its field, and one with a letter such as "ë" as
// invalid. Digits, full stops, hyphens and straight apostrophes are accepted.
it.each([
  ['fname', 'A', ''],
  ['fname', 'Zoë', 'Invalid name'],
  ['fname', ' ', 'First'],
  ['partner_lname', '', 'Last'],
  ['lname', "O'Neil-Smith Jr. 2", ''],
] as const)('says of %s %j "%s"', (field, name, error) => expect(errorForName(field, name)).toBe(error))

// A year such as 0202, which a half-typed date can produce, is rejected and repeated in the
// message.
it.each([
  ['', 'invalid or missing date '],
  ['0202-06-12', 'invalid or missing date 0202-06-12'],
  ['2027-06-12', ''],
])('says of the date %j "%s"', (date, error) => expect(dateValidationError(date)).toBe(error))

it('drops sample items of types that are no longer chosen', () => {
  // Only the honeymoon is chosen, and its registry has item 3. Item 1 belongs to the home registry
  // and 9 to neither, so both are dropped, while 0 is kept although no registry lists it.
  answer({ items: [3, 0, 1, 9] })
  cleanUpForeignItems(['honeymoon'])
  expect(SignupDataStore.get('items')).toEqual([3, 0])
})

// Each row names the step to open, the answers that differ from the defaults, and the step the
// couple is sent to instead. Undefined means that the step may be opened. A honeymoon needs a
// destination unless that is marked as unknown, the screen after the account needs an account, and
// the congratulations open even without a first name.
it.each([
  ['email', {}, undefined],
  ['currency', { event_types: ['home', 'honeymoon'] }, 'destination'],
  ['currency', { event_types: ['honeymoon'], destination_unknown: true }, undefined],
  ['email', { location_country: '' }, 'date'],
  ['tri-screen', {}, 'email'],
  ['congratulations', { fname: '' }, undefined],
])('leads from %s with %j to %s', (step, given, missing) => {
  answer(given)
  expect(missingStep(step)).toBe(missing)
})

it('skips the destination if there is no honeymoon', async () => {
  const router = await open('type')
  await tap('Next')
  await waitFor(() => expect(router.currentRoute.value.name).toBe('currency'))
  // Back has to skip the destination as well, or the couple would land on a step that does not
  // concern it.
  await fireEvent.click(await screen.findByText('Back'))
  await waitFor(() => expect(router.currentRoute.value.name).toBe('type'))
})

it('shows errors for names only after the first press of Next', async () => {
  const router = await open('couple')
  // Both partners have a field with this label, and the first one belongs to `fname`.
  const [first] = screen.getAllByLabelText('First')
  await fireEvent.update(first!, 'Zoë')
  expect(screen.queryByText('Invalid name')).toBeNull()
  await tap('Next')
  expect(screen.getByText('Invalid name')).toBeTruthy()
  // The name is tidied before it is checked and stored: outer spaces go, inner ones shrink to one,
  // and the curly apostrophe becomes a straight one.
  await fireEvent.update(first!, ' Zoe   D’Ann ')
  await tap('Next')
  await waitFor(() => expect(router.currentRoute.value.name).toBe('date'))
  expect(SignupDataStore.get('fname')).toBe("Zoe D'Ann")
})

it('forgets the place when its text is edited, and says everything that is missing at once', async () => {
  const router = await open('date')
  await type('Date', '')
  // The typed text no longer matches the chosen place, so the country stored with that place must
  // go too.
  await type('Wedding Location', 'Bat')
  expect(SignupDataStore.get('location_country')).toBe('')
  await tap('Next')
  // Both messages come in a single alert, each ending in a line break, so the couple does not have
  // to press Next once per error.
  expect(alert).toHaveBeenCalledExactlyOnceWith('invalid or missing date \nInvalid or missing location\n')
  expect(router.currentRoute.value.name).toBe('date')
})

it('suggests the visitor’s town, unless the couple is already typing a place', async () => {
  useLocalPlaces()
  // A town without a place id or country is only a text, which the step still has to look up.
  const town = { location: 'Portland, OR', location_place_id: '', location_country: '' }
  answer(town)
  await open('date')
  await waitFor(() => expect(SignupDataStore.get('location_country')).toBe('US'))
  // Removes the first form, so that the second one starts afresh and labels are found only once.
  cleanup()
  answer(town)
  await open('date')
  await type('Wedding Location', 'Lis')
  await fireEvent.click(await screen.findByRole('option', { name: /Lisbon/ }))
  // The choice has to win over the lookup of the town, which would have stored "US".
  await waitFor(() => expect(SignupDataStore.get('location_country')).toBe('PT'))
  expect(SignupDataStore.get('location')).toBe('Lisbon, Portugal')
})

it('leaves the visitor’s town as it reads once the couple is in its field', async () => {
  useLocalPlaces()
  answer({ location: 'Portland, OR', location_place_id: '', location_country: '' })
  await open('date')
  const field = screen.getByLabelText<HTMLInputElement>('Wedding Location')
  // The country is still filled in from the lookup, but the text must not change under the
  // couple's cursor.
  await fireEvent.focus(field)
  await waitFor(() => expect(SignupDataStore.get('location_country')).toBe('US'))
  expect(field.value).toBe('Portland, OR')
})

it('uses a legal name that is still being typed when Enter is pressed', async () => {
  await open('currency')
  // The field is not left before Next is pressed, so Next itself must store the name. The double
  // space is reduced to one on the way.
  await type('Last', 'Shaw  Ellis')
  await tap('Next')
  await waitFor(() => expect(SignupDataStore.get('legal_last_name')).toBe('Shaw Ellis'))
})

describe('the account', () => {
  // Fills in the whole e-mail step with valid values; only the address differs between the tests.
  async function fillIn(email: string) {
    await type('E-mail address', email)
    await type('Confirm E-mail address', email)
    await type('Password', 'Honeymoon_1')
    await type('Phone Number*', '+44 7400 123456')
  }

  it('is created once, without answers that only the newer sign-up asks for', async () => {
    const { requests } = useLocalService([signupClient, pageClient])
    const router = await open('email')
    await fillIn('amy.classic@example.com')
    // Sent without waiting, so that all three taps compete for the same lock.
    for (let taps = 0; taps < 3; taps++) void tap("Let's Go")
    await waitFor(() => expect(replace).toHaveBeenCalledExactlyOnceWith('registry-app.html#/dashboard'))
    const created = requests.filter(({ path }) => path === '/signup?fromApp=1')
    expect(created).toHaveLength(1)
    const body = JSON.parse(created[0]?.body ?? '') as Record<string, unknown>
    expect(body).toMatchObject({
      first_name: 'Amy',
      phone: { country_code: '44', phone_number: '7400123456' },
    })
    // The default answers contain an occasion, so its absence shows that it was removed from the
    // body.
    expect(body).not.toHaveProperty('selected_occasion')

    // The router is still on the e-mail step, and opening the same route again would do nothing.
    // Leaving it first makes the second navigation run the check for an existing account.
    await router.push({ name: 'currency' })
    await router.push({ name: 'email' })
    expect(router.currentRoute.value.name).toBe('tri-screen')
  })

  it('keeps the couple on its step until the response has arrived', async () => {
    // The empty function only satisfies the compiler. The Promise constructor runs its callback at
    // once, so the real resolver is in place before anything is sent.
    let refuse: (answer: Response) => void = () => undefined
    const held = new Promise<Response>((resolve) => (refuse = resolve))
    // Only the request that creates the account is held back; the others get their normal answer.
    useLocalService([signupClient, pageClient], ({ url }) => (url.includes('fromApp') ? held : undefined))
    const router = await open('email')
    await fillIn('amy.waits@example.com')
    await tap("Let's Go")
    await router.push({ name: 'currency' })
    expect(router.currentRoute.value.name).toBe('email')
    // The failure releases the lock, after which the same navigation as before is allowed.
    refuse(new Response('', { status: 500 }))
    await screen.findByRole('button', { name: "Let's Go" })
    await router.push({ name: 'currency' })
    expect(router.currentRoute.value.name).toBe('currency')
  })

  it('that is rejected shows the server’s message as text and can be sent again', async () => {
    const { requests } = useLocalService([signupClient, pageClient])
    await open('email')
    await fillIn('ana@example.com')
    await tap("Let's Go")
    await waitFor(() => expect(alert).toHaveBeenCalledOnce())
    // The message is expected twice: in the alert and, on the next line, beside the form.
    expect(alert.mock.calls[0]?.[0]).toContain('The email has already been taken.')
    expect(screen.getByText('The email has already been taken.')).toBeTruthy()
    await tap("Let's Go")
    // A rejected attempt must not count as the one permitted creation, so the second tap sends a
    // new request.
    await waitFor(() => expect(requests.filter(({ path }) => path.startsWith('/signup?'))).toHaveLength(2))
  })

  it('can also be made with password and phone alone, for an address that is known', async () => {
    useLocalService([signupClient, pageClient])
    // The phone is not among the default answers, so a number left by an earlier test has to be
    // cleared by hand.
    answer({ email: 'tom.classic@example.com', phone: noPhone() })
    const router = createClassicSignupRouter(createMemoryHistory())
    await router.push({ name: 'currency' })
    // Rendered directly and not through the router's view, so the router only has to hold a
    // current route.
    render(ClassicPasswordPhoneStep, { global: { plugins: [router] } })
    // The e-mail step accepts this password, but this step refuses it, and no account is requested
    // until it is changed.
    await type('Password', 'Honeymoon_1')
    await tap("Let's Go")
    expect(screen.getByText('Password is invalid.')).toBeTruthy()
    await type('Password', 'Honeymoon!1')
    // Without texts the phone counts as valid although no number was entered.
    await fireEvent.click(screen.getByLabelText('I don’t have a phone that gets texts'))
    await tap("Let's Go")
    // This couple is neither in the US nor has it chosen PayPal, so it goes on to the choice of a
    // payment option.
    await waitFor(() => expect(router.currentRoute.value.name).toBe('tri-screen'))
  })
})
