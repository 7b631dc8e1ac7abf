import { expect, it } from 'vitest'
import { storeAnswers } from '../../records/classic/classicSetup'
import { createService } from '../../service'

const couple = {
  email: 'mia@example.com',
  password: 'Honeymoon!1',
  first_name: 'Mia',
  last_name: 'Berg',
  partner_first_name: 'Leo',
  partner_last_name: 'Lind',
  country: 'US',
  currency: 'USD',
  event_date: '2027-06-12',
}

function openService() {
  const service = createService()
  const logIn = async () => {
    const { data } = await ask('/login/mobile', { username: 'Mia@Example.com', password: couple.password })
    return { Authorization: `Bearer ${String(data.token)}` }
  }
  const ask = async (path: string, body?: object, headers: Record<string, string> = {}) => {
    const content = body && JSON.stringify(body)
    const request = new Request(`http://wishvale.test${path}`, {
      method: body ? 'POST' : 'GET',
      headers: { Accept: 'application/json', 'Content-Type': 'application/json' },
      body: content,
    })
    request.headers.set('Content-Length', String(content?.length ?? 0))
    for (const [name, value] of Object.entries(headers)) request.headers.set(name, value)
    const answer = await service.fetch(request)
    return { status: answer.status, data: ((await answer.json()) as { data: Record<string, unknown> }).data }
  }
  return { ask, logIn }
}

it('opens the registry of a new couple with its own names, once for an address', async () => {
  const { ask, logIn } = openService()
  await ask('/signup?fromApp=1', couple)
  const { data } = await ask('/our-registry', undefined, await logIn())
  expect(data).toMatchObject({ registrant_names: ['Mia', 'Leo'], needs_setup: false })
  expect((await ask('/signup/check-email', { email: 'MIA@example.com' })).status).toBe(422)
  expect((await ask('/signup?fromApp=1', couple)).status).toBe(422)
})

it.each([
  ['CA', 'CAD', { needs_setup: true, usecash: false }],
  ['CH', 'CHF', { needs_setup: true, usecash: true }],
  ['CH', 'EUR', { needs_setup: false, usecash: true }],
  ['JP', 'JPY', { needs_setup: false, usecash: true }],
])(
  'lets guests give cash if the app counts a couple in %s with %s as ready',
  async (country, currency, expected) => {
    const { ask, logIn } = openService()
    const { id } = (await ask('/signup?fromApp=1', { ...couple, country, currency })).data.user as {
      id: number
    }
    const session = await logIn()
    const { needs_setup } = (await ask('/our-registry', undefined, session)).data
    const { data } = await ask(`/users/resources/users/${id}/payment_type`, undefined, session)
    const { usecash, no_cta_for_offline } = data.payment_type as Record<string, unknown>
    expect({ needs_setup, usecash }).toEqual(expected)
    expect(no_cta_for_offline).toBe(usecash)
  },
)

it('lets guests give cash after the classic set-up has changed the currency', () => {
  const { couple } = createService()
  couple.settings.payment_type.usecash = false
  storeAnswers(couple, { currency: 'JPY' })
  expect(couple.settings.payment_type).toMatchObject({ currencycode: 'JPY', usecash: true })
})

const dallas = { ccity: 'Dallas', draft_ccity: 'Dallas', cregionname: 'Texas' }

it.each([
  ['marriage', { date: '2027-06-12', registry_type: 'WEDDING', ...dallas }],
  ['anniversary', { date: '2028-02-01', registry_type: 'ANNIVERSARY_TRIP', ccity: null }],
])('keeps the occasion of a %s, and what the couple was asked for', async (selected_occasion, expected) => {
  const { ask, logIn } = openService()
  const location = { location: 'Dallas, TX, USA', city: 'Dallas', state: 'TX', country: 'US' }
  const answers = {
    ...couple,
    selected_occasion,
    event_types: ['trip'],
    location,
    anniversary_date: '2028-02-01',
  }
  const { id } = (await ask('/signup?fromApp=1', answers)).data.user as { id: number }
  const session = await logIn()
  const { data } = await ask(`/users/resources/users/${id}/details`, undefined, session)
  expect(data.detail).toMatchObject(expected)
})

it.each([
  [{ city: 'Berlin', state: 'Berlin', country: 'DE' }, 'Germany'],
  [{ city: 'Lisbon', state: 'PT', country: 'PT' }, 'Portugal'],
  [{ city: 'Prizren', state: '', country: 'XK' }, 'Kosovo'],
])('names no region where there is none: %j', async (location, ccountryname) => {
  const { ask, logIn } = openService()
  const { id } = (await ask('/signup?fromApp=1', { ...couple, location })).data.user as { id: number }
  const session = await logIn()
  const details = () => ask(`/users/resources/users/${id}/details`, undefined, session)
  expect((await details()).data.detail).toMatchObject({
    ccity: location.city,
    cregionname: null,
    ccountryname,
  })

  await ask('/local-service/reset', {})
  expect((await details()).status).toBe(401)
})

it('completes a shell account once, for its own visitor only', async () => {
  const { ask } = openService()
  const { data: shell } = await ask('/local-service/shell-account', { fname: 'Mia' })
  const own = { Cookie: `wv_visitor=${String(shell.visitor)}` }
  expect((await ask('/signup', undefined, own)).data.data).toMatchObject({ shell_user: { fname: 'Mia' } })
  const completion = { ...couple, user_id: shell.id }
  expect((await ask('/signup/update', completion)).status).toBe(404)
  expect((await ask('/signup/update', { ...couple, user_id: 4711 }, own)).status).toBe(404)
  expect((await ask('/signup/update', completion, own)).data).toMatchObject({ user: { id: shell.id } })
  expect((await ask('/signup/update', { ...completion, email: 'b@example.com' }, own)).status).toBe(404)
})

it.each([
  ['Paris, France', { ccity: 'Paris', cregionname: null, ccountryid: 'FR' }],
  ['Austin, TX, USA', { ccity: 'Austin', cregionname: 'Texas', ccountryid: 'US' }],
  ['Atlanta, Georgia', { ccity: 'Atlanta', cregionname: 'Georgia', ccountryid: 'US' }],
  ['Springfield, Lakeland', { ccity: 'Springfield', cregionname: 'Lakeland', ccountryid: 'US' }],
])('takes the country of a wedding in %s from the classic set-up', (location, place) => {
  const { couple } = createService()
  storeAnswers(couple, { names1: 'Ana Silva', names2: 'Ben Carter', date: '2027-06-12', location })
  expect(couple.detail).toMatchObject(place)
})
