import { expect, it } from 'vitest'
import { signIn } from '@tests/support/signIn'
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

it('cannot tell after a server error whether an e-mail was sent if the history has no keys', async () => {
  const { service } = signIn(async (request) => {
    const reply = await service.fetch(request.clone())
    if (isSend(request)) return Response.json({}, { status: 500 })
    return new Response((await reply.text()).replaceAll('"send_key"', '"other"'), reply)
  })
  const sending = useRsvpMessagesStore().sendGuestMessage(message)
  await expect(sending).rejects.toThrow('could not be confirmed')
  expect(service.couple.guests.messages).toHaveLength(14)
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
    return Response.json({}, { status })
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
