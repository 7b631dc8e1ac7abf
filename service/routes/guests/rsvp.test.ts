import { expect, it } from 'vitest'
import { qrPng } from '../../pictures/qrCode'
import { createService } from '../../service'
import { readSheet } from '../../spreadsheets/spreadsheet'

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

it('accepts responses only from invited guests and before the deadline, and keeps what was typed', async () => {
  const { guests, reply } = visit()
  const fields = { name: "grace o'weber", 'answer-1': 'Yes', 'answer-3': 'Anything <loud>' }
  guests.groups[0]!.guests[1]!.lname = 'Ó’Weber'
  guests.answers = {}
  for (const fault of [{ name: 'Nobody' }, { 'answer-1': '' }]) {
    const refusal = await reply({ ...fields, ...fault })
    expect(refusal.status).toBe(422)
    expect(await refusal.text()).toContain('value="Anything &lt;loud&gt;"')
  }
  guests.settings.deadline_date = '2020-01-01'
  await reply(fields)
  expect(guests.answers).toEqual({})

  guests.settings.deadline_date = null
  await reply(fields)
  expect(guests.answers[1]).toEqual({ 1001: 'Yes', 1002: 'Yes', 1003: 'Yes', 1004: 'Yes' })
})

it('lets a guest’s unnamed companion follow when the reply changes, and nobody reply without a name', async () => {
  const { guests, reply } = visit()
  const [party] = guests.groups
  party!.guests = party!.guests.slice(0, 2)
  Object.assign(party!.guests[1]!, { fname: null, lname: null })
  guests.answers = {}
  expect((await reply({ name: ' ', 'answer-1': 'Yes' })).status).toBe(422)
  for (const answer of ['Yes', 'No']) {
    await reply({ name: 'Daniel Weber', 'answer-1': answer })
    expect(guests.answers[1]).toEqual({ 1001: answer, 1002: answer })
  }
})

it('shows the RSVP form and the contact collector only to who knows their password', async () => {
  const { guests, get, reply } = visit()
  guests.settings.rsvp_password = 'tulips'
  for (const path of ['/rsvp/anaandben', '/rsvp/anaandben?preview=1', '/contact-info/4711'])
    expect(await (await get(path)).text()).toMatch(/A Private Page(?!.*(answer-|fname))/s)
  guests.answers = {}
  await reply({ name: 'Grace Weber', 'answer-1': 'Yes' })
  expect(guests.answers).toEqual({})
  expect((await reply({ password: 'roses' })).status).toBe(403)
  expect((await reply({ password: 'tulips' })).status).toBe(303)
})

it('shows the couple’s questions as text', async () => {
  const { guests, get } = visit()
  guests.questions[0]!.question = '<script>'
  expect(await (await get('/rsvp/anaandben?preview=1')).text()).toContain('&lt;script&gt;')
})
