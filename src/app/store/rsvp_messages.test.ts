import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
import { withoutKeys } from '@tests/support/withoutKeys'
import { useRsvpMessagesStore } from './rsvp_messages'

const message = { image_id: 4, subject: 'Hi', body: 'Hello', can_send: true, recipients: ['a@b.co'] }

it('pages the sent e-mails and drops the photo with the e-mail it went out with', async () => {
  signIn()
  const messages = useRsvpMessagesStore()
  expect(messages.messagesInPage(0)).toEqual({ messages: [], start: 0, end: 0 })
  expect(messages.maxRecipients).toBe(200)
  await messages.load()
  messages.uploadedImage = { image_id: 4, image_urls: {} }
  await messages.sendGuestMessage(message)
  expect(messages.uploadedImage).toBeNull()
  expect([messages.numberOfSentMessages, messages.numberOfPages]).toEqual([14, 2])
  expect(messages.messagesInPage(1)).toMatchObject({ start: 11, end: 14 })
  expect(messages.messagesInPage(0).messages[0]?.subject).toBe('Hi')
})

it('counts an e-mail as sent when only the history fails afterwards', async () => {
  let isDown = false
  signIn((request) => (isDown && request.method === 'GET' ? new Response(null, { status: 500 }) : undefined))
  const messages = useRsvpMessagesStore()
  await messages.load()
  isDown = true
  await expect(messages.sendGuestMessage(message)).resolves.toBe(true)
  isDown = false
  await messages.ensure()
  expect(messages.numberOfSentMessages).toBe(14)
})

const isSend = (request: Request) => request.url.endsWith('/rsvp_message_send')

it.each(['true', '[]', '', '{}', '{"data":[]}'])(
  'counts an e-mail as sent after the response %j',
  async (body) => {
    signIn((request) => new Response(body, { status: isSend(request) ? 200 : 404 }))
    await expect(useRsvpMessagesStore().sendGuestMessage(message)).resolves.toBe(true)
  },
)

it.each([200, 500])(
  'sends once to a server that knows no keys, also if the history then has the status %d',
  async (status) => {
    let isDown = false
    let isFirst = true
    const { service } = signIn(async (request) => {
      if (isDown) return new Response(null, { status })
      const reply = await withoutKeys(request, service)
      if (!isSend(request) || !isFirst) return reply
      isFirst = false
      isDown = status !== 200
      return new Response(null, { status: 504 })
    })
    const messages = useRsvpMessagesStore()
    const send = () => messages.sendGuestMessage({ ...message, body: 'Hello\nthere ' })
    const isUnconfirmed = expect.objectContaining({ name: 'UnconfirmedError' })
    if (status !== 200) {
      await expect(send()).rejects.toEqual(isUnconfirmed)
      await expect(send()).rejects.toEqual(isUnconfirmed)
      expect(messages.isSafeToRepeat).toBe(false)
      isDown = false
    }
    await send()
    expect(service.couple.guests.messages).toHaveLength(14)
    await send()
    expect(service.couple.guests.messages).toHaveLength(15)
  },
)

it('sends an e-mail in doubt again although other guests have got the same text meanwhile', async () => {
  let isFirst = true
  const { service } = signIn((request) => {
    if (!isFirst || !isSend(request)) return withoutKeys(request, service)
    isFirst = false
    return new Response(null, { status: 504 })
  })
  const messages = useRsvpMessagesStore()
  await expect(messages.sendGuestMessage(message)).rejects.toThrow()
  await messages.sendGuestMessage({ ...message, recipients: ['c@d.co'] })
  await messages.sendGuestMessage(message)
  expect(service.couple.guests.messages.slice(0, 2).map(({ recipients }) => recipients)).toEqual([
    ['a@b.co'],
    ['c@d.co'],
  ])
})

it.each([
  { status: 504, hasActed: true, hasHistory: true, outcome: 'sent' },
  { status: 500, hasActed: true, hasHistory: true, outcome: 'sent' },
  { status: 500, hasActed: false, hasHistory: true, outcome: 'RefusedError' },
  { status: 500, hasActed: true, hasHistory: false, outcome: 'UnconfirmedError' },
  { status: 504, hasActed: false, hasHistory: true, outcome: 'UnconfirmedError' },
  { status: 200, hasActed: false, hasHistory: true, outcome: 'UnconfirmedError' },
])('sends once, whatever becomes of the answer: %o', async ({ status, hasActed, hasHistory, outcome }) => {
  let isDown = true
  const { service } = signIn(async (request) => {
    if (!isDown || (hasHistory && !isSend(request))) return undefined
    if (isSend(request) && hasActed) await service.fetch(request.clone())
    return new Response('<!doctype html><p>Welcome to the hotel', { status })
  })
  const messages = useRsvpMessagesStore()
  const first = await messages.sendGuestMessage(message).then(
    () => 'sent',
    (error: Error) => error.name,
  )
  expect(first).toBe(outcome)
  isDown = false
  if (first !== 'sent') await messages.sendGuestMessage(message)
  expect(service.couple.guests.messages).toHaveLength(14)

  await messages.sendGuestMessage(message)
  expect(service.couple.guests.messages).toHaveLength(15)
})
