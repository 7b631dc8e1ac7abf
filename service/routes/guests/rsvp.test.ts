import { expect, it } from 'vitest'
import { qrPng } from '../../qrCode'
import { createService } from '../../service'
import { readSheet } from '../../sheets'

const ORIGIN = 'http://wishvale.test'

/** As a browser that nobody is signed in to. */
function visit() {
  const service = createService()
  const get = (path: string) => service.fetch(new Request(ORIGIN + path))
  const reply = (fields: Record<string, string>) =>
    service.fetch(
      new Request(`${ORIGIN}/rsvp/anaandben`, { method: 'POST', body: new URLSearchParams(fields) }),
    )
  return { guests: service.couple.guests, get, reply }
}

it('exports every guest, or those who have answered one question', async () => {
  const { guests, get } = visit()
  const sheet = async (path: string) =>
    readSheet(new File([await (await get(`/users/resources/rsvp-responses/${path}`)).text()], 'answers.csv'))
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

it('takes a reply only from an invited guest with the password, before the deadline', async () => {
  const { guests, reply } = visit()
  const fields = { name: 'grace weber', password: 'tulips', 'answer-1': 'Yes' }
  guests.answers = {}
  guests.settings.rsvp_password = 'tulips'
  for (const fault of [{ name: 'Nobody' }, { password: 'roses' }, { 'answer-1': '' }])
    expect((await reply({ ...fields, ...fault })).status).toBe(422)
  guests.settings.deadline_date = '2020-01-01'
  await reply(fields)
  expect(guests.answers).toEqual({})

  guests.settings.deadline_date = null
  await reply(fields)
  expect(guests.answers[1]).toEqual({ 1001: 'Yes', 1002: 'Yes', 1003: 'Yes', 1004: 'Yes' })
})

it('shows the couple’s questions as text', async () => {
  const { guests, get } = visit()
  guests.questions[0]!.question = '<script>'
  expect(await (await get('/rsvp/anaandben?preview=1')).text()).toContain('&lt;script&gt;')
})
