import { expect, it } from 'vitest'
import { startingForm } from '../../records/guests'
import { qrPng } from '../../pictures/qrCode'
import { createService } from '../../service'
import { readSheet } from '../../spreadsheets/spreadsheet'
import { versionOf } from './rsvpReply'

const ORIGIN = 'http://wishvale.test'

/** A browser without a session. */
function visit() {
  const service = createService()
  const get = (path: string, headers = {}) => service.fetch(new Request(ORIGIN + path, { headers }))
  const reply = (fields: Record<string, string>) =>
    service.fetch(
      new Request(`${ORIGIN}/rsvp/anaandben`, { method: 'POST', body: new URLSearchParams(fields) }),
    )
  const asCouple = { Authorization: `Bearer ${service.signIn().token}` }
  return { guests: service.couple.guests, asCouple, get, reply }
}

it('exports every guest, or those who have answered one question', async () => {
  const { guests, asCouple, get } = visit()
  const sheet = async (path: string) => {
    const file = await get(`/users/resources/rsvp-responses/${path}`, asCouple)
    return readSheet(new File([await file.text()], 'answers.csv'))
  }
  guests.answers[3] = { 1002: '=SUM(A1), "loud"' }
  expect(await sheet('get-full-csv')).toHaveLength(63)
  expect(await sheet('get-csv-for-responses?question_ids=3')).toEqual([
    ['Party', 'First Name', 'Last Name', guests.questions[2]?.question],
    ['1', 'Grace', 'Weber', `'=SUM(A1), "loud"`],
  ])
})

it('has a QR code for the form while it is on', async () => {
  const { guests, get } = visit()
  const code = () => get('/users/resources/get-rsvp-qr-code?user_id=4711')
  expect(new Uint8Array(await (await code()).arrayBuffer())).toEqual(await qrPng(`${ORIGIN}/rsvp/anaandben`))
  guests.settings.rsvp_form_enabled = false
  expect((await code()).status).toBe(404)
})

/** The fields of the form for these guests, by question. */
const answersOf = (guest: number, answers: Record<number, string>) =>
  Object.fromEntries(Object.entries(answers).map(([question, text]) => [`answer-${guest}-${question}`, text]))

const [YES, NO] = startingForm()[0]!.options!

it.each(['daniel  WEBER', 'Mr. Daniel Weber', 'Mr Daniel Weber', 'Dániel Weber ', 'Ó’Hara', "Mrs. o'hara"])(
  'finds the party of "%s", and tells nothing before',
  async (name) => {
    const { guests, get, reply } = visit()
    Object.assign(guests.groups[0]!.guests[1]!, { fname: null, lname: "O'Hara" })
    const names = /Weber|Hara|Hannah/
    expect(await (await get('/rsvp/anaandben')).text()).not.toMatch(names)
    for (const stranger of ['Nobody', 'Mr.', 'Daniel', ' '])
      expect(await (await reply({ name: stranger })).text()).not.toMatch(names)
    const form = await (await reply({ name })).text()
    for (const member of guests.groups[0]!.guests) expect(form).toContain(`answer-${member.id}-1`)
    expect(form).not.toContain(`answer-${guests.groups[1]!.guests[0]!.id}`)
    expect(form).not.toMatch(/ checked|value="[^"]+" selected/)
  },
)

it('takes answers of its own for each member of a party, and leaves the others open', async () => {
  const { guests, asCouple, get, reply } = visit()
  const party = guests.groups[0]!.guests
  const list = async () => {
    const { data } = await (await get('/users/resources/rsvp-responses/list', asCouple)).json()
    delete data.rsvp_responses.group
    return { count: data.response_count, answers: data.rsvp_responses }
  }
  Object.assign(party[3]!, { title: null, fname: null, lname: null })
  guests.questions[2]!.question = 'Any allergies?'
  guests.questions[2]!.required = true
  guests.answers = {}
  const send = (name: string, fields: object) => reply({ name, reply: versionOf(guests), ...fields })

  expect((await send('Daniel Weber', answersOf(1001, { 1: '', 2: '', 3: '' }))).status).toBe(422)
  await send('Daniel Weber', {
    ...answersOf(1001, { 1: NO!, 2: 'Beef', 3: '' }),
    ...answersOf(1002, { 1: '' }),
  })
  expect(await list()).toEqual({ count: 1, answers: { 1: { 1001: NO } } })

  const missing = await send('Grace Weber', answersOf(1002, { 1: YES!, 2: 'Caviar', 3: '' }))
  expect((await missing.text()).match(/Please answer this question/g)).toHaveLength(2)
  await send('Grace Weber', answersOf(1002, { 1: YES!, 2: 'Fish', 3: 'Nuts' }))
  await send('Grace Weber', answersOf(1002, { 1: YES!, 2: 'Beef', 3: '' }))
  expect((await list()).answers).toEqual({
    1: { 1001: NO, 1002: YES },
    2: { 1002: 'Beef' },
    3: { 1002: 'Nuts' },
  })

  // The meal does not count while she declines.
  await send('Grace Weber', answersOf(1002, { 1: NO! }))
  expect((await list()).answers).toEqual({ 1: { 1001: NO, 1002: NO }, 2: {}, 3: { 1002: 'Nuts' } })
  await send('Grace Weber', answersOf(1002, { 1: YES! }))
  expect((await list()).answers[2]).toEqual({ 1002: 'Beef' })

  const companion = { ...answersOf(1004, { 1: YES!, 3: 'None' }), 'fname-1004': 'Ana', 'lname-1004': 'Lea' }
  await send('Grace Weber', { ...companion, 'fname-1001': 'Somebody' })
  await send('Ana Lea', { ...answersOf(1004, { 1: YES! }), 'lname-1004': 'Lee' })
  expect(party.map(({ fname, lname }) => `${fname} ${lname}`)).toEqual([
    'Daniel Weber',
    'Grace Weber',
    'Tomás Weber',
    'Ana Lee',
  ])
  expect((await list()).count).toBe(3)
  party[3]!.fname = 'Anna'
  await send('Anna Lee', { ...answersOf(1004, { 1: YES! }), 'fname-1004': 'Ana' })
  expect(party[3]!.fname).toBe('Anna')
})

it('finds children without a surname and namesakes, but no party by a name that strangers can guess', async () => {
  const { guests, reply } = visit()
  const [webers, okafors, silvas] = guests.groups.map((group) => group.guests)
  Object.assign(webers![3]!, { fname: 'Mia', lname: null })
  Object.assign(webers![2]!, { title: null, fname: 'Plus', lname: 'One' })
  const found = async (name: string) => {
    const form = await (await reply({ name })).text()
    return guests.groups.flatMap((group, index) =>
      group.guests.every(({ id }) => form.includes(`answer-${id}-1`)) ? index : [],
    )
  }
  expect(await found('Mia')).toEqual([0])
  Object.assign(okafors![1]!, { fname: 'Mia', lname: null })
  Object.assign(silvas![0]!, { fname: 'Daniel', lname: 'Weber' })
  expect(await found('Mia')).toEqual([])
  expect(await found('Mia Weber')).toEqual([0])
  expect(await found('Daniel Weber')).toEqual([0, 2])
  for (const guess of ['Weber', 'Plus One', '+1', 'Guest']) expect(await found(guess)).toEqual([])

  for (const party of [webers, okafors]) Object.assign(party![1]!, { fname: 'Anne-Marie', lname: null })
  for (const guess of ['Anne-Marie', 'Anne Marie']) expect(await found(guess)).toEqual([])
  expect(await found('Anne Marie Weber')).toEqual([0])
  Object.assign(silvas![0]!, { fname: 'Anne', lname: 'Marie' })
  expect(await found('Anne Marie')).toEqual([2])
  for (const party of [webers, okafors]) Object.assign(party![1]!, { fname: 'Dr. Mia ' })
  for (const guess of ['Mia', 'Dr Mia']) expect(await found(guess)).toEqual([])
  Object.assign(silvas![0]!, { fname: 'John & Mary', lname: 'Lee' })
  expect(await found('John and Mary Lee')).toEqual([2])
  Object.assign(silvas![0]!, { fname: 'Guest', lname: '& Guest' })
  expect(await found('Guest and Guest')).toEqual([])
})

it('takes a companion’s name again after a second tap, and leaves out who gets no answer after all', async () => {
  const { guests, reply } = visit()
  const [daniel, grace, , companion] = guests.groups[0]!.guests
  Object.assign(companion!, { title: null, fname: 'Plus', lname: 'One' })
  guests.answers = {}
  const send = async (name: string, fields: Record<string, string>) =>
    (await reply({ name, reply: versionOf(guests), ...fields })).status
  const named = { 'fname-1004': 'Ana', 'lname-1004': '' }
  expect(
    await send('Grace Weber', { ...named, ...answersOf(1001, { 1: '', 2: 'Fish', 3: 'September' }) }),
  ).toBe(200)
  expect(companion).toMatchObject({ fname: 'Ana', lname: null })
  expect(guests.answers).toEqual({})

  const corrected = { ...answersOf(1004, { 1: YES! }), 'fname-1004': '', 'lname-1004': 'Lee' }
  expect([await send('Ana', corrected), await send('Ana', corrected)]).toEqual([200, 200])
  companion!.fname = 'Anna'
  expect(await send('Ana Lee', answersOf(1004, { 1: NO! }))).toBe(200)
  expect(guests.answers).toEqual({ 1: { 1004: NO } })
  expect([daniel, grace, companion].map((one) => one!.fname)).toEqual(['Daniel', 'Grace', 'Anna'])
})

it('asks again if the couple has changed the questions meanwhile', async () => {
  const { guests, reply } = visit()
  guests.answers = {}
  const sent = {
    name: 'Grace Weber',
    reply: versionOf(guests),
    ...answersOf(1002, { 1: YES!, 3: 'September' }),
  }
  guests.questions[2]!.question = 'Any allergies?'
  const form = await (await reply(sent)).text()
  expect(form).toContain('changed the questions')
  expect(form).toContain('value="September"')
  expect(guests.answers).toEqual({})
})

it('takes no answers after the deadline, and keeps what was typed', async () => {
  const { guests, reply } = visit()
  const fields = {
    name: 'Grace Weber',
    reply: versionOf(guests),
    ...answersOf(1002, { 3: 'Anything <loud>' }),
  }
  guests.answers = {}
  expect(await (await reply(fields)).text()).toContain('value="Anything &lt;loud&gt;"')
  guests.settings.deadline_date = '2020-01-01'
  await reply({ ...fields, ...answersOf(1002, { 1: YES! }) })
  expect(guests.answers).toEqual({})
})

it('shows the RSVP form and the contact collector only to who knows their password', async () => {
  const { guests, get, reply } = visit()
  guests.settings.rsvp_password = 'tulips'
  for (const path of ['/rsvp/anaandben', '/rsvp/anaandben?preview=1', '/contact-info/4711'])
    expect(await (await get(path)).text()).toMatch(/A Private Page(?!.*(answer-|fname))/s)
  guests.answers = {}
  const filledIn = { name: 'Grace Weber', reply: versionOf(guests), ...answersOf(1002, { 1: YES! }) }
  expect(await (await reply(filledIn)).text()).toContain(`name="answer-1002-1" value="${YES}"`)
  expect(guests.answers).toEqual({})
  expect((await reply({ password: 'roses' })).status).toBe(403)
  expect((await reply({ password: 'tulips' })).status).toBe(303)
  // The browser repeats this request with the new cookie.
  expect((await reply({ ...filledIn, password: 'tulips' })).status).toBe(307)
})

it.each([
  ['/rsvp/AnaAndBen', 200, null],
  ['/rsvp/4711', 200, null],
  ['/AnaAndBen', 302, '/site/anaandben'],
  ['/anaandben/', 301, `${ORIGIN}/anaandben`],
  ['/site/anaandben/', 301, `${ORIGIN}/site/anaandben`],
  ['/site/anaandben/registry/2?cart', 302, '/site/anaandben?cart'],
])('understands the link %s', async (link, status, target) => {
  const answer = await visit().get(link)
  expect([answer.status, answer.headers.get('Location')]).toEqual([status, target])
})

it('explains that a link does not work', async () => {
  const { get } = visit()
  for (const path of ['/rsvp/nobody', '/contact-info/1']) {
    const answer = await get(path)
    expect([answer.status, await answer.text()]).toEqual([404, expect.stringContaining('ask the couple')])
  }
})

it('shows the couple’s questions as text', async () => {
  const { guests, get } = visit()
  guests.questions[0]!.question = '<script>'
  expect(await (await get('/rsvp/anaandben?preview=1')).text()).toContain('&lt;script&gt;')
})
